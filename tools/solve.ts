import { createInterface } from 'node:readline';
import { solveText } from '../src/solver/Solver';
import { printUsage } from './usage';

printUsage(`
Reads positions from standard input, one a line, and tells the best card of each.

A position has 56 digits. The first 52 stand for the cards, spades, clubs, diamonds, hearts, each suit from ace to deuce:
1 to 3 for the player who holds it, 5 to 7 when he has laid it on the table, 0 for none. Then come the trump (0 to 3, or 4
for none), who leads the trick, whose tricks are counted (1 to 3), and 1 if he avoids them, as in a misère.

The answer has the best card by its place among the 52 (m_best, from 0), that player's tricks and the others' (m_e).

  echo 12123300000000000000000000000000000000023000001000004110 | npm run -s solve
`);

for await (const line of createInterface({ input: process.stdin })) {
  process.stdout.write(`${answer(line.trim())}\n`);
}

function answer(position: string): string {
  try {
    return solveText(position);
  } catch (error) {
    process.exitCode = 1;
    return JSON.stringify({ arg: position, error: (error as Error).message });
  }
}
