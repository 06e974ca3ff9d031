import { observable, runInAction } from 'mobx';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { MemoryStore } from '../../../tests/support/MemoryStore';
import { misereOf, questOf } from '../../../tests/support/quests';
import { settle } from '../../../tests/support/settle';
import { QuestActiveData } from '../../common/data/QuestData';
import { RoundRecord } from '../../common/data/RoundRecord';
import { AppError } from '../../core/utils/AppError';
import * as StateUtils from '../../core/utils/StateUtils';
import { StorageKey } from '../../modules/persistence/StorageKey';
import { ServerClock } from '../api/ServerClock';
import { UNNAMED } from '../client/account/SessionOwner';
import { DailyQuestModel } from './DailyQuestModel';

const HOUR = 3_600_000;
const ANNA = 7;
const BORIS = 8;

let store: MemoryStore;
const server = { create: vi.fn(), recover: vi.fn() };
const session = observable({ id: ANNA as number | null });

/** Starts the app again: creates a new model that reads what earlier ones have stored. */
async function open() {
  const storage = store.open();
  const clock = new ServerClock(storage);
  const model = new DailyQuestModel({
    createNewQuest: server.create,
    recoverCurrentQuestData: server.recover,
    storage,
    sessionOwner: session,
    serverClock: clock,
  });
  await model.whenRead();
  return Object.assign(model, { clock });
}

async function signIn(id: number | null): Promise<void> {
  runInAction(() => {
    session.id = id;
  });
  await settle();
}

async function begin(model: DailyQuestModel, quest: QuestActiveData): Promise<void> {
  server.create.mockResolvedValueOnce(quest);
  await model.fetchNewQuest();
}

const begun = StateUtils.serialize(misereOf('♠9'));

beforeEach(() => {
  vi.useFakeTimers({ toFake: ['Date', 'performance'] });
  store = new MemoryStore();
  runInAction(() => {
    session.id = ANNA;
  });
});
afterEach(() => vi.useRealTimers());

test('the status follows a quest from its start until the next one is due', async () => {
  const model = await open();
  expect(model.dailyQuestStatus).toEqual({ type: 'FirstTime' });
  await begin(model, questOf());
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
  ['expired while the app was closed', [], { expires: 0 }, 0],
  ['was finished with its last attempt', [1, 1, 1], { finished: 5 }, 1],
])('a quest that %s shows its result', async (_, attempts, quest, reason) => {
  await begin(await open(), questOf(attempts, quest));
  const model = await open();
  // The app only shows the result of an expired quest after the server's next answer.
  await model.onListed([]);
  expect(model.dailyQuestStatus).toEqual({ type: 'RequiresConfirm', reason });
});

test('if the server has no quest, the app waits a day before it asks again', async () => {
  const model = await open();
  server.create.mockRejectedValueOnce(new AppError(404, 'no quest'));
  await expect(model.fetchNewQuest()).rejects.toMatchObject({ code: 404 });
  expect(model.dailyQuestStatus).toEqual({ type: 'FetchNotAvailable', time: 86_400 });
  vi.setSystemTime(Date.now() + 24 * HOUR);
  expect((await open()).dailyQuestStatus).toEqual({ type: 'FirstTime' });
});

test('a quest loaded from the server shows its result, unless the user has already seen it', async () => {
  const model = await open();
  await begin(model, questOf([3], { id: 6, expires: 0 }));
  await model.confirmQuest();
  for (const [quest, status] of [
    [questOf([3], { id: 6, expires: 0 }), 'NextAvailable'],
    [questOf([0, 0, 0]), 'RequiresConfirm'],
  ] as const) {
    server.create.mockRejectedValueOnce(new AppError(406, 'in progress'));
    server.recover.mockResolvedValueOnce(quest);
    await expect(model.fetchNewQuest()).rejects.toMatchObject({ code: 406 });
    expect(server.recover).toHaveBeenLastCalledWith(true);
    expect(model.dailyQuestStatus.type).toBe(status);
  }
});

test('the deal of an attempt is kept until the server has judged it', async () => {
  const model = await open();
  await begin(model, questOf());
  model.saveAttempt(begun);
  // Judging the attempt has failed, so the app loads the quest again.
  server.recover.mockResolvedValueOnce(questOf());
  await model.recoverCurrentQuest();
  expect((await model.readAttempt()).round).toEqual(begun);
  await model.onQuestUpdate(questOf([1]));
  expect((await model.readAttempt()).round).toBeUndefined();
});

test('each user of the device has their own quest and unfinished deal', async () => {
  const model = await open();
  await begin(model, questOf([1], { id: 1 }));
  model.saveAttempt(begun);
  await signIn(null);
  expect(model.dailyQuestStatus).toEqual({ type: 'FirstTime' });

  await signIn(BORIS);
  expect(model.dailyQuestStatus).toEqual({ type: 'FirstTime' });
  await begin(model, questOf([3, 3, 3], { id: 2 }));
  await model.confirmQuest();
  expect(model.dailyQuestStatus.type).toBe('NextNotAvailable');

  await signIn(ANNA);
  expect([model.currentQuestId, model.dailyQuestStatus.type]).toEqual([1, 'HaveCurrent']);
  expect((await (await open()).readAttempt()).round).toEqual(begun);
});

/** Stores a quest as an older app did after showing its result. */
function leaveOldQuest(): QuestActiveData {
  const quest = questOf([3], { finished: 5 });
  store.texts.set(StorageKey.KEY_DAILY_QUEST_ACTIVE_DATA, QuestActiveData.write(quest));
  store.texts.set(StorageKey.KEY_DAILY_QUEST_ACTIVE_ROUND, RoundRecord.write(begun));
  store.write(StorageKey.KEY_DAILY_QUEST_AVAILABLE, quest.quest.expires);
  store.write(StorageKey.KEY_DAILY_QUEST_CONFIRMED, true);
  return quest;
}

test('data stored by an older app goes to the user who is signed in', async () => {
  leaveOldQuest();
  await signIn(UNNAMED);
  const model = await open();
  const known = [model.dailyQuestStatus, (await model.readAttempt()).round];
  expect(known).toEqual([{ type: 'NextNotAvailable', time: 3600 }, begun]);
  await signIn(ANNA);
  expect([model.dailyQuestStatus, (await model.readAttempt()).round]).toEqual(known);
  await signIn(BORIS);
  expect(model.dailyQuestStatus).toEqual({ type: 'FirstTime' });
});

test('if nobody is signed in, data of an older app only keeps a result from being shown twice', async () => {
  const quest = leaveOldQuest();
  await signIn(null);
  const model = await open();
  await signIn(ANNA);
  expect(model.dailyQuestStatus).toEqual({ type: 'FirstTime' });
  server.recover.mockResolvedValueOnce(quest);
  await model.recoverCurrentQuest();
  expect(model.dailyQuestStatus).toEqual({ type: 'NextNotAvailable', time: 3600 });
});

const { quest, task, difficulty } = questOf();
const listed = { ...quest, goal: task.goal, difficulty, stats: [] };

test('quests from another device count on this one as well', async () => {
  const model = await open();
  await model.onListed([]);
  expect(model.dailyQuestStatus).toEqual({ type: 'FirstTime' });
  await model.onListed([{ ...listed, attempts: [3], finished: 5, expires: Date.now() + HOUR }]);
  expect(model.dailyQuestStatus).toEqual({ type: 'NextNotAvailable', time: 3600 });
  await signIn(BORIS);
  server.recover.mockResolvedValueOnce(questOf([1]));
  await model.onListed([{ ...listed, attempts: [1] }]);
  expect([model.dailyQuestStatus.type, model.currentAttempts]).toEqual(['HaveCurrent', [1]]);
});

test("after finishing today's quest on another device, the user has to wait for the next one", async () => {
  const model = await open();
  await begin(model, questOf([3], { expires: 0 }));
  const today = { ...listed, id: 8, attempts: [3], finished: 5, expires: Date.now() + HOUR };
  await model.onListed([today]);
  expect(model.dailyQuestStatus.type).toBe('RequiresConfirm');
  await model.confirmQuest();
  expect(model.dailyQuestStatus.type).toBe('NextAvailable');
  await model.onListed([today]);
  expect(model.dailyQuestStatus).toEqual({ type: 'NextNotAvailable', time: 3600 });
});

test('attempts made on another device are taken over, and the deal in play is kept', async () => {
  const model = await open();
  await begin(model, questOf([1]));
  model.saveAttempt(begun);
  await model.onListed([{ ...listed, attempts: [] }]);
  expect(model.currentAttempts).toEqual([1]);
  await model.onListed([{ ...listed, attempts: [1, 2] }]);
  expect([model.currentAttempts, (await model.readAttempt()).round]).toEqual([[1, 2], begun]);
  await model.onListed([{ ...listed, attempts: [1, 2], finished: 5 }]);
  expect(model.dailyQuestStatus).toEqual({ type: 'RequiresConfirm', reason: 1 });
});

test.each([-24, -1, 1, 24])(
  "the countdown is right even if the device's clock is %i hours off",
  async (hours) => {
    const now = Date.now();
    const quest = questOf([], { expires: now + HOUR });
    vi.setSystemTime(now + hours * HOUR);
    const model = await open();
    model.clock.learn(now, Date.now(), Date.now());
    await begin(model, quest);
    expect(model.dailyQuestStatus).toEqual({ type: 'HaveCurrent', time: 3600 });
    expect(model.nextAvailable).toBe(Date.now() + HOUR);
    // The countdown is still correct when the app is started again without a connection.
    expect((await open()).dailyQuestStatus).toEqual({ type: 'HaveCurrent', time: 3600 });
  },
);

test("the countdown stays right when the device's clock is changed", async () => {
  const now = Date.now();
  vi.setSystemTime(now + 24 * HOUR);
  const model = await open();
  model.clock.learn(now, Date.now(), Date.now());
  await begin(model, questOf([], { expires: now + HOUR }));
  for (const hours of [0, -24, 24]) {
    vi.setSystemTime(now + hours * HOUR);
    expect(model.dailyQuestStatus).toEqual({ type: 'HaveCurrent', time: 3600 });
  }
});
