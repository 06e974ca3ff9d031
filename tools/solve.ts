import { createInterface } from 'node:readline';
import { solveText } from '../src/solver/Solver';

/** Reads positions from standard input, one a line, and writes the reply to each as one line. */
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
