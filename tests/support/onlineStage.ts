import { afterAll, beforeAll } from 'vitest';
import { startTestServer, type TestServer } from '../../server/support/startTestServer';
import { type Stage, startStage } from './stage';

interface OnlineStage {
  readonly server: TestServer;
  readonly stage: Stage;
}

/** Starts a game server, and a browser with the app that uses it, for all tests of a file. */
export function onlineStage(
  kind: Parameters<typeof startStage>[0] = 'dev',
  ...options: Parameters<typeof startTestServer>
): OnlineStage {
  const online: { server?: TestServer; stage?: Stage } = {};
  beforeAll(async () => {
    online.server = await startTestServer(...options);
    online.stage = await startStage(kind, online.server.url);
  });
  afterAll(async () => {
    await online.stage?.close();
    await online.server?.close();
  });
  return online as OnlineStage;
}
