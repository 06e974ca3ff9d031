import { fork } from 'node:child_process';
import { availableParallelism } from 'node:os';
import { join } from 'node:path';
import type { BotLevel } from '../../src/modules/round/BotLevel';
import type { BotsResult, BotsTask } from './bots.worker';

const DEALS = 200;
const LEVELS: readonly BotLevel[] = ['EASY', 'NORMAL', 'HARD', 'CHEATER'];

/** Has each level play the same deals against NORMAL opponents, and prints what a deal brings it, in whists. */
export async function run(): Promise<void> {
  const tasks = Array.from({ length: DEALS }, (_, number) =>
    LEVELS.map((level): BotsTask => ({ number, level, opponents: 'NORMAL' })),
  ).flat();
  const results = await playAll(tasks);
  const rows: Record<string, object> = {};
  for (const level of LEVELS) {
    const own = results.filter((result) => result.level === level);
    const mean = average(own.map(({ score }) => score));
    const spread = Math.sqrt(average(own.map(({ score }) => (score - mean) ** 2)) / own.length);
    rows[level] = {
      'whists a deal': round(mean),
      '±': round(spread),
      'seconds a deal': round(average(own.map(({ time }) => time)) / 1000),
    };
  }
  console.table(rows);
}

/** Spreads the tasks over the cores. */
async function playAll(tasks: readonly BotsTask[]): Promise<BotsResult[]> {
  const results: BotsResult[] = [];
  const waiting = [...tasks];
  await Promise.all(
    Array.from(
      { length: availableParallelism() },
      () =>
        new Promise<void>((resolve, reject) => {
          const worker = fork(join(import.meta.dirname, 'bots.worker.ts'), {
            execArgv: ['--import', 'tsx'],
          });
          const next = () => {
            const task = waiting.shift();
            if (task) worker.send(task);
            else worker.disconnect();
          };
          worker.on('message', (result: BotsResult) => {
            results.push(result);
            next();
          });
          worker.on('exit', (code) =>
            code === 0 ? resolve() : reject(new Error(`A worker ended with ${code}`)),
          );
          next();
        }),
    ),
  );
  return results;
}

const average = (values: readonly number[]) => values.reduce((sum, value) => sum + value, 0) / values.length;
const round = (value: number) => Math.round(value * 100) / 100;
