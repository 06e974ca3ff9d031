import type { BrowserContext, Page } from 'playwright-core';
import { startTestServer } from '../../server/support/startTestServer';
import { skipTutorial } from '../../tests/support/skipTutorial';
import { outDir, startStage } from '../../tests/support/stage';

const STARTS = 7;

/**
 * The home screen has appeared when one of these buttons exists. The second one is for the first start of the
 * app.
 */
const BUTTONS = '[data-testid="BUTTON_NEW_GAME"], [data-testid="BUTTON_LIBRARY"]';

/**
 * Pauses the page when the buttons have been drawn. This is a string and not a function, because compilers
 * remove `debugger`.
 */
const STOP_AT_BUTTONS = `
  requestAnimationFrame(function look() {
    if (document.querySelector('${BUTTONS}')) setTimeout(() => { debugger; });
    else requestAnimationFrame(look);
  });
`;

/** Measures how fast the built app starts, and how much has to be loaded before the home screen appears. */
export async function run(): Promise<void> {
  const stage = await startStage('built');
  try {
    const page = await stage.open('/');
    await homeTime(page);
    const scriptSize = await measureScript();
    await skipTutorial(page);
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
        measured: await medianOf(() => secondStart(context, stage.url, 1)),
        'at most': 1000,
      },
      'the same on a processor slowed 4 times': {
        measured: await medianOf(() => secondStart(context, stage.url, 4)),
      },
      'calls in its script until its first picture': {
        measured: await medianOf(() => countCalls(context, stage.url)),
      },
    });
  } finally {
    await stage.close();
  }
}

/**
 * Size of the scripts that the HTML page refers to. All others are loaded after the home screen has appeared.
 */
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

/** Returns the median result of several starts. */
async function medianOf(start: () => Promise<number>): Promise<number> {
  const results: number[] = [];
  for (let i = 0; i < STARTS; i++) results.push(await start());
  return results.sort((a, b) => a - b)[Math.trunc(STARTS / 2)]!;
}

async function secondStart(context: BrowserContext, url: string, slowdown: number): Promise<number> {
  const page = await context.newPage();
  const session = await context.newCDPSession(page);
  await session.send('Emulation.setCPUThrottlingRate', { rate: slowdown });
  await page.goto(url);
  const time = await homeTime(page);
  await page.close();
  return time;
}

/**
 * Counts the function calls until the buttons are drawn. Unlike times, they hardly depend on the computer.
 */
async function countCalls(context: BrowserContext, url: string): Promise<number> {
  const page = await context.newPage();
  const session = await context.newCDPSession(page);
  await session.send('Debugger.enable');
  await session.send('Profiler.enable');
  await session.send('Profiler.startPreciseCoverage', { callCount: true });
  await page.addInitScript(STOP_AT_BUTTONS);
  const isStopped = new Promise((done) => session.once('Debugger.paused', done));
  const isOpen = page.goto(url);
  await isStopped;
  const { result } = await session.send('Profiler.takePreciseCoverage');
  await session.send('Debugger.resume');
  await isOpen;
  await page.close();
  const { functions } = result.find((script) => script.url.includes('/assets/index-'))!;
  return functions.reduce((sum, { ranges }) => sum + ranges[0]!.count, 0);
}

/** Time from opening the page until its buttons are drawn, in ms. */
async function homeTime(page: Page): Promise<number> {
  await page.waitForFunction((buttons) => document.querySelector(buttons), BUTTONS);
  return page.evaluate(
    () => new Promise((done) => requestAnimationFrame(() => done(Math.round(performance.now())))),
  );
}
