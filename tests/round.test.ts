import type { Page } from 'playwright-core';
import { afterAll, afterEach, beforeAll, expect, test } from 'vitest';
import { PRESS_PAUSE } from './support/pressPause';
import type { RoundBench } from './support/RoundBench';
import { devices, type Stage, startStage } from './support/stage';
import { hearTricks, readTricks } from './support/tricks';

declare const bench: RoundBench;

const DEAL = '/dev/?page=round&language=en&controls=false&level=EASY&confirmDelay=IMMEDIATE&isQuick=true';

let stage: Stage;
let page: Page;

beforeAll(async () => {
  stage = await startStage('dev');
});
afterAll(() => stage.close());
afterEach(() => page.context().close());

const button = (name: string) => page.getByRole('button', { name, exact: true });
const slider = (name: string) => page.getByRole('slider', { name });
/** Waits until the deal asks the user for one of these actions. */
const waitFor = (...actions: string[]) =>
  page.waitForFunction((types) => types.includes(bench.context.userInput.enabledFor.type), actions);
const contract = () => page.evaluate(() => bench.game.round.current_bid.print());

/** The cards that may be played, named as in their labels. */
const legalCards = async () => {
  const cards = await page.evaluate(() => bench.context.roundHelper.availableMoves);
  return cards.map(
    (card) => `${'♠♣♦♥'[Math.floor(card / 10)]}${['7', '8', '9', '10', 'J', 'Q', 'K', 'A'][card % 10]}`,
  );
};

/** Taps a card twice, where no other card covers it. */
const doubleTap = async (card: string) => {
  const { x, y } = (await button(card).boundingBox())!;
  await page.touchscreen.tap(x + 5, y + 30);
  await page.touchscreen.tap(x + 5, y + 30);
};

/** Plays to the end of the deal: always the first legal card, and no offer is accepted. */
const playOut = async (press: (name: string) => Promise<void>) => {
  while (!(await button('New deal').isVisible())) {
    const question = await page.evaluate(() => bench.context.userInput.enabledFor.type);
    if (question === 'MOVE') await press((await legalCards())[0]);
    if (question === 'OFFER_RESPONSE') await press('DECLINE');
    await page.waitForTimeout(100);
  }
};

test('the user bids and plays by touch', { timeout: 120_000 }, async () => {
  page = await stage.open(`${DEAL}&seed=1&script=user%20declares`, devices.smallPhone);
  await waitFor('BID');
  await button('OK').tap({ trial: true });

  // The drag turns the bidding wheel by one contract and one suit, the tap by one more suit.
  const wheel = (await slider('Order').boundingBox())!;
  const x = wheel.x + wheel.width / 2;
  const y = wheel.y + wheel.height / 2;
  await page.mouse.move(x, y);
  await page.mouse.down();
  await page.mouse.move(x - 50, y - 50, { steps: 8 });
  await page.waitForTimeout(150);
  await page.mouse.up();
  await page.touchscreen.tap(x, y + 62);
  await expect.poll(() => page.evaluate(() => bench.context.dialog.selectedBid.print())).toBe('♦ 7');
  await button('OK').tap();

  await waitFor('DROP');
  await page.waitForTimeout(500);
  await doubleTap('♠10');
  await page.waitForTimeout(500);
  await doubleTap('♠Q');
  await button('CONTINUE').tap();
  await waitFor('BID_FINAL');
  await button('OK').tap();
  await expect.poll(contract).toBe('♦ 7');

  await playOut(doubleTap);
  await button('New deal').tap();
  await waitFor('BID');
  expect(stage.errors).toEqual([]);
});

test('the user defends with the keyboard alone', { timeout: 120_000 }, async () => {
  page = await stage.open(`${DEAL}&players=4&seed=2&script=West%20declares`, devices.phoneSideways);
  const focused = () => page.evaluate(() => document.activeElement?.getAttribute('aria-label') ?? '');
  const press = async (key: string) => {
    await page.waitForTimeout(PRESS_PAUSE);
    await page.keyboard.press(key);
  };
  const choose = async (name: string) => {
    if (!/^[♠♣♦♥]/.test(name)) await button(name).tap({ trial: true });
    for (let steps = 0; steps < 30 && (await focused()) !== name; steps++) await page.keyboard.press('Tab');
    expect(await focused()).toBe(name);
    await press('Enter');
  };

  await waitFor('BID');
  const told = page.getByRole('log', { name: 'The play' }).locator('p');
  // The announcements of the user's cards and of the first move may be in one line or in two.
  await expect
    .poll(async () => (await told.allTextContents()).join(' '))
    .toMatch(/^You: [♠♣♦♥].* first move/);
  await choose('Pass');
  await waitFor('BID_REPLY');
  await choose('WHIST');
  await playOut(choose);

  await choose('Log');
  await expect.poll(focused).toBe('Round log');
  const played = await readTricks(page);
  expect(played.length).toBeGreaterThan(0);
  expect(await hearTricks(page)).toEqual(played);
  await press('Escape');
  await expect.poll(focused).toBe('Log');
  await choose('New deal');
  // The user sits out this deal. The announcements of the last one must be gone.
  await expect.poll(async () => (await told.allTextContents()).join(' ')).not.toContain('first move');
  expect(stage.errors).toEqual([]);
});

test('while the app checks a doubtful bid, taps are ignored; then the user is asked to confirm the bid', async () => {
  page = await stage.open(`${DEAL}&seed=2&script=pass`, devices.phone);
  await waitFor('BID');
  await page.evaluate(() => {
    const { hintProvider } = bench.context;
    const { provideBid } = hintProvider;
    const whenAllowed = new Promise<void>((allow) => Object.assign(globalThis, { allow }));
    Object.assign(hintProvider, { provideBid: () => whenAllowed.then(() => provideBid()) });
  });
  await slider('Order').fill('3');
  await button('OK').tap();
  await page.getByRole('status').and(page.locator('[aria-busy]')).waitFor();
  const { x, y, width, height } = (await button('Pass').boundingBox())!;
  await page.touchscreen.tap(x + width / 2, y + height / 2);

  await page.evaluate('allow()');
  await page.getByText('Bid 8 game with this hand?').waitFor();
  await button('CANCEL').tap();
  await page.getByRole('alertdialog').waitFor({ state: 'detached' });
  await waitFor('BID');
  await button('OK').tap({ trial: true });
  expect(stage.errors).toEqual([]);
});
