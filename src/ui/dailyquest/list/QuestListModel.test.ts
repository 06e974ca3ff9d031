import { observable, runInAction } from 'mobx';
import { beforeEach, expect, test, vi } from 'vitest';
import { QuestDesk } from '../../../../tests/support/QuestDesk';
import { AppError } from '../../../core/utils/AppError';
import { delay } from '../../../core/utils/PromiseUtils';
import type { StorageApi } from '../../../modules/persistence/StorageApi';
import * as appState from '../../../platform/appState';
import type { TabID } from '../../navigation/TabID';
import type { QuestListItemModel } from './QuestListItemModel';
import { QuestListModel } from './QuestListModel';

const store = new Map<string, unknown>();
const api = <T>(key: string): StorageApi<T> => ({
  get: async () => {
    if (!store.has(key)) throw new AppError(500, 'Unexpected Error');
    return store.get(key) as T;
  },
  set: async (value) => void (value === null ? store.delete(key) : store.set(key, value)),
});
const START = {
  isTokenSet: true as boolean | undefined,
  canLoadRequests: true,
  currentTab: 'DAILYQUEST' as TabID,
};
const user = observable(START);
const setTab = (currentTab: TabID) => runInAction(() => Object.assign(user, { currentTab }));
let returnToApp: () => void;
const signInAnew = vi.fn(async () => {});
const onListed = vi.fn(async () => {});

async function open(desk: QuestDesk): Promise<QuestListModel> {
  const { daily } = desk;
  const model = new QuestListModel({
    api: { daily },
    storage: { api },
    ...{ signInAnew, model: { onListed, toDevice: (moment) => moment + 1 } },
    get isTokenSet() {
      return user.isTokenSet;
    },
    get canLoadRequests() {
      return user.canLoadRequests;
    },
    get currentTab() {
      return user.currentTab;
    },
  });
  await delay(20);
  return model;
}

const ids = ({ questList }: QuestListModel) => questList.map(({ data }) => data.id);

beforeEach(() => {
  vi.spyOn(appState, 'onAppState').mockImplementation((listener) => {
    returnToApp = () => listener('active');
    return () => {};
  });
  store.clear();
  runInAction(() => Object.assign(user, START));
});

test('finished quests are sorted as the user chooses', async () => {
  const desk = new QuestDesk(5);
  await desk.daily.createNewQuest();
  const model = await open(desk);
  expect(ids(model)).toEqual([5, 4, 3, 2, 1]);
  const [{ data, finishedAt }] = model.questList as [QuestListItemModel];
  expect(finishedAt).toBe(data.finished! + 1);
  model.setListSortMode('DIFFICULTY');
  expect(model.questList.map(({ data }) => data.difficulty)).toEqual([0, 1.5, 2.25, 2.25, 3]);
  model.setListSortMode('STARS');
  const stars = model.questList.map(({ selfStars }) => selfStars);
  expect(stars).toEqual(stars.toSorted((a, b) => b - a));
  model.setListSortMode('TASK');
  expect(ids(model)).toEqual([1, 2, 3, 4, 5]);
});

test('list and details are available offline once the stored session has been read', async () => {
  await open(new QuestDesk(5));
  runInAction(() => Object.assign(user, { isTokenSet: undefined, canLoadRequests: false }));
  const offline = new QuestDesk();
  const model = await open(offline);
  expect(model.userQuests).toBeUndefined();
  runInAction(() => {
    user.isTokenSet = true;
  });
  await delay(20);
  expect(ids(model)).toHaveLength(5);
  expect((await model.getDetails(3)).quest.id).toBe(3);
});

test('the details of a quest that was in progress at first include its result later', async () => {
  const desk = new QuestDesk(8);
  await desk.daily.createNewQuest();
  const model = await open(desk);
  await desk.daily.checkQuestSolution({ quest_id: 9, turns: [] });
  await desk.daily.stopQuest({ quest_id: 9 });
  await model.refresh();
  expect((await model.getDetails(9)).attempts).toEqual([0]);
});

test.each([
  ['from another tab', () => setTab('SINGLE'), () => setTab('DAILYQUEST')],
  ['back to the app', () => {}, () => returnToApp()],
])('the list is loaded again when the user comes %s', async (_, leave, come) => {
  const desk = new QuestDesk(5);
  const model = await open(desk);
  desk.quests = new QuestDesk(6).quests;
  for (const step of [leave, come]) {
    step();
    await delay(20);
  }
  expect(ids(model)).toHaveLength(6);
  expect(onListed).toHaveBeenLastCalledWith(expect.objectContaining({ length: 6 }));
});

test('if the session has ended, the user is asked to sign in and sees the stored list meanwhile', async () => {
  await open(new QuestDesk(5));
  const desk = new QuestDesk(5);
  desk.failures.push(new AppError(401, 'Unauthorized'));
  expect(ids(await open(desk))).toHaveLength(5);
  expect(signInAnew).toHaveBeenCalledTimes(1);
});

test('without a connection or a stored list there is an error', async () => {
  runInAction(() => {
    user.canLoadRequests = false;
  });
  expect((await open(new QuestDesk(5))).error?.code).toBe(502);
});

test('signing out deletes the stored quests', async () => {
  const model = await open(new QuestDesk(5));
  expect(store.size).toBe(2);
  runInAction(() => {
    user.isTokenSet = false;
  });
  await delay(20);
  expect(ids(model)).toEqual([]);
  expect(store.size).toBe(0);
});
