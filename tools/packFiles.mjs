import { readdir, readFile, writeFile } from 'node:fs/promises';
import { join, resolve } from 'node:path';
import { promisify } from 'node:util';
import { brotliCompress, gzip } from 'node:zlib';

const TEXT_FILE = /\.(css|html|js|txt|webmanifest)$/;

/** Without HTTPS browsers take no Brotli. */
const packers = { br: promisify(brotliCompress), gz: promisify(gzip) };

/**
 * Puts the texts of the app beside themselves as small as can be, for the server to send: they take seconds to pack.
 * @type {import('vite').Plugin}
 */
export const packFiles = {
  name: 'pack-files',
  apply: (_, { command, mode }) => command === 'build' && mode === 'production',
  closeBundle: {
    // When all is written, the service worker too.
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
