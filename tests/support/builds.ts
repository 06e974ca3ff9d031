import { readdirSync, readFileSync, rmSync } from 'node:fs';
import { fileURLToPath } from 'node:url';
import { build, type Plugin } from 'vite';
import config from '../../vite.config';

const root = fileURLToPath(new URL('../..', import.meta.url));

/** Returns the HTML of each development page by its path, such as `dev/round.html` for `dev/round.tsx`. */
function listPages(): ReadonlyMap<string, string> {
  const frame = readFileSync(`${root}/dev/index.html`, 'utf8');
  const files = readdirSync(`${root}/dev`).filter((file) => /^[a-z].*\.tsx?$/.test(file));
  return new Map(
    files.map((file) => [
      `${root}/dev/${file.replace(/\.tsx?$/, '.html')}`,
      frame.replace(/<script.*<\/script>/s, `<script type="module" src="./${file}"></script>`),
    ]),
  );
}

/** Builds the app and the development pages in development mode, in which React and MobX report mistakes. */
export async function buildPages(outDir: string): Promise<void> {
  const pages = listPages();
  const asFiles: Plugin = {
    name: 'development-pages',
    enforce: 'pre',
    resolveId: (id) => (pages.has(id) ? id : undefined),
    load: (id) => pages.get(id),
  };
  const plugins = config
    .plugins!.flat()
    .filter((plugin) => !(plugin as Plugin).name.startsWith('vite-plugin-pwa'));
  process.env.NODE_ENV ??= 'development';
  await build({
    ...config,
    configFile: false,
    root,
    mode: 'development',
    logLevel: 'error',
    plugins: [...plugins, asFiles],
    build: {
      outDir,
      emptyOutDir: true,
      minify: false,
      rolldownOptions: { input: [`${root}/index.html`, ...pages.keys()] },
    },
  });
}

/** Builds the app as users get it, if necessary with another version number. */
export async function buildApp(outDir: string, version?: string): Promise<void> {
  const { NODE_ENV } = process.env;
  // With the value of `NODE_ENV` that Vitest sets, Vite would make a build for developers.
  process.env.NODE_ENV = 'production';
  const define = version === undefined ? {} : { __APP_VERSION__: JSON.stringify(version) };
  await build({ root, logLevel: 'error', define, build: { outDir, emptyOutDir: true } });
  process.env.NODE_ENV = NODE_ENV;
}

/**
 * Called by Vitest once before the tests of the project "flows". Builds the app and the development pages for
 * all test files. If each file did so itself, it would take minutes on a busy machine.
 */
export async function setup(): Promise<() => void> {
  const folder = `${root}/.cache/builds-${process.pid}`;
  await buildPages(`${folder}/dev`);
  await buildApp(`${folder}/built`);
  process.env.BUILDS = folder;
  return () => rmSync(folder, { recursive: true, force: true });
}
