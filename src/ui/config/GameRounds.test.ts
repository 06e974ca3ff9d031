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

/** What the end of a deal brings about, of a game's last one where nothing else is said. */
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
  ['the log, where it is asked for', { onDealComplete: 'OPEN_LOG' }, ['log']],
  ['the score sheet, where it is asked for', { onDealComplete: 'SHOW_POOL' }, ['score sheet']],
  ['no score sheet over another screen', { onDealComplete: 'SHOW_POOL', screen: 'SETTINGS' }, []],
  ['advice for a user who loses', { scores: { South: -9, West: 4, East: 5 } }, ['advice']],
  ['none before the last deal', { isGameComplete: false, scores: { South: -9 } }, []],
  ['none for one who wins', { scores: { South: 9, West: -4, East: -5 } }, []],
  ['none where a bot is easy already', { scores: { South: -9 }, leftStyle: 'EASY' }, []],
])('the end of a deal brings its result and %s', async (_, given, expected) => {
  expect(await finish(given)).toEqual(['result', ...expected]);
});
