import { readdirSync, readFileSync, rmSync } from 'node:fs';
import { fileURLToPath } from 'node:url';
import { build, type Plugin } from 'vite';
import config from '../../vite.config';

const root = fileURLToPath(new URL('../..', import.meta.url));

/** Each development page as an HTML file of its own, `dev/round.html` for `dev/round.tsx`. */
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

/** Builds the development pages as developers see them: React and MobX check what they are given. */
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

/** Once for all tests of a run. */
export async function setup(): Promise<() => void> {
  const outDir = `${root}/.cache/pages-${process.pid}`;
  await buildPages(outDir);
  process.env.BUILT_PAGES = outDir;
  return () => rmSync(outDir, { recursive: true, force: true });
}
