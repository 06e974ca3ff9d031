// `npm run dev`: serves the app from its sources and starts the server. Both reload when a file changes.
import { spawn } from 'node:child_process';
import { createServer } from 'node:net';
import { installPackages, root } from './setup.mjs';

installPackages();
const port = await findFreePort();
const servers = start('tsx/dist/cli.mjs', ['watch', '--clear-screen=false', 'server/index.ts'], {
  PORT: port,
  DRAVIK_APP: '',
});
const app = start('vite/bin/vite.js', process.argv.slice(2), { DRAVIK_SERVERS: `http://127.0.0.1:${port}` });
app.on('exit', (code) => {
  servers.kill();
  process.exit(code ?? 0);
});
for (const signal of ['SIGINT', 'SIGTERM']) process.on(signal, () => app.kill());

function start(program, args, env) {
  return spawn(process.execPath, [`${root}/node_modules/${program}`, ...args], {
    cwd: root,
    stdio: 'inherit',
    env: { ...process.env, ...env },
  });
}

function findFreePort() {
  return new Promise((resolve) => {
    const server = createServer().listen(0, '127.0.0.1', () => {
      const { port } = server.address();
      server.close(() => resolve(port));
    });
  });
}
