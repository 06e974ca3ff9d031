// `npm start`: installs what is missing, builds the app if anything about it is new, and serves it with its servers.
import { buildApp } from './buildApp.mjs';
import { hasPackages, installPackages, run } from './setup.mjs';

// Another server may run from this folder: as long as something is wrong, nothing under it changes.
if (!hasPackages()) installPackages();
run('npx', ['tsx', 'server/installation.ts']);
installPackages();

const { register } = await import('tsx/esm/api');
register();
const { readAppSettings } = await import('../server/settings.ts');
buildApp(readAppSettings(process.env));
await import('../server/index.ts');
