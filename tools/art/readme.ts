import { writeFileSync } from 'node:fs';
import { startStage } from '../../tests/support/stage';
import { TablePlayer } from '../../tests/support/TablePlayer';
import { photograph } from './photograph';

const PHONE = { viewport: { width: 360, height: 640 }, deviceScaleFactor: 2, hasTouch: true, isMobile: true };

/** The development pages that show what the README speaks of, by the names of the pictures. */
const scenes = {
  table: 'round&controls=false&script=West%20declares&isQuick=true&confirmDelay=IMMEDIATE&seed=11',
  sheet: 'example&game=pool_3',
  lobby: 'lobby&user=pro&league=2',
  quest: 'quest',
};

/** The buttons that lead to what is to be seen. */
const steps: Readonly<Record<string, readonly string[]>> = {
  lobby: ['CONTINUE'],
  quest: ['OK', 'BEGIN FIRST TASK', 'OK'],
};

/** Photographs the app for the README. */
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
    // The lobby from its second table on.
    await page.mouse.move(180, 500);
    await page.mouse.wheel(0, 364);
    await page.waitForTimeout(1500);
    writeFileSync(`${folder}/${name}.webp`, await photograph(page));
    await page.context().close();
  }
  await stage.close();
}

/** Into the middle of the deal, where it is the user's turn. */
async function playInto(player: TablePlayer): Promise<void> {
  while ((await player.hand()).length !== 7) await player.act();
}
