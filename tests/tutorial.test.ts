/*
 * Goes through the tutorial on the built app as a new user would, including a few wrong moves that
 * have to be met with a warning. Both tests store their page in the shared variable `page`, which
 * the helpers use, so they have to run one after the other. The long test follows the mentor: it
 * waits for a text, answers it, and goes on to the next one. At several points, it also changes
 * the size of the screen and checks that the ranks stay readable.
 */
import type { Page } from 'playwright-core';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { findCoveredCards, RANK } from './support/coveredCards';
import { PRESS_PAUSE } from './support/pressPause';
import { devices, type Stage, startStage } from './support/stage';

let stage: Stage;
let page: Page;

beforeAll(async () => {
  stage = await startStage('built');
});
afterAll(() => stage.close());

const mentor = () => page.getByRole('status');
/**
 * The pause comes before the press, so two calls in a row are far enough apart without any waiting
 * by the caller.
 */
const tap = async (name: string | RegExp) => {
  await page.waitForTimeout(PRESS_PAUSE);
  await page.getByRole('button', { name, exact: true }).tap();
};
/** Taps a card twice, where no other card covers it. */
const play = async (card: string) => {
  // The box is null if the card isn't visible, and the test then fails here. The taps go to a
  // point near the left upper corner, because a tap on the button itself would aim at its middle,
  // where a neighbour may lie.
  const { x, y } = (await page.getByRole('button', { name: card, exact: true }).last().boundingBox())!;
  for (const _ of [1, 2]) await page.touchscreen.tap(x + 10, y + 20);
};
/** The mentor's texts must not cover the rank of any card that lies face up. */
const expectRanks = () => expect.poll(() => page.evaluate(findCoveredCards, RANK)).toEqual([]);
/**
 * Checks the given size and then the small phone. That order matters: the tutorial was opened on
 * the small phone and continues at that size afterwards.
 */
const expectRanksAt = async (width: number, height: number) => {
  for (const size of [{ width, height }, devices.smallPhone.viewport!]) {
    await page.setViewportSize(size);
    await page.waitForTimeout(1000);
    await expectRanks();
  }
};
const isWarned = (text: RegExp) => page.getByRole('alert').filter({ hasText: text }).waitFor();
/** Taps the bidding wheel beside its middle, at this offset in pixels. The wheel then turns by one step. */
const turnWheel = async (x: number, y: number) => {
  const wheel = (await page.getByRole('slider', { name: 'Order' }).boundingBox())!;
  await page.touchscreen.tap(wheel.x + wheel.width / 2 + x, wheel.y + wheel.height / 2 + y);
  await page.waitForTimeout(PRESS_PAUSE);
};

test('holding down Enter presses only one button', async () => {
  page = await stage.open('/', { viewport: { width: 1280, height: 800 } });
  await page.getByRole('button', { name: /^Take a tutorial/ }).focus();
  const until = Date.now() + 3000;
  while (Date.now() < until) {
    // Without a key-up in between, Playwright marks the further calls as repeats of a held key,
    // just as a keyboard does.
    await page.keyboard.down('Enter');
    await page.waitForTimeout(30);
  }
  await page.keyboard.up('Enter');
  // If the repeats counted as presses, the tutorial would have moved on from its first page by
  // now.
  await page.getByText('1/3').waitFor();
  await page.context().close();
});

test('the tutorial leads a new user from the home screen to the end of their first deal', {
  timeout: 300_000,
}, async () => {
  page = await stage.open('/', devices.smallPhone);
  await tap(/^Take a tutorial/);
  for (const number of ['1/3', '2/3', '3/3']) {
    await page.getByText(number).waitFor();
    await tap(/Tap to continue/);
  }

  await mentor().filter({ hasText: 'strong hand' }).waitFor();
  await expectRanksAt(640, 360);
  // Passing is the wrong answer here, given to see the warning. The right bid follows with OK.
  await tap(/^Pass/);
  await isWarned(/♠ 6/);
  await tap('OK');
  await mentor().filter({ hasText: 'left hand' }).waitFor();
  await tap('OK');
  for (const text of ['talon', 'lucky']) {
    await mentor().filter({ hasText: text }).waitFor();
    await tap('CONTINUE');
  }

  await mentor().filter({ hasText: 'drop' }).waitFor();
  await page.waitForTimeout(500);
  // ♠K is tried first to provoke the warning, which names the two cards that are then dropped.
  for (const card of ['♠K', '♠9', '♠10']) {
    await play(card);
    if (card === '♠K') await isWarned(/♠10 and ♠9/);
    await page.waitForTimeout(500);
  }
  await tap('CONTINUE');
  await mentor().filter({ hasText: 'contract' }).waitFor();
  await page.getByRole('slider', { name: 'Order' }).waitFor();
  await page.waitForTimeout(500);
  // Two taps below the middle of the wheel and one to the right of it, so three steps in all.
  for (const [x, y] of [
    [0, 62],
    [0, 62],
    [62, 0],
  ] as const)
    await turnWheel(x, y);
  await tap('OK');
  await mentor().filter({ hasText: 'defend' }).waitFor();
  await tap('CONTINUE');

  const first = ['♥A', '♥K', '♣K'];
  for (let trick = 0; trick < 10; trick++) {
    // The first three cards are fixed, as the mentor describes them in words. From the fourth
    // trick on, the card is taken from the mentor's text. The pattern tries `10` before a single
    // character; otherwise "♦10" would be read as "♦1".
    const card = first[trick] ?? /[♠♣♦♥](10|\w)/;
    const words = mentor().filter({ hasText: trick < 3 ? /Ace of Hearts|King of Hearts|marriage/ : card });
    // Read before any card is played, because the text disappears once the right card is on the
    // table.
    const text = await words.textContent();
    if (trick === 0) {
      await play('♠K');
      await isWarned(/♥A/);
    }
    const name = typeof card === 'string' ? card : text!.match(card)![0];
    // On a busy machine, there may be too much time between the two taps. So they are repeated if necessary.
    while (await words.isVisible()) {
      // `words` is a locator and is looked up anew in each round, so the loop ends as soon as the
      // mentor's text is gone.
      await play(name);
      await page.waitForTimeout(500);
    }
    await page.getByRole('button', { name: 'CONTINUE', exact: true }).waitFor();
    await page.waitForTimeout(PRESS_PAUSE);
    await expectRanks();
    // On a screen of this size, hands that lie face up have a row for each suit.
    if (trick === 0) await expectRanksAt(390, 844);
    await tap('CONTINUE');
  }
  await mentor().filter({ hasText: 'Well played' }).waitFor();
  await expectRanksAt(640, 360);
  await expectRanksAt(1280, 800);
  await tap('Finish');
  await page.getByRole('button', { name: 'Start game' }).waitFor();
  expect(stage.errors).toEqual([]);
});
