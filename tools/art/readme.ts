import { writeFileSync } from 'node:fs';
import { startStage } from '../../tests/support/stage';
import { TablePlayer } from '../../tests/support/TablePlayer';
import { photograph } from './photograph';

const PHONE = { viewport: { width: 360, height: 640 }, deviceScaleFactor: 2, hasTouch: true, isMobile: true };

/** For each picture, the page of `/dev/` that shows its content. */
const scenes = {
  table: 'round&controls=false&script=West%20declares&isQuick=true&confirmDelay=IMMEDIATE&seed=11',
  sheet: 'example&game=pool_3',
  lobby: 'lobby&user=pro&league=2',
  quest: 'quest',
};

/** Buttons to press before the picture is taken. */
const steps: Readonly<Record<string, readonly string[]>> = {
  lobby: ['CONTINUE'],
  quest: ['OK', 'BEGIN FIRST TASK', 'OK'],
};

/** Takes the screenshots for the README. */
export async function takePictures(folder: string): Promise<void> {
  const stage = await startStage('dev');
  for (const [name, address] of Object.entries(scenes)) {
    const page = await stage.open(`/dev/?page=${address}&language=en`, PHONE);
    await page.addStyleTag({ content: '[data-testid=stage] { display: none }' });
    await page.waitForTimeout(4000);
    for (const step of steps[name] ?? []) {
      await page.getByRole('button', { name: step, exact: true }).tap();
      await page.waitForTimeout(2000);
    }
    if (name === 'table') await playInto(new TablePlayer(page));
    // Scrolls the lobby to its second table.
    await page.mouse.move(180, 500);
    await page.mouse.wheel(0, 364);
    await page.waitForTimeout(1500);
    writeFileSync(`${folder}/${name}.webp`, await photograph(page));
    await page.context().close();
  }
  await stage.close();
}

/** Plays to the middle of the deal, until the user has seven cards left. */
async function playInto(player: TablePlayer): Promise<void> {
  while ((await player.hand()).length !== 7) await player.act();
}
