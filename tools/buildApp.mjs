import { createHash } from 'node:crypto';
import { existsSync, readdirSync, readFileSync, statSync, writeFileSync } from 'node:fs';
import { root, run } from './setup.mjs';

/** What the app is made from, besides settings. */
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

/** Builds the app, unless the one that is there was made here from the same sources, packages and settings. */
export function buildApp(settings, folder = root) {
  // Every build first empties the folder: one that was broken off, or made by others, is without this file.
  const marker = `${folder}/dist/.made-from`;
  const fingerprint = hashSources(settings, folder);
  if (existsSync(marker) && readFileSync(marker, 'utf8') === fingerprint) return;
  run('npx', ['vite', 'build', folder, '--logLevel', 'warn'], settings);
  // What was changed meanwhile may be in it or not.
  if (hashSources(settings, folder) === fingerprint) writeFileSync(marker, fingerprint);
}

function hashSources(settings, folder) {
  const hash = createHash('sha256');
  const add = (path) => {
    hash.update(path);
    if (statSync(path).isDirectory()) for (const name of readdirSync(path)) add(`${path}/${name}`);
    else hash.update(readFileSync(path));
  };
  // Vite reads settings from files, too.
  const settingFiles = readdirSync(folder).filter((name) => name.startsWith('.env'));
  for (const name of [...SOURCES, ...settingFiles]) add(`${folder}/${name}`);
  const environment = Object.entries({ ...process.env, ...settings });
  hash.update(JSON.stringify(environment.filter(([name]) => name.startsWith('VITE_')).sort()));
  return hash.digest('hex');
}
