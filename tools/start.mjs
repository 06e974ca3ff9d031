// `npm start`: installs what is missing, builds the app and serves it with its servers.
import { installPackages, run } from './setup.mjs';

installPackages();
run('npx', ['vite', 'build', '--logLevel', 'warn']);
const { register } = await import('tsx/esm/api');
register();
await import('../server/index.ts');
