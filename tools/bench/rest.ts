import type { Page } from 'playwright-core';
import { ScriptedPlayer } from '../../server/support/ScriptedPlayer';
import { startTestServer } from '../../server/support/startTestServer';
import { skipTutorial } from '../../tests/support/skipTutorial';
import { startStage } from '../../tests/support/stage';

/** How long frames are counted, in seconds. */
const MEASURED_TIME = 8;

/**
 * Counts the frames that the browser draws while the user does nothing. They drain the battery of a phone.
 */
export async function run(): Promise<void> {
  console.table({
    'home screen': { 'frames per second': await countAtHome(), 'at most': 25 },
    'online table, waiting for a player': { 'frames per second': await countAtTable(), 'at most': 12 },
  });
}

async function countAtHome(): Promise<number> {
  const stage = await startStage('built');
  try {
    const page = await stage.open('/');
    await skipTutorial(page);
    // Waits until the animations at the start of the app have ended.
    await page.waitForTimeout(10_000);
    return await countFrames(page);
  } finally {
    await stage.close();
  }
}

async function countAtTable(): Promise<number> {
  const server = await startTestServer();
  const stage = await startStage('dev', server.url);
  try {
    const page = await stage.open('/dev/?page=match&name=Anna&contractPanelStyle=PANEL');
    await page.waitForURL(/room=./);
    const token = await server.signUp('Guest');
    const guest = new ScriptedPlayer({ url: server.url, token, thinkingTime: 60_000 });
    await guest.join(new URL(page.url()).searchParams.get('room')!);
    guest.confirm();
    // Plays until it is the guest's turn, which a pulsing dot next to the name shows.
    while (!(await page.evaluate(isPulsing))) {
      const button = page.getByRole('button', { name: /^(start|pass)$/i }).last();
      if (await button.isVisible()) await button.tap();
      await page.waitForTimeout(2000);
    }
    await page.waitForTimeout(10_000);
    return await countFrames(page);
  } finally {
    await stage.close();
    await server.close();
  }
}

const isPulsing = () =>
  !document.querySelector('[role=alertdialog]') &&
  document.getAnimations().some(({ effect }) => effect!.getTiming().iterations === Number.POSITIVE_INFINITY);

/**
 * Counts the frames in the browser's trace. `requestAnimationFrame` wouldn't do: it is called 60 times per
 * second even if nothing has changed.
 */
async function countFrames(page: Page): Promise<number> {
  const session = await page.context().newCDPSession(page);
  let count = 0;
  session.on('Tracing.dataCollected', ({ value }) => {
    count += value.filter(({ name }) => name === 'DrawFrame').length;
  });
  const complete = new Promise((done) => session.once('Tracing.tracingComplete', done));
  await session.send('Tracing.start', {
    categories: 'disabled-by-default-devtools.timeline.frame,devtools.timeline.frame',
  });
  await page.waitForTimeout(MEASURED_TIME * 1000);
  await session.send('Tracing.end');
  await complete;
  return Math.round(count / MEASURED_TIME);
}
