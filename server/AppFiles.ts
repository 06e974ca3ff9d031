import { readdir, readFile, stat } from 'node:fs/promises';
import { join } from 'node:path';
import { promisify } from 'node:util';
import { brotliCompress, gzip } from 'node:zlib';

export interface FoundFile {
  readonly name: string;
  readonly mtimeMs: number;
  readonly size: number;
}

const packers = {
  br: promisify(brotliCompress),
  gzip: promisify(gzip),
  identity: async (content: Buffer) => content,
} as const;

/** As headers name it; "identity" for none. */
type Packing = keyof typeof packers;

/** The best first. Without HTTPS browsers take no Brotli. */
export const PACKINGS = ['br', 'gzip'] as const;

interface Kept {
  readonly mtimeMs: number;
  readonly content: Promise<Buffer>;
}

/**
 * The files of the app, read once for all visitors: thousands may ask for the largest at once. Its texts are packed as small as
 * can be, which takes a second or two.
 */
export class AppFiles {
  readonly #kept = new Map<string, Kept>();

  get(file: FoundFile, packing: Packing): Promise<Buffer> {
    const key = `${packing} ${file.name}`;
    const known = this.#kept.get(key);
    if (known?.mtimeMs === file.mtimeMs) return known.content;
    const content = readFile(file.name).then(packers[packing]);
    this.#kept.set(key, { mtimeMs: file.mtimeMs, content });
    // Whoever asks next may find the file again.
    content.catch(() => this.#kept.delete(key));
    return content;
  }

  /** Begins with what everybody will ask for, so that no visitor waits. */
  async prepare(folder: string): Promise<void> {
    for (const script of (await readdir(folder)).filter((name) => name.endsWith('.js'))) {
      const name = join(folder, script);
      await this.get({ name, ...(await stat(name)) }, 'br');
    }
  }
}
