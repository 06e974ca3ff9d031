import { createHash } from 'node:crypto';
import { existsSync, readdirSync, readFileSync, statSync, writeFileSync } from 'node:fs';
import { root, run } from './setup.mjs';

/** Files and folders that the app is built from, in addition to the settings. */
const SOURCES = [
  'index.html',
  'node_modules/.package-lock.json',
  'package.json',
  'resources',
  'src',
  'tools',
  'tsconfig.json',
  'vite.config.ts',
];

/** Builds the app, unless this function has already built it from the same sources, packages and settings. */
export function buildApp(settings, folder = root) {
  // A file in the built app that tells from which sources it was made. Every build empties the folder before
  // it writes there, so the file is missing if that was aborted, or if another program has built the app.
  const marker = `${folder}/dist/.made-from`;
  const fingerprint = hashSources(settings, folder);
  if (existsSync(marker) && readFileSync(marker, 'utf8') === fingerprint) return;
  run('npx', ['vite', 'build', folder, '--logLevel', 'warn'], settings);
  // If a source has changed during the build, it isn't clear which version was built, so the next call builds
  // again.
  if (hashSources(settings, folder) === fingerprint) writeFileSync(marker, fingerprint);
}

function hashSources(settings, folder) {
  const hash = createHash('sha256');
  const add = (path) => {
    hash.update(path);
    if (statSync(path).isDirectory()) for (const name of readdirSync(path)) add(`${path}/${name}`);
    else hash.update(readFileSync(path));
  };
  // Vite also reads settings from `.env` files, so the app has to be built again if one has changed.
  const settingFiles = readdirSync(folder).filter((name) => name.startsWith('.env'));
  for (const name of [...SOURCES, ...settingFiles]) add(`${folder}/${name}`);
  const environment = Object.entries({ ...process.env, ...settings });
  hash.update(JSON.stringify(environment.filter(([name]) => name.startsWith('VITE_')).sort()));
  return hash.digest('hex');
}
