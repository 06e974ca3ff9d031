import { randomBytes } from 'node:crypto';
import { mkdir, readdir, stat, writeFile } from 'node:fs/promises';
import { join } from 'node:path';
import { AppError } from '../../src/core/utils/AppError';
import { wallNow } from '../../src/platform/clock';
import { Allowance } from '../Allowance';
import { networkOf } from '../http';
import * as limits from '../limits';
import { keepAnswers } from './keepAnswers';
import { spareDisk } from './spareDisk';

/** What players report, and the errors of their apps: each as a file of JSON under a name of its own. */
export class Reports {
  readonly #senders = new Allowance(limits.REPORTS_OF_ADDRESS);
  readonly #files = new Allowance(limits.REPORTS_OF_HOME);
  readonly #bytes = new Allowance(limits.REPORTS_SIZE_OF_HOME);

  constructor(private readonly dataFolder: string) {}

  /** Refuses an address, or a user at a table, that sends too many, before a report is read or written. */
  admit(sender: string | number, address: string): void {
    this.#senders.spend(sender);
    this.#files.spend(networkOf(address));
  }

  /** What lies in a folder, as of the last minute: hundreds may report at once, and each look takes a thousand steps. */
  readonly #lookInto = keepAnswers(async (folder) => {
    await mkdir(folder, { recursive: true });
    const names = await readdir(folder);
    // Whoever reads them may be deleting some.
    const sizes = names.map((name) =>
      stat(join(folder, name)).then(
        ({ size }) => size,
        () => 0,
      ),
    );
    return { files: names.length, size: (await Promise.all(sizes)).reduce((sum, each) => sum + each, 0) };
  });

  async keep(kind: 'reports' | 'errors', report: Buffer | string, address: string): Promise<void> {
    this.#bytes.spend(networkOf(address), report.length);
    const folder = join(this.dataFolder, kind);
    const known = await this.#lookInto(folder);
    if (known.files >= limits.REPORTS || known.size + report.length > limits.REPORTS_SIZE)
      throw new AppError(507, 'There are too many reports');
    spareDisk(folder);
    known.files++;
    known.size += report.length;
    const time = new Date(wallNow()).toISOString().replace(/:/g, '-');
    await writeFile(join(folder, `${time}-${randomBytes(4).toString('hex')}.json`), report);
  }
}
