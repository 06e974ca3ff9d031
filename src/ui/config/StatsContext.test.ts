import { observable, runInAction, when } from 'mobx';
import { expect, test } from 'vitest';
import { GameState } from '../../modules/game/GameState';
import { GameStats } from '../../modules/persistence/data/GameStats';
import { StorageProxy } from '../../modules/persistence/StorageProxy';
import type { ScreenID } from '../navigation/ScreenID';
import type { AlertConfig } from '../overlay/AlertConfig';
import { StatsContext } from './StatsContext';

const store = (ids: readonly string[]) => {
  const texts = new Map(
    ids.map((id) => [
      `dravik:gamestats_${id}`,
      GameStats.write({ id, convention: {}, isComplete: true, ratingBySide: new Map(), rounds: [] }),
    ]),
  );
  const getKeys = async () => [...texts.keys()].sort();
  return {
    get: async (key: string) => texts.get(key) ?? null,
    set: async (key: string, text: string | null) => void (text ? texts.set(key, text) : texts.delete(key)),
    replace: async () => {},
    getKeys,
    getAll: async () => (await getKeys()).map((key) => texts.get(key)!),
  };
};

function open(ids: readonly string[]) {
  const shown = observable<{ screens: ScreenID[] }>({ screens: ['HOME'] });
  const alerts: AlertConfig[] = [];
  const context = new StatsContext({
    get currentScreen() {
      return shown.screens.at(-1)!;
    },
    currentTab: 'SINGLE',
    isScreenInStack: (name) => shown.screens.includes(name),
    registerComponent: () => {},
    navigateTo: async (name) => runInAction(() => void shown.screens.push(name)),
    popScreen: async () => {},
    alert: (config) => alerts.push(config),
    showOverlay: () => {},
    dismissOverlay: () => {},
    storage: new StorageProxy({
      store: store(ids),
      holder: { claimed: Promise.resolve(), isElsewhere: false },
    }),
    game: new GameState({
      id: '20',
      convention: GameState.dummyGame.convention,
      round: GameState.dummyGame.round,
      table: { isBot: {}, misereDefenderControlByUser: [] },
    }),
    isGameComplete: false,
    resultsByRound: new Map(),
    settings: { leftStyle: 'EASY', crossStyle: 'HARD', rightStyle: 'NORMAL' },
  });
  const model = context.statsDisplayModel;
  return { context, model, alerts, ids: () => model.allStats.map(({ id }) => id) };
}

test('the games are read when the statistics open, oldest first', async () => {
  const { context, model, ids } = open(['100', '20', '3']);
  await when(() => context.isShowStats);
  expect(context.sectionsModel.sections.map(({ id }) => id)).toEqual(['LOADING']);
  context.openStats();
  await when(() => !model.isLoading);
  expect(ids()).toEqual(['3', '20', '100']);
  expect(context.sectionsModel.sections.map(({ id }) => id)).toEqual([
    'GAMES',
    'WHISTS',
    'SUCCESS',
    'DEALS',
    'RATING',
  ]);
});

test('statistics that cannot be read are reported as an error, not as empty', async () => {
  const { context, model } = open(['100']);
  context.dependencies.storage.multiGet = () => Promise.reject(new Error('closed'));
  context.openStats();
  await when(() => !model.isLoading);
  expect(context.sectionsModel.sections.map(({ id }) => id)).toEqual(['FAILED']);
});

test('clearing the statistics keeps those of the game in progress', async () => {
  const { context, alerts, ids } = open(['100', '20', '120']);
  context.requestClear();
  alerts[0]!.okButton!.callback!();
  await expect.poll(ids).toEqual(['20']);
});

test('the statistics show only the current game if opened from its table', async () => {
  const { context, model } = open(['100']);
  await context.dependencies.navigateTo('GAME');
  context.openStats();
  expect([model.isCurrentGame, model.allStats.length]).toEqual([true, 1]);
  expect(context.sectionsModel.sections).toHaveLength(4);
});
