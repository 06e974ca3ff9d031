import { when } from 'mobx';
import { beforeEach, expect, test, vi } from 'vitest';
import { AppError } from '../../core/utils/AppError';
import { noop } from '../../core/utils/CallbackUtils';
import * as appState from '../../platform/appState';
import { LanguageTranslations } from '../locale/LanguageTranslations';
import type { SettingsData } from '../persistence/data/SettingsData';
import { StoreError } from '../persistence/StoreError';
import { SettingsModel } from './SettingsModel';

const written: SettingsData[] = [];
let answers: (() => SettingsData)[];
let leaveApp: () => void;
const fail = (error: Error) => () => {
  throw error;
};

const start = () =>
  new SettingsModel({
    storage: {
      get: async () => (answers.length > 1 ? answers.shift()! : answers[0])(),
      set: async (value) => void written.push(value!),
    },
    layout: 'SINGLE_SCREEN',
    navigateToDeep: () => {},
    navigateToAbout: () => {},
    isScreenInStack: () => false,
  });

beforeEach(() => {
  vi.useFakeTimers();
  written.length = 0;
  vi.spyOn(appState, 'onAppState').mockImplementation((listener) => {
    leaveApp = () => listener('background');
    return noop;
  });
});

test('stored settings apply, missing ones get their defaults, and a change stores them all', async () => {
  answers = [() => ({ name: 'Rostov', pool: 25, obliqueDeal: true })];
  const model = start();
  await when(() => model.isSettingsLoaded);
  expect(model.provider.convention).toMatchObject({ name: 'Rostov', pool: 25, pass_show_talon: true });
  await vi.advanceTimersByTimeAsync(0);
  expect(written).toEqual([]);
  model.provider.update({ pool: 30 });
  await vi.advanceTimersByTimeAsync(0);
  expect(written).toMatchObject([{ name: 'Rostov', pool: 30, suitOrder: 'ORDER_0213' }]);
  expect(Object.keys(written[0])).toHaveLength(50);
});

test('a stored name is kept, and default names follow the language set while the settings were loading', async () => {
  answers = [() => ({ username: 'Анна' })];
  const model = start();
  LanguageTranslations.locale = 'ru';
  await when(() => model.isSettingsLoaded);
  expect([model.provider.username, model.provider.leftName]).toEqual(['Анна', 'Запад']);
});

test('if the stored settings are damaged, the defaults apply and can be stored', async () => {
  answers = [fail(new AppError(422, 'unreadable'))];
  const model = start();
  await when(() => model.isSettingsLoaded);
  leaveApp();
  expect(written).toMatchObject([{ name: 'Sochi' }]);
});

test('until the store answers, nothing is stored; then its settings are merged with newer changes', async () => {
  answers = [fail(new StoreError('busy'))];
  const model = start();
  await vi.advanceTimersByTimeAsync(1000);
  expect(model.isSettingsLoaded).toBe(false);
  model.provider.update({ pool: 30 });
  leaveApp();
  expect(written).toEqual([]);

  answers = [() => ({ pool: 25, cardDeck: 'DECK_MAYA' })];
  await vi.advanceTimersByTimeAsync(1000);
  leaveApp();
  expect(written).toMatchObject([{ pool: 30, cardDeck: 'DECK_MAYA' }]);
});

test('a store that keeps failing counts as empty', async () => {
  answers = [fail(new StoreError('denied'))];
  const model = start();
  await vi.advanceTimersByTimeAsync(3000);
  expect([model.isSettingsLoaded, model.provider.name]).toEqual([true, 'Sochi']);
});
