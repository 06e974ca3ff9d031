/*
 * Plays a deal on the table page with raw touch events and checks the drop, the card play and what
 * a drag costs. The stage is started once, but the page and its touch session are new for each
 * test. Gestures go in through `fingers`, and `read` fetches the resulting state from the bench
 * inside the page. Between two answers, `waitFor` has to run, because a gesture that comes too
 * early finds cards that don't react yet.
 */
import type { CDPSession, Page } from 'playwright-core';
import { afterAll, beforeAll, beforeEach, expect, test } from 'vitest';
import { devices, type Stage, startStage } from './support/stage';
import type { TableBench } from './support/TableBench';

/**
 * This global lives in the browser. Here it is just a type, so it can be used in functions that
 * run in the page, but not in the test itself.
 */
declare const watch: { readonly bench: TableBench; readonly renders: number };

let stage: Stage;
let page: Page;
let fingers: CDPSession;

beforeAll(async () => {
  stage = await startStage('dev');
});
afterAll(() => stage.close());

/** Opens a deal in which the user is the declarer and has to choose the drop. */
beforeEach(async () => {
  page = await stage.open('/dev/?page=table&pace=100', devices.phone);
  fingers = await page.context().newCDPSession(page);
  await waitFor('DROP');
});

/** Waits until the deal asks the user for this answer and the user's cards react to touches. */
async function waitFor(action: string) {
  // The function runs in the browser and can't see the variables of the test, so the action is
  // passed as an argument.
  await page.waitForFunction((type) => watch.bench.user.enabledFor.type === type, action);
  await page.waitForTimeout(200);
  await page.waitForFunction(() => watch.bench.root.layoutGroups.South.isInteractionEnabled);
}

const card = (name: string) => page.getByRole('button', { name, exact: true });

/** A point at the edge of a card that its neighbours don't cover. */
async function edge(name: string) {
  const { x, y } = (await card(name).boundingBox())!;
  return { x: x + 12, y: y + 40 };
}

/**
 * The protocol wants no points in a `touchEnd`, so callers leave them out there.
 */
const touch = (type: 'touchStart' | 'touchMove' | 'touchEnd', ...touchPoints: { x: number; y: number }[]) =>
  fingers.send('Input.dispatchTouchEvent', { type, touchPoints });

async function tap(name: string, times = 1) {
  // Measured once, so that a second tap hits the same place even if the first one has moved the
  // card.
  const place = await edge(name);
  for (let i = 0; i < times; i++) {
    await touch('touchStart', place);
    await touch('touchEnd');
  }
}

/** Drags a card upwards by `way` pixels and lets it go. */
async function drag(name: string, way: number) {
  const { x, y } = await edge(name);
  await touch('touchStart', { x, y });
  for (let step = 1; step <= 10; step++) await touch('touchMove', { x, y: y - (way * step) / 10 });
  await touch('touchEnd');
}

const read = () =>
  page.evaluate(() => {
    const { dropModel, helper, failure, root } = watch.bench;
    return {
      drop: dropModel.dropCards,
      table: helper.table_cards,
      failure,
      selected: root.layoutGroups.South.gestures.selectedCard,
    };
  });

test('the user chooses the drop and plays cards by dragging and tapping', async () => {
  await drag('♦7', 300);
  await expect.poll(read).toMatchObject({ drop: [20] });
  await waitFor('DROP');
  await tap('♦7');
  await expect.poll(read).toMatchObject({ drop: [] });
  await waitFor('DROP');
  // One tap merely selects a card in the hand; the second one plays it. A card that is already in
  // the drop comes back with a single tap, as above.
  await tap('♠7', 2);
  await expect.poll(read).toMatchObject({ drop: [0] });
  await waitFor('DROP');
  await drag('♦7', 300);
  await expect.poll(read).toMatchObject({ drop: [0, 20] });
  await page.getByRole('button', { name: 'lay away' }).tap();

  await waitFor('MOVE');
  await tap('♥A');
  expect(await read()).toMatchObject({ selected: 37, table: [] });
  // 60 pixels are too short to count as a play, so the card has to stay in the hand. The same drag
  // with 250 pixels succeeds below.
  await drag('♥A', 60);
  await expect.poll(read).toMatchObject({ failure: 'card drop too far from table', table: [] });
  await waitFor('MOVE');
  await drag('♥A', 250);
  await expect.poll(read).toMatchObject({ table: [37] });
  await waitFor('MOVE');
  await card('♥K').press('Enter');
  await expect.poll(read).toMatchObject({ table: [36] });
  expect(await page.evaluate(() => document.activeElement?.ariaLabel)).toBe('♥10');
  expect(stage.errors).toEqual([]);
});

test("dragging a card renders nothing, and a long press does not open the browser's menu", async () => {
  const { x, y } = await edge('♦7');
  await touch('touchStart', { x, y });
  // Counted after the finger is down, so a render for picking up the card doesn't matter, but one
  // during the moves does.
  const before = await page.evaluate(() => watch.renders);
  for (let step = 1; step <= 20; step++) await touch('touchMove', { x: x + step, y: y - step * 10 });
  const held = (await card('♦7').boundingBox())!;
  // The finger starts 40 pixels below the card's top and moves up by 200. A card that follows
  // exactly has its top at `y - 240`, which leaves 40 pixels of tolerance.
  expect(held.y).toBeLessThan(y - 200);
  expect(await page.evaluate(() => watch.renders)).toBe(before);
  await touch('touchEnd');

  await page.evaluate(() => {
    // The listener sits on the window, so handlers further inside the page have run before it and
    // may have prevented the default. The title carries the result back to the test.
    addEventListener('contextmenu', (event) => {
      document.title = event.defaultPrevented ? 'no menu' : 'menu';
    });
  });
  await page.mouse.click(200, 300, { button: 'right' });
  expect(await page.title()).toBe('no menu');
});
