import { createInterface } from 'node:readline';
import { solveText } from '../src/solver/Solver';
import { printUsage } from './usage';

printUsage(`
Reads positions from standard input, one per line, and prints the best card for each.

A position has 56 digits. The first 52 stand for the cards: spades, clubs, diamonds, hearts, each suit from ace to deuce.
The digit is 1 to 3 for the player who holds the card, 5 to 7 if that player has just played it, and 0 if it is gone. Then
follow the trump suit (0 to 3, or 4 for none), the player who leads the trick, the player whose tricks are counted (1 to 3
each), and 1 if that player tries to avoid tricks, as in a misère.

In the answer, m_best is the position of the best card among the 52, from 0. m_playerTricks is the number of tricks that the
counted player will still take, and m_e that of the others.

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
