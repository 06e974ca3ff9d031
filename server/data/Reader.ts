import { Worker } from 'node:worker_threads';

const THREAD = new URL('./reader.worker.mjs', import.meta.url);

/**
 * Runs slow queries, each in a new thread with its own connection to the database, so that no table has to
 * wait.
 */
export class Reader {
  readonly #threads = new Set<Worker>();

  constructor(private readonly file: string) {}

  read<Row>(sql: string, ...parameters: readonly unknown[]): Promise<Row[]> {
    return new Promise((resolve, reject) => {
      const workerData = { file: this.file, sql, parameters };
      const thread = new Worker(THREAD, { workerData, execArgv: [] });
      this.#threads.add(thread);
      thread.once('message', resolve);
      thread.once('error', reject);
      thread.once('exit', () => {
        this.#threads.delete(thread);
        reject(new Error('A thread has ended without an answer'));
      });
    });
  }

  async close(): Promise<void> {
    await Promise.all([...this.#threads].map((thread) => thread.terminate()));
  }
}
