import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { dealAtRandom } from '../../../tests/support/dealAtRandom';
import { Convention } from '../../core/model/Convention';
import type { BySide } from '../../modules/game/BySide';
import type { Settings } from '../../modules/settings/Settings';
import type { ScreenID } from '../navigation/ScreenID';
import { GameRounds } from './GameRounds';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

interface Given {
  isGameComplete?: boolean;
  screen?: ScreenID;
  onDealComplete?: Settings['onDealComplete'];
  scores?: BySide<number>;
  leftStyle?: Settings['leftStyle'];
}

/** Finishes a deal, by default the last one of a game, and lists what the user gets to see. */
async function finish({
  isGameComplete = true,
  screen = 'GAME',
  scores = {},
  ...settings
}: Given): Promise<string[]> {
  const calls: string[] = [];
  const call = (name: string) => () => void calls.push(name);
  const rounds = new GameRounds({
    currentScreen: screen,
    runner: { round: dealAtRandom(Convention.createDefault('Sochi'), () => 0.5) },
    roundContext: {
      dialog: { hideAllDialogs: () => {}, showRoundComplete: call('result') },
      showRoundLog: call('log'),
    },
    pool: { isGameComplete, sumScoresBySide: scores },
    openPool: call('score sheet'),
    settings: { leftStyle: 'NORMAL', rightStyle: 'NORMAL', crossStyle: 'NORMAL', ...settings },
    storageBotExplainApi: { get: async () => false, set: async () => {} },
    showToast: call('advice'),
    logAnalytics: () => {},
  } as unknown as GameRounds['dependencies']);
  await rounds.onRoundComplete(true);
  await vi.advanceTimersByTimeAsync(1000);
  return calls;
}

test.each<[string, Given, string[]]>([
  ['the log, if the user wants it', { onDealComplete: 'OPEN_LOG' }, ['log']],
  ['the score sheet, if the user wants it', { onDealComplete: 'SHOW_POOL' }, ['score sheet']],
  ['no score sheet while another screen is open', { onDealComplete: 'SHOW_POOL', screen: 'SETTINGS' }, []],
  ['advice for a losing user', { scores: { South: -9, West: 4, East: 5 } }, ['advice']],
  ['no advice before the last deal', { isGameComplete: false, scores: { South: -9 } }, []],
  ['no advice for a winning user', { scores: { South: 9, West: -4, East: -5 } }, []],
  ['no advice if a bot is already easy', { scores: { South: -9 }, leftStyle: 'EASY' }, []],
])('the end of a deal shows its result and %s', async (_, given, expected) => {
  expect(await finish(given)).toEqual(['result', ...expected]);
});
