import { fork } from 'node:child_process';
import { availableParallelism } from 'node:os';
import { join } from 'node:path';
import type { BotLevel } from '../../src/core/model/BotLevel';
import type { BotsResult, BotsTask } from './bots.worker';

const DEALS = 200;
const LEVELS: readonly BotLevel[] = ['EASY', 'NORMAL', 'HARD', 'CHEATER'];

/**
 * Measures how strong the bots are. Each level plays the same deals against NORMAL opponents. Prints the
 * average result of a deal in whists and, for closed whist, how many tricks the level loses by mistakes.
 */
export async function run(): Promise<void> {
  const tasks = Array.from({ length: DEALS }, (_, number) =>
    LEVELS.map((level): BotsTask => ({ number, level, opponents: 'NORMAL' })),
  ).flat();
  const results = await playAll(tasks);
  const rows: Record<string, object> = {};
  for (const level of LEVELS) {
    const own = results.filter((result) => result.level === level);
    const closed = own.flatMap(({ givenAway }) => givenAway ?? []);
    rows[level] = {
      'whists per deal': withError(own.map(({ score }) => score)),
      'tricks given away': withError(closed),
      'closed deals': closed.length,
      'seconds per deal': round(average(own.map(({ time }) => time)) / 1000),
    };
  }
  console.table(rows);
}

/** Plays the deals in one process per core. */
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

/** The mean with its standard error. */
function withError(values: readonly number[]): string {
  const mean = average(values);
  const error = Math.sqrt(average(values.map((value) => (value - mean) ** 2)) / values.length);
  return `${round(mean)} ± ${round(error)}`;
}
