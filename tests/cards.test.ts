import type { BrowserContextOptions, Page } from 'playwright-core';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { findCoveredCards, RANK } from './support/coveredCards';
import type { RoundBench, RoundOptions } from './support/RoundBench';
import { devices, type Stage, startStage } from './support/stage';

declare const bench: RoundBench;

let stage: Stage;

beforeAll(async () => {
  stage = await startStage('dev');
});
afterAll(() => stage.close());

const sideways = { ...devices.smallPhone, viewport: { width: 640, height: 360 } };

const DEALS = [
  { script: 'user declares' },
  { script: 'user whists, open' },
  { script: 'West misere' },
  { script: 'pass' },
  { script: 'user declares, open', players: 2 },
] as const;

/** Opens a table whose clock the test can move ahead, so that it needn't wait. */
async function openTable(device: BrowserContextOptions): Promise<Page> {
  const page = await stage.open(
    '/dev/?page=round&language=en&controls=false&level=EASY&confirmDelay=TAP&isQuick=true',
    {
      ...device,
      reducedMotion: 'reduce',
    },
  );
  await page.clock.install();
  await page.reload();
  return page;
}

const start = (page: Page, options: Partial<RoundOptions>) =>
  page.evaluate((options) => {
    bench.context.stop();
    void bench.start(options);
  }, options);

/** Lets the clock run until no card moves and the user is asked something, or the deal is over. */
async function runToQuestion(page: Page) {
  for (let wasResting = false; ; ) {
    await page.clock.runFor(400);
    const moment = await page.evaluate(() => {
      const { rootModel, userInput, dialog, roundHelper } = bench.context;
      const seats = Object.values(rootModel.layoutGroups);
      const isStill =
        !rootModel.isActualize && seats.every((seat) => !seat.isInTween && !seat.isLayoutChange);
      const isOver = dialog.hasDialog('ROUND_COMPLETE');
      const question = userInput.enabledFor.type;
      return {
        isOver,
        question,
        isResting: isStill && (isOver || question !== 'NONE'),
        stage: `${roundHelper.turn + 1}.${roundHelper.table_cards.length} ${question}`,
      };
    });
    // Just after an answer, the next animation may not have begun yet. So the cards have to be at rest in two
    // checks in a row.
    if (moment.isResting && wasResting) return moment;
    wasResting = moment.isResting;
  }
}

const answer = (page: Page) => page.evaluate(() => bench.answer());
const covered = (page: Page) => page.evaluate(findCoveredCards, RANK);

test.each([
  ['a small phone', devices.smallPhone, 'DEFAULT'],
  ['a small phone with LARGE cards', devices.smallPhone, 'LARGE'],
  ['a phone', devices.phone, 'DEFAULT'],
  ['a phone held sideways', devices.phoneSideways, 'DEFAULT'],
  ['a tablet', devices.tablet, 'DEFAULT'],
] as const)(
  'on %s, the rank of every card that lies face up is visible throughout a deal',
  async (_, device, cardScale) => {
    const page = await openTable(device);
    for (const { script, ...players } of DEALS) {
      await start(page, { script, players: 3, ...players, seed: 2, cardScale });
      const hidden: Record<string, readonly string[]> = {};
      let moments = 0;
      for (let isOver = false; !isOver; moments++) {
        const moment = await runToQuestion(page);
        const cards = await covered(page);
        if (cards.length > 0) hidden[`${script}, ${moment.stage}`] = cards;
        isOver = moment.isOver;
        await answer(page);
      }
      expect(hidden).toEqual({});
      expect(moments).toBeGreaterThan(15);
    }
    await page.context().close();
  },
);

test.each(['DEFAULT', 'MEDIUM', 'LARGE'] as const)(
  'on a phone held sideways, offers cover no rank of %s cards',
  async (cardScale) => {
    const page = await openTable(sideways);
    const playTo = async (script: RoundOptions['script'], players = 3) => {
      await start(page, { script, players, seed: 2, cardScale });
      for (;;) {
        const { question, stage } = await runToQuestion(page);
        if (question === 'MOVE' && stage.startsWith('2.')) return;
        await answer(page);
      }
    };

    for (const players of [2, 3]) {
      await playTo('user declares, open', players);
      await page.evaluate(() => {
        const { offerProvider, userInput } = bench.context;
        userInput.makeOffer(offerProvider.customList);
      });
      await page.clock.runFor(1000);
      expect(await covered(page)).toEqual([]);
    }

    await playTo('user whists, open');
    await page.evaluate(() => bench.offer());
    await runToQuestion(page);
    expect(await page.getByRole('button', { name: 'DECLINE' }).isVisible()).toBe(true);
    expect(await covered(page)).toEqual([]);
    await page.context().close();
  },
);
