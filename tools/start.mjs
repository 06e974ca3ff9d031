// `npm start`: installs missing packages, builds the app if it has changed, and starts the server.
import { buildApp } from './buildApp.mjs';
import { hasPackages, installPackages, run } from './setup.mjs';

// Another server may be running from this folder. So this checks the settings before it changes anything.
if (!hasPackages()) installPackages();
run('npx', ['tsx', 'server/installation.ts']);
installPackages();

const { register } = await import('tsx/esm/api');
register();
const { readAppSettings } = await import('../server/settings.ts');
buildApp(readAppSettings(process.env));
await import('../server/index.ts');
