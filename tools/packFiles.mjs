import { readdir, readFile, writeFile } from 'node:fs/promises';
import { join, resolve } from 'node:path';
import { promisify } from 'node:util';
import { brotliCompress, gzip } from 'node:zlib';

const TEXT_FILE = /\.(css|html|js|txt|webmanifest)$/;

/** Both formats are needed: browsers accept Brotli only over HTTPS, and get gzip over HTTP. */
const packers = { br: promisify(brotliCompress), gz: promisify(gzip) };

/**
 * Adds compressed copies of each text file to the built app, for the server to send. Compressing them this
 * much takes seconds, so it is done in advance.
 * @type {import('vite').Plugin}
 */
export const packFiles = {
  name: 'pack-files',
  apply: (_, { command, mode }) => command === 'build' && mode === 'production',
  closeBundle: {
    // Runs last, when everything has been written, including the service worker.
    order: 'post',
    sequential: true,
    async handler() {
      const { root, build } = this.environment.config;
      const folder = resolve(root, build.outDir);
      const texts = (await readdir(folder, { recursive: true })).filter((name) => TEXT_FILE.test(name));
      const pack = async (/** @type {string} */ name) => {
        const file = join(folder, name);
        const text = await readFile(file);
        for (const [ending, packer] of Object.entries(packers)) {
          await writeFile(`${file}.${ending}`, await packer(text));
        }
      };
      await Promise.all(texts.map(pack));
    },
  },
};
