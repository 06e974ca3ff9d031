import { type ChildProcess, fork } from 'node:child_process';
import { join } from 'node:path';
import type { ServerReport, ServerTask } from './server.worker';

const TABLES = [100, 200, 400];
/** Number of processes in which the players run. In a single one, they would slow each other down. */
const PLAYER_PROCESSES = 4;
const SECONDS = 15;

/**
 * Measures how long the server takes to react, in ms. There are three players at each table, who wait for a
 * second before each answer.
 */
export async function run(): Promise<void> {
  const rows: Record<string, object> = {};
  for (const tables of TABLES) rows[`${tables} tables`] = await measure(tables);
  console.table(rows);
}

async function measure(tables: number): Promise<object> {
  const server = start();
  const playerProcesses = Array.from({ length: PLAYER_PROCESSES }, start);
  try {
    const { url } = await tell(server, { type: 'SERVE' }, 'SERVING');
    const share = Math.ceil(tables / PLAYER_PROCESSES);
    await Promise.all(
      playerProcesses.map((child, index) =>
        tell(child, { type: 'PLAY', url, tables: share, firstUser: 1 + index * 10_000 }, 'PLAYING'),
      ),
    );
    const [{ load }, ...heard] = await Promise.all(
      [server, ...playerProcesses].map((child) =>
        tell(child, { type: 'MEASURE', seconds: SECONDS }, 'MEASURED'),
      ),
    );
    return {
      ...summarize(heard.flatMap(({ delays }) => delays)),
      'CPU cores used': Math.round(load! * 100) / 100,
    };
  } finally {
    for (const child of [server, ...playerProcesses]) child.kill();
  }
}

const start = (): ChildProcess =>
  fork(join(import.meta.dirname, 'server.worker.ts'), { execArgv: ['--import', 'tsx'] });

/** Sends a task to a process, and waits for its report of the given type. */
function tell<Type extends ServerReport['type']>(child: ChildProcess, task: ServerTask, type: Type) {
  return new Promise<ServerReport & { readonly type: Type }>((resolve, reject) => {
    child.on('message', (report: ServerReport) => {
      if (report.type === type) resolve(report as ServerReport & { readonly type: Type });
    });
    child.once('exit', () => reject(new Error('A process of the benchmark has ended')));
    child.send(task);
  });
}

function summarize(delays: readonly number[]): object {
  const sorted = delays.toSorted((a, b) => a - b);
  const at = (share: number) => Math.round(sorted[Math.floor(sorted.length * share)]! * 10) / 10;
  return { answers: sorted.length, median: at(0.5), '95% within': at(0.95), worst: at(0.9999) };
}
