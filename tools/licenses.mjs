import { readFileSync } from 'node:fs';

const FILE = 'licenses.txt';

const read = (/** @type {string} */ path) => readFileSync(new URL(`../${path}`, import.meta.url), 'utf8');

/**
 * Vite itself collects the licences of the packages in the app's scripts. This adds those of the fonts and of
 * the library in the service worker.
 * @type {import('vite').Plugin}
 */
export const licenses = {
  name: 'licenses',
  config: () => ({ build: { license: { fileName: FILE } } }),
  generateBundle: {
    order: 'post',
    handler(_, bundle) {
      const file = bundle[FILE];
      if (file?.type !== 'asset') return;
      file.source += `\n## workbox\n\n${read('node_modules/workbox-core/LICENSE')}\n${read('resources/fonts/LICENSES.md')}`;
    },
  },
};
