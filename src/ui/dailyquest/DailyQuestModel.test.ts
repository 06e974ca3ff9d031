import { when } from 'mobx';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { misereOf, questOf } from '../../../tests/support/quests';
import type { QuestActiveData } from '../../common/data/QuestData';
import { AppError } from '../../core/utils/AppError';
import * as StateUtils from '../../core/utils/StateUtils';
import type { StorageApi } from '../../modules/persistence/StorageApi';
import { StorageKey, type StoredKey } from '../../modules/persistence/StorageKey';
import { DailyQuestModel } from './DailyQuestModel';

const HOUR = 3_600_000;
const store = new Map<string, unknown>();
const server = { create: vi.fn(), recover: vi.fn() };

const api = <T>(key: StoredKey): StorageApi<T> => ({
  get: async () => {
    if (!store.has(key)) throw new AppError(500, 'nothing there');
    return store.get(key) as T;
  },
  set: async (value) => void (value === null ? store.delete(key) : store.set(key, value)),
});

async function open(): Promise<DailyQuestModel> {
  const model = new DailyQuestModel({
    createNewQuest: server.create,
    recoverCurrentQuestData: server.recover,
    storage: { api },
  });
  await when(() => model.dailyQuestStatus.type !== 'Loading');
  return model;
}

beforeEach(() => {
  vi.useFakeTimers({ toFake: ['Date'] });
  store.clear();
});
afterEach(() => vi.useRealTimers());

test('a quest runs from its fetch to the next one', async () => {
  const model = await open();
  expect(model.dailyQuestStatus).toEqual({ type: 'FirstTime' });
  server.create.mockResolvedValueOnce(questOf());
  await model.fetchNewQuest();
  expect(model.dailyQuestStatus).toEqual({ type: 'HaveCurrent', time: 3600 });

  await model.onQuestUpdate({ ...questOf([1, 0, 2]), task: { ...questOf().task, goal: 9 } });
  expect(model.dailyQuestStatus).toEqual({ type: 'RequiresConfirm', reason: 2 });
  expect(model.currentTaskGoal).toBe(3);
  await model.confirmQuest();
  expect(model.dailyQuestStatus).toEqual({ type: 'NextNotAvailable', time: 3600 });
  vi.setSystemTime(Date.now() + HOUR);
  expect((await open()).dailyQuestStatus).toEqual({ type: 'NextAvailable' });
});

test.each<[string, readonly number[], Partial<QuestActiveData['quest']>, number]>([
  ['ran out while the app was closed', [], { expires: 0 }, 0],
  ['was finished with its last attempt', [1, 1, 1], { finished: 5 }, 1],
])('a quest that %s shows its result', async (_, attempts, quest, reason) => {
  store
    .set(StorageKey.KEY_DAILY_QUEST_ACTIVE_DATA, questOf(attempts, quest))
    .set(StorageKey.KEY_DAILY_QUEST_AVAILABLE, 0);
  expect((await open()).dailyQuestStatus).toEqual({ type: 'RequiresConfirm', reason });
});

test('a server without quests is left alone for a day', async () => {
  const model = await open();
  server.create.mockRejectedValueOnce(new AppError(404, 'no quest'));
  await expect(model.fetchNewQuest()).rejects.toMatchObject({ code: 404 });
  expect(model.dailyQuestStatus).toEqual({ type: 'FetchNotAvailable', time: 86_400 });
  vi.setSystemTime(Date.now() + 24 * HOUR);
  expect((await open()).dailyQuestStatus).toEqual({ type: 'FirstTime' });
});

test('the result of a quest that only the server knows is still to be shown', async () => {
  store
    .set(StorageKey.KEY_DAILY_QUEST_ACTIVE_DATA, questOf([3], { id: 6, expires: 0 }))
    .set(StorageKey.KEY_DAILY_QUEST_CONFIRMED, true);
  const model = await open();
  server.create.mockRejectedValueOnce(new AppError(406, 'in progress'));
  server.recover.mockResolvedValueOnce(questOf([0, 0, 0]));
  await expect(model.fetchNewQuest()).rejects.toMatchObject({ code: 406 });
  expect(server.recover).toHaveBeenCalledWith(true);
  expect(model.dailyQuestStatus.type).toBe('RequiresConfirm');
});

test('the deal on the table is kept until the verdict is there', async () => {
  store.set(StorageKey.KEY_DAILY_QUEST_ACTIVE_DATA, questOf());
  const model = await open();
  const begun = StateUtils.serialize(misereOf('♠9'));
  model.saveAttempt(begun);
  expect((await model.readAttempt()).round).toEqual(begun);
  await model.onQuestUpdate(questOf([1]));
  expect((await model.readAttempt()).round).toBeUndefined();
});
