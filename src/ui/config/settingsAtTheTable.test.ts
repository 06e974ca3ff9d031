// @vitest-environment happy-dom
import 'fake-indexeddb/auto';
import { when } from 'mobx';
import { beforeAll, expect, test } from 'vitest';
import { playAtRandom } from '../../../tests/support/randomDeal';
import { Bid } from '../../core/model/Bid';
import { RoundPhase } from '../../core/model/RoundPhase';
import { MT } from '../../core/utils/MersenneTwister';
import { SettingsData } from '../../modules/persistence/data/SettingsData';
import { StorageKey } from '../../modules/persistence/StorageKey';
import type { Settings } from '../../modules/settings/Settings';
import { setRandomSource } from '../../platform/random';
import type { GameContext } from './GameContext';
import { MainContext } from './MainContext';

let main: MainContext;
let game: GameContext;

beforeAll(async () => {
  main = new MainContext();
  game = (await main.features.get()).gameContext;
  await when(() => main.settingsContext.model.isSettingsLoaded);
});

/**
 * Continues the deal at random, and yields each state. Everybody passes, except that the player on the left
 * bids a misère if `leftBid` is set.
 */
function* playOn(leftBid = false) {
  const { runner } = game;
  const habits = { bid: 0, misere: 0, offer: 0 };
  for (const round of playAtRandom(runner.round, habits, () => 0.3)) {
    const isLeft = runner.playerToSide(round.current) === 'West';
    const isFirst = !round.trade.some((bid) => bid.is_misere);
    habits.bid = habits.misere = leftBid && isLeft && isFirst ? 1 : 0;
    yield { round, side: runner.playerToSide(round.current)! };
  }
}

const levels = () => {
  const levels: Record<string, string> = {};
  for (const { side } of playOn()) levels[side] = game.roundContext.botInput.botLevel;
  return levels;
};

/** Tells for each hand of a misère whether the user or a bot plays it. */
const defence = () => {
  const players: Record<string, string> = {};
  for (const { round, side } of playOn(true)) {
    if (round.phase === RoundPhase.MISERE) players[side] = game.runner.isBotInControl ? 'bot' : 'user';
  }
  return players;
};

/**
 * Returns `MOVE` if the user has to play their only legal card themselves, and `NONE` if it is played for
 * them.
 */
const onlyCard = async () => {
  const { userInput } = game.roundContext;
  for (const { round, side } of playOn()) {
    if (side !== 'South' || round.phase !== RoundPhase.PASSOUT || round.availableMoves.length !== 1) continue;
    void userInput.provider.provideMove();
    const { type } = userInput.enabledFor;
    userInput.clear();
    return type;
  }
  return undefined;
};

/** Whether the user is asked to confirm a contract that is far too high for their hand. */
const boldBid = async () => {
  const { overlayContext } = main;
  const bid = new Bid({ bc: 10, bs: 4, owner: game.runner.round.current });
  const answer = game.roundContext.validateModel.validateUserBid(bid);
  await Promise.race([answer, when(() => overlayContext.isOpen)]);
  const { isOpen } = overlayContext;
  overlayContext.dismissAll();
  return isOpen;
};

const table = () => game.roundContext.rootModel.input;

test.each<[Partial<Settings>, () => unknown, unknown]>([
  [{ leftStyle: 'EASY', rightStyle: 'HARD' }, levels, { South: 'NORMAL', West: 'EASY', East: 'HARD' }],
  [
    { leftStyle: 'NORMAL', crossStyle: 'CHEATER', numPlayers: 2 },
    levels,
    { South: 'NORMAL', North: 'CHEATER', West: 'NORMAL' },
  ],
  [{ misereCather: 'ONLY_BOT' }, defence, { West: 'bot', South: 'bot', East: 'bot' }],
  [{ misereCather: 'ONLY_PLAYER' }, defence, { West: 'bot', South: 'user', East: 'user' }],
  [{ misereCather: 'TOGETHER' }, defence, { West: 'bot', South: 'user', East: 'bot' }],
  [{ quickAnimations: true }, () => table().animTime, 70],
  [{ quickAnimations: false }, () => table().animTime, 250],
  [{ autoMove: true }, onlyCard, 'NONE'],
  [{ autoMove: false }, onlyCard, 'MOVE'],
  [{ contractConfirm: true }, boldBid, true],
  [{ contractConfirm: false }, boldBid, false],
  [{ hapticsResponse: false }, () => table().isHapticsEnabled, false],
  [{ cardSorting: 'DESCENDING' }, () => table().cardSorting, 'DESCENDING'],
  [{ contractPanelStyle: 'PANEL' }, () => game.roundContext.dialog.dependencies.isTradePanelCircle, false],
  [{ contractPanelStyle: 'BUBBLE' }, () => game.roundContext.dialog.dependencies.isTradePanelCircle, true],
  [{ showHint: false }, () => game.roundContext.headerControlModel.rightButtons.length, 1],
  [{ showHint: true }, () => game.roundContext.headerControlModel.rightButtons.length, 2],
  [{ leftName: 'Anna' }, () => game.roundContext.playerToName(game.runner.sideToPlayer('West')), 'Anna'],
])('%j', async (settings, look, expected) => {
  main.settingsContext.settings.update({ numPlayers: 3, ...settings });
  // Always deals the same cards. With other cards, the contract of ten tricks might not be too high for the
  // user.
  setRandomSource(new MT(1).randomFloat);
  game.runner.newGame();
  expect(await look()).toEqual(expected);
});

test('a changed setting is saved even if the app is closed at once', async () => {
  main.settingsContext.settings.update({ username: 'Vera' });
  dispatchEvent(new Event('pagehide'));
  const stored = main.storage.api(StorageKey.KEY_SETTINGS, SettingsData);
  await expect.poll(async () => (await stored.get()).username).toBe('Vera');
});

test('changing a setting before the stored game has loaded still asks whether to end that game', async () => {
  game.runner.newGame();
  await expect.poll(() => game.keeper.findStoredGame()).toBe('PLAYABLE');
  const { settingsContext, features, overlayContext } = new MainContext();
  const { requestSettingsConfirm, settings } = settingsContext;
  void requestSettingsConfirm(settings.items.pool);
  await features.get();
  await expect.poll(() => overlayContext.isOpen).toBe(true);
});
