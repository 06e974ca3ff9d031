// `npm start`: installs what is missing, builds the app and serves it.
import { installPackages, run } from './setup.mjs';

installPackages();
run('npx', ['vite', 'build', '--logLevel', 'warn']);
run('npx', ['vite', 'preview', ...process.argv.slice(2)]);
