import { randomBytes } from 'node:crypto';
import { mkdir, readdir, writeFile } from 'node:fs/promises';
import { join } from 'node:path';
import { AppError } from '../../src/core/utils/AppError';
import { wallNow } from '../../src/platform/clock';
import { Allowance } from '../Allowance';
import * as limits from '../limits';

/** What players report, and the errors of their apps: each as a file of JSON under a name of its own. */
export class Reports {
  readonly #senders = new Allowance(limits.REPORTS_OF_ADDRESS);

  constructor(private readonly dataFolder: string) {}

  /** Refuses an address, or a user at a table, that sends too many. */
  admit(sender: string | number): void {
    if (!this.#senders.take(sender)) throw new AppError(429, 'Too Many Requests');
  }

  async keep(kind: 'reports' | 'errors', report: Buffer | string): Promise<void> {
    const folder = join(this.dataFolder, kind);
    const time = new Date(wallNow()).toISOString().replace(/:/g, '-');
    await mkdir(folder, { recursive: true });
    if ((await readdir(folder)).length >= limits.REPORTS)
      throw new AppError(507, 'There are too many reports');
    await writeFile(join(folder, `${time}-${randomBytes(4).toString('hex')}.json`), report);
  }
}
