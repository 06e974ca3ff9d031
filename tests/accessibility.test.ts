/*
 * Opens screens of the app in a browser and lets axe-core look for serious accessibility problems.
 * Each row of the table gives a path, a text that shows that the screen is there, and the steps
 * that lead on to the state to be checked. The steps share one signature, taking the page, so that
 * rows can combine them freely, and they run one after the other. A separate test follows the
 * keyboard focus from page to page.
 */
import { readFileSync } from 'node:fs';
import { createRequire } from 'node:module';
import type axe from 'axe-core';
import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { onlineStage } from './support/onlineStage';
import { newName, signUp } from './support/people';
import type { RoundBench } from './support/RoundBench';
import { devices } from './support/stage';
import { TablePlayer } from './support/TablePlayer';

/**
 * These globals exist in the page and not in the test process, so only callbacks of `evaluate` may
 * use them. `axe` is there once findViolations has run the script.
 */
declare const window: { readonly axe: typeof axe };
declare const bench: RoundBench;

const online = onlineStage();
/**
 * The source of axe as text, read once and then run in each page that is checked.
 */
const script = readFileSync(createRequire(import.meta.url).resolve('axe-core/axe.min.js'), 'utf8');

/** Buttons for a user without a picture show initials, while their label has the whole name. That is fine. */
const ACCEPTED_VIOLATION = /^label-content-name-mismatch: <button aria-label="Anna/;

/** Finds serious accessibility problems of the current screen. */
async function findViolations(page: Page): Promise<readonly string[]> {
  // Must come before the use of `window.axe`. The 0 at the end becomes the result of the
  // evaluation, so that no value of the script itself has to be passed back from the page.
  await page.evaluate(`${script};0`);
  const violations = await page.evaluate(async () => {
    // This rule is left out, because browsers themselves make scrollable regions accessible by keyboard.
    const rules = { 'scrollable-region-focusable': { enabled: false } };
    // Leaves out a text that belongs to the development page and not to the app.
    return (await window.axe.run({ exclude: '[data-testid=stage]' }, { rules })).violations;
  });
  // Makes one line per affected element, not per rule: a rule broken by three elements gives three
  // lines. The accepted violation can therefore be dropped for a single element while others under
  // the same rule still count.
  return violations
    .filter(({ impact }) => impact === 'serious' || impact === 'critical')
    .flatMap(({ id, nodes }) => nodes.map(({ html, failureSummary }) => `${id}: ${html}\n${failureSummary}`))
    .filter((violation) => !ACCEPTED_VIOLATION.test(violation));
}

/**
 * Returns a step for the table. `first` is needed where several buttons match the name, because
 * Playwright refuses to tap an ambiguous locator.
 */
const press = (name: string | RegExp) => async (page: Page) => {
  await page.getByRole('button', { name }).first().tap();
};
const tab = (name: RegExp) => async (page: Page) => {
  await page.getByRole('tab', { name }).tap();
};
/**
 * Opens the log by a call inside the page instead of a tap, then waits until its table is there.
 */
const openRecord = async (page: Page) => {
  await page.evaluate(() => bench.context.showRoundLog());
  await page.getByRole('table').waitFor();
};
/**
 * The name has to begin with Anna, because the later step press(/^Anna/) and ACCEPTED_VIOLATION
 * look for that beginning.
 */
const signIn = async (page: Page) => {
  await press('Log in')(page);
  await signUp(page, newName('Anna'));
  await page.getByText('Games: 0').waitFor();
};
/**
 * Works on the server alone and ignores the page. Its row lists it before the tap on
 * 'Leaderboard', so the game is saved by the time the list is opened.
 */
const fillLeaderboard = async () => {
  const { server } = online;
  const token = await server.signUp(newName('Fred'));
  const { id: user } = (await server.post('user/getUser', {}, token)).json;
  server.data.players.saveGame({
    isComplete: true,
    conventionName: 'Sochi',
    conventionSpecials: 4,
    gameSpecials: 1,
    numPlayers: 3,
    rounds: [],
    seats: [{ side: 'South', user, deals: 1, played: 1, ratingDelta: 30 }],
  });
};
/**
 * Acts for the user until 'New deal' appears. When there was nothing to do, it waits 100 ms before
 * looking again.
 */
const playOut = async (page: Page) => {
  const player = new TablePlayer(page);
  while (!(await page.getByRole('button', { name: 'New deal' }).isVisible())) {
    if (!(await player.act())) await page.waitForTimeout(100);
  }
};
/** Starts a game with a second player, and lets both write a chat line. */
const chat = async (page: Page) => {
  // The second player can only join once the address contains the room, because the number of the
  // room is taken from there.
  await page.waitForURL(/room=./);
  const room = new URL(page.url()).searchParams.get('room');
  const other = await online.stage.open(`/dev/?page=match&name=${newName('Boris')}&room=${room}`);
  for (const each of [other, page]) {
    await press('START')(each);
    await each.getByRole('alertdialog').getByRole('button', { name: 'START' }).tap();
  }
  for (const each of [other, page]) {
    await each.getByRole('button', { name: 'Chat', exact: true }).tap();
    await each.getByRole('textbox').fill('good luck');
    await press('Send')(each);
  }
  // Each player wrote one line, so two visible lines mean that the other player's line has arrived
  // as well.
  await expect.poll(() => page.getByText('good luck').filter({ visible: true }).count()).toBe(2);
  await other.context().close();
};
/**
 * Already has a query, so rows append further parameters with `&`.
 */
const DEAL = '/dev/?page=round&language=en&controls=false&level=EASY&isQuick=true';

// The pattern /./ matches any text or label that isn't empty. Such rows merely wait until
// something is displayed.
test.each<[string, string, string | RegExp, ...((page: Page) => Promise<void>)[]]>([
  ['the home screen', '/', 'PRACTICE'],
  ['the offer of a tutorial', '/', /./, tab(/online/i)],
  ['the settings', '/dev/?page=settings', /./],
  ['the score sheet', '/dev/?page=pool', /./],
  ['the lobby', '/dev/?page=lobby&language=en', /./],
  ['an account', '/dev/?page=account', /./],
  ['the misère of the day', '/dev/?page=quest', /./],
  ['the shared controls', '/dev/?page=controls', /./],
  ['the bidding', `${DEAL}&script=user%20declares`, 'Bidding'],
  ['the log of a deal', `${DEAL}&script=user%20declares`, 'Bidding', openRecord],
  ['the end of a deal', `${DEAL}&script=West%20declares&confirmDelay=IMMEDIATE`, 'Bidding', playOut],
  ['a profile', '/dev/?page=account&language=en', 'Log in', signIn, press(/^Anna/)],
  ['the leaderboard', '/dev/?page=account&language=en', 'Log in', fillLeaderboard, press('Leaderboard')],
  ['the chat of a table', `/dev/?page=match&name=${newName('Clara')}`, /./, chat],
  ['the choice between whist and pass', `${DEAL}&script=West%20declares`, 'Bidding', press('Pass')],
])('%s: no serious accessibility problem', async (_, path, text, ...steps) => {
  const page = await online.stage.open(path, { ...devices.phone, reducedMotion: 'reduce' });
  await page.getByText(text).or(page.getByLabel(text)).first().waitFor();
  for (const step of steps) await step(page);
  // Gives the screen time to come to rest after the last step, so that axe doesn't judge a passing
  // state.
  await page.waitForTimeout(2000);
  expect(await findViolations(page)).toEqual([]);
  await page.context().close();
});

// When the focused element is removed, browsers fall back to the body. Each entry presses Enter on
// a control that leads to another page, waits for a button expected there, and then checks that
// the focus is on some element other than the body. The entries form one path, so their order
// matters: each starts where the one before ended.
test('when one page replaces another, the new one gets the keyboard focus', async () => {
  const page = await online.stage.open('/', { viewport: { width: 1280, height: 800 } });
  for (const [role, name, next] of [
    ['tab', /online/i, 'SKIP'],
    ['button', 'SKIP', 'Back'],
    ['button', 'Back', 'Library'],
    ['button', 'Library', /rules$/],
    ['button', /rules$/, 'Back'],
    ['button', 'Back', /rules$/],
  ] as const) {
    await page.getByRole(role, { name }).press('Enter');
    await page.getByRole('button', { name: next }).waitFor();
    await page.waitForTimeout(500);
    expect(await page.evaluate(() => document.activeElement!.tagName), `after "${name}"`).not.toBe('BODY');
  }
  await page.context().close();
});
