import type { BrowserContext, Page } from 'playwright-core';
import { startTestServer } from '../../server/support/startTestServer';
import { passByTutorial } from '../../tests/support/passByTutorial';
import { outDir, startStage } from '../../tests/support/stage';

const STARTS = 7;

/** Starts the built app as a phone would, and prints what is sent before the home screen, and how soon it stands. */
export async function run(): Promise<void> {
  const stage = await startStage('built');
  try {
    const page = await stage.open('/');
    await homeTime(page);
    const scriptSize = await measureScript();
    await passByTutorial(page);
    await page.evaluate(async () => void (await navigator.serviceWorker.ready));
    const context = page.context();
    await page.close();
    await stage.disconnect();

    console.table({
      'script before the home screen, as it is sent, kB': {
        measured: Math.round(scriptSize / 1000),
        'at most': 190,
      },
      'home screen on a second start, offline, ms': {
        measured: await secondStart(context, stage.url, 1),
        'at most': 1000,
      },
      'the same on a processor slowed 4 times': { measured: await secondStart(context, stage.url, 4) },
    });
  } finally {
    await stage.close();
  }
}

/** Of the scripts that the page names itself: the others follow when the home screen stands. */
async function measureScript(): Promise<number> {
  const server = await startTestServer({ appFolder: outDir });
  try {
    const html = await (await fetch(server.url)).text();
    const sizes = [...html.matchAll(/[\w./-]+\.js(?=")/g)].map(async ([path]) => {
      const { headers } = await fetch(new URL(path, server.url), {
        headers: { 'accept-encoding': 'gzip, br' },
      });
      return Number(headers.get('content-length'));
    });
    return (await Promise.all(sizes)).reduce((sum, size) => sum + size, 0);
  } finally {
    await server.close();
  }
}

/** The median of several starts. */
async function secondStart(context: BrowserContext, url: string, slowdown: number): Promise<number> {
  const times: number[] = [];
  for (let i = 0; i < STARTS; i++) {
    const page = await context.newPage();
    const session = await context.newCDPSession(page);
    await session.send('Emulation.setCPUThrottlingRate', { rate: slowdown });
    await page.goto(url);
    times.push(await homeTime(page));
    await page.close();
  }
  return times.sort((a, b) => a - b)[Math.trunc(STARTS / 2)]!;
}

/** From the call of the page until its menu, or at the first start the way into the tutorial, is painted, in ms. */
async function homeTime(page: Page): Promise<number> {
  await page.waitForFunction(() =>
    document.querySelector('[data-testid="BUTTON_NEW_GAME"], [data-testid="BUTTON_LIBRARY"]'),
  );
  return page.evaluate(
    () => new Promise((done) => requestAnimationFrame(() => done(Math.round(performance.now())))),
  );
}
