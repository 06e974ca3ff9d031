import { writeFileSync } from 'node:fs';
import type { Page } from 'playwright-core';
import type { RoundBench } from '../../tests/support/RoundBench';
import { type Stage, startStage } from '../../tests/support/stage';
import { type Frame, photograph } from './photograph';

declare const bench: RoundBench;

/** A phone of a common size. */
const PHONE = { viewport: { width: 400, height: 840 }, deviceScaleFactor: 2, hasTouch: true, isMobile: true };

/** A phone that is just high enough for the score sheet. */
const SHEET = { ...PHONE, viewport: { width: 400, height: 460 } };

/** The number of a deal in which the user has a good hand for bidding: ♠J10 ♣AKQ87 ♦8 ♥AK. */
const DEAL = 162;
/** The cards that the user drops in the deal that the screenshots show. */
const DROP = [3, 4];

/** Takes screenshots of the app for the articles of the rules library, in both languages. */
export async function takePictures(folder: string): Promise<void> {
  const stage = await startStage('dev');
  let weight = 0;
  for (const language of ['en', 'ru']) {
    const take = async (page: Page, name: string, frame: Frame) => {
      const picture = await photograph(page, frame);
      weight += picture.length;
      writeFileSync(`${folder}/tutorial_${language}_${name}.webp`, picture);
    };
    await takeTable(stage, language, take);
    for (const game of ['pool', 'pool_3', 'pool_4', 'pool_2']) {
      const page = await stage.open(`/dev/?page=example&game=${game}&language=${language}`, SHEET);
      await page.getByText('10').first().waitFor();
      await take(page, game, { x: 0, y: 0, ...SHEET.viewport });
      await page.context().close();
    }
  }
  await stage.close();
  console.log(`articles: ${Math.round(weight / 1000)} kB`);
}

type Take = (page: Page, name: string, frame: Frame) => Promise<void>;

/** Plays a deal from the bidding to the first trick and takes screenshots on the way. */
async function takeTable(stage: Stage, language: string, take: Take): Promise<void> {
  const address = `/dev/?page=round&controls=false&script=user%20declares,%20open&isQuick=true&confirmDelay=TAP&seed=${DEAL}`;
  const page = await stage.open(`${address}&language=${language}`, PHONE);
  /** Waits until the app asks the user for `action`, and confirms everything that comes before. */
  const waitFor = async (action: string) => {
    for (;;) {
      const question = await page.evaluate(() => bench.context.userInput.enabledFor.type);
      if (question === action) return;
      if (question === 'CONFIRM') {
        await page.evaluate(() => bench.context.userInput.provider.triggerConfirm());
      }
      await page.waitForTimeout(100);
    }
  };
  await page.addStyleTag({ content: '[data-testid=stage] { display: none }' });
  await waitFor('BID');
  await page.waitForTimeout(1500);
  await take(page, 'trade', { x: 0, y: 500, width: 400, height: 340 });

  await page.evaluate(() => {
    const { userInput, dialog } = bench.context;
    userInput.provider.triggerBid(dialog.tradePanelModel.idToBid('6_1'));
  });
  await waitFor('DROP');
  await page.evaluate((drop) => bench.context.userInput.provider.triggerDrop(drop), DROP);
  await waitFor('BID_FINAL');
  await page.evaluate(() => {
    const { userInput, dialog } = bench.context;
    userInput.provider.triggerBidFinal(dialog.tradePanelModel.idToBid('7_1'));
  });
  await waitFor('MOVE');
  await page.evaluate(() => {
    const { provider } = bench.context.userInput;
    provider.triggerMove({ card: 17, owner: 0 });
  });
  await waitFor('CONFIRM');
  await page.waitForTimeout(1500);
  // Holding a finger on the table spreads the cards of the trick.
  await page.mouse.move(200, 400);
  await page.mouse.down();
  await page.waitForTimeout(1000);
  await take(page, 'expanded', { x: 0, y: 110, width: 400, height: 590 });
  await page.mouse.up();
  await waitFor('MOVE');
  await page.waitForTimeout(1500);
  await take(page, 'header', { x: 0, y: 0, width: 400, height: 110 });
  await page.context().close();
}
