// The server of an installation: `tsx server/index.ts`, with the settings of the environment.
import { guardLog } from './log';
import { readSettings } from './settings';
import { startServer } from './startServer';

// One broken table or request ends none of the others.
process.on('uncaughtException', (error) => console.error(error));
process.on('unhandledRejection', (reason) => console.error(reason));
// Nor does a log that nobody takes any more.
for (const output of [process.stdout, process.stderr]) output.on('error', () => {});

guardLog();

const settings = readSettings(process.env);
const server = await startServer(settings).catch((error: Error) => {
  console.error(`The server cannot start: ${error.message}`);
  process.exit(1);
});
const name = settings.appFolder ? 'Dravik Pro' : 'Its servers';
console.log(`${name}: ${settings.address ?? `http://localhost:${server.port}`}`);

for (const signal of ['SIGINT', 'SIGTERM'] as const) {
  process.once(signal, () => void server.close().finally(() => process.exit()));
}
