import type { CDPSession, Page } from 'playwright-core';
import { devices, startStage } from '../../tests/support/stage';
import type { TableBench } from '../../tests/support/TableBench';

declare const watch: { readonly bench: TableBench };

/** The factor by which the browser slows the page down, to imitate a slow phone. */
const SLOWDOWN = 4;

/**
 * Records the time of each frame in `times`. The script is a string, not a function: the compiler could add
 * calls of its own helpers to a function, and the page doesn't have them.
 */
const COUNT_FRAMES = `
  times = [];
  cancelAnimationFrame(globalThis.frame);
  frame = requestAnimationFrame(function count(time) {
    times.push(time);
    frame = requestAnimationFrame(count);
  });
`;

/**
 * Measures how smoothly cards are dealt, played and dragged on a slow phone. The built app is even faster.
 */
export async function run(): Promise<void> {
  const stage = await startStage('dev');
  try {
    const rows: Record<string, object> = {};
    for (const device of ['phone', 'phoneSideways'] as const) {
      const page = await stage.open('/dev/?page=table&pace=100', devices[device]);
      const session = await page.context().newCDPSession(page);
      await session.send('Emulation.setCPUThrottlingRate', { rate: SLOWDOWN });
      await page.waitForFunction(() => watch.bench.user.enabledFor.type === 'DROP');
      await page.waitForTimeout(1000);
      // Finds the card before the measurement, because the search itself delays a frame.
      const card = (await page.getByRole('button', { name: '♦7', exact: true }).boundingBox())!;
      rows[`${device}: drag`] = await countFrames(page, () => drag(page, session, card));
      // Changes the options before the next measurement, because the page redraws its buttons after a change.
      await page.evaluate(() => watch.bench.set({ isManual: false, pace: 50 }));
      await page.waitForTimeout(500);
      rows[`${device}: deal`] = await countFrames(page, async () => {
        await page.evaluate(() => void watch.bench.start());
        await page.waitForTimeout(1300);
      });
      rows[`${device}: play`] = await countFrames(page, () => page.waitForTimeout(5000));
      await page.close();
    }
    console.table(rows);
  } finally {
    await stage.close();
  }
}

/** Drags the card in circles for two seconds. */
async function drag(page: Page, session: CDPSession, { x, y }: { x: number; y: number }): Promise<void> {
  const touch = (type: 'touchStart' | 'touchMove' | 'touchEnd', ...touchPoints: { x: number; y: number }[]) =>
    session.send('Input.dispatchTouchEvent', { type, touchPoints });
  await touch('touchStart', { x: x + 10, y: y + 40 });
  for (let step = 0; step < 120; step++) {
    const angle = step / 10;
    await touch('touchMove', { x: x + 60 * Math.sin(angle), y: y - 100 - 60 * Math.cos(angle) });
    await page.waitForTimeout(16);
  }
  await touch('touchEnd');
}

async function countFrames(page: Page, work: () => Promise<unknown>): Promise<object> {
  await page.evaluate(COUNT_FRAMES);
  await work();
  const times = (await page.evaluate('times')) as number[];
  const gaps = times.slice(1).map((time, i) => time - times[i]);
  const total = times.at(-1)! - times[0];
  return {
    'frames per second': Math.round((gaps.length / total) * 1000),
    'longest frame, ms': Math.round(Math.max(...gaps)),
    'frames over 25 ms': gaps.filter((gap) => gap > 25).length,
  };
}
