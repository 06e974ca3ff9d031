import { setImmediate } from 'node:timers/promises';
import { afterAll, beforeAll, expect, test, vi } from 'vitest';
import { QuestActiveData, QuestDetails, QuestLeaders, QuestList } from '../../../src/common/data/QuestData';
import { RoundRecord } from '../../../src/common/data/RoundRecord';
import { Convention } from '../../../src/core/model/Convention';
import { RoundPhase } from '../../../src/core/model/RoundPhase';
import * as BridgeService from '../../../src/core/service/bs/BridgeService';
import { BSRequest } from '../../../src/core/service/bs/BSRequest';
import * as StateUtils from '../../../src/core/utils/StateUtils';
import * as StateValidateUtils from '../../../src/core/utils/StateValidateUtils';
import { startTestServer, type TestServer } from '../../support/startTestServer';
import { findMisere } from './findMisere';

const DAY = 24 * 60 * 60 * 1000;

let server: TestServer;
beforeAll(async () => {
  vi.useFakeTimers({ toFake: ['Date'] });
  server = await startTestServer();
});
afterAll(async () => {
  await server.close();
  vi.useRealTimers();
});

const dealOf = ({ task }: QuestActiveData) =>
  StateUtils.deserialize(RoundRecord.parse(task.round), Convention.createDefault('Sochi'));

/** Plays the deal with each seat's first legal card, or its last one, and tells the misère player's tricks. */
function playDeal(quest: QuestActiveData, place: 0 | -1, length = 30) {
  const round = dealOf(quest);
  while (round.turns.length < length) round.appendCard(round.availableMoves.at(place)!);
  return { turns: round.turns, tricks: round.tricks[round.player!] };
}

test('a quest is a misère to defend against, the same for everybody, with three attempts', async () => {
  const [anna, boris] = [await server.signUp('Anna'), await server.signUp('Boris')];
  const ask = async (operation: string, body: unknown, token = anna) => {
    const { status, text } = await server.post(`daily/${operation}`, body, token);
    expect(status, text).toBe(200);
    return text;
  };

  const quest = QuestActiveData.parse(await ask('createNewQuest', undefined));
  const round = dealOf(quest);
  expect(StateValidateUtils.validateCreated(round)).toBeUndefined();
  expect([round.phase, round.current, round.is_cards_open]).toEqual([RoundPhase.MISERE, 0, true]);
  expect(quest.task.goal).toBeGreaterThan(0);
  const { quest: own, task } = quest;
  expect(own.expires).toBe(new Date().setHours(24, 0, 0, 0));
  expect(QuestActiveData.parse(await ask('createNewQuest', undefined, boris)).task).toEqual(task);

  // The answer may have been lost: the quest is there still, and no attempt is gone.
  expect((await server.post('daily/createNewQuest', undefined, anna)).status).toBe(406);
  expect(QuestActiveData.parse(await ask('recoverCurrentQuestData', { withPenalty: true }))).toEqual(quest);

  const check = async (turns: readonly number[]) =>
    QuestActiveData.parse(await ask('checkQuestSolution', { quest_id: own.id, turns }));
  const [first, second, third] = [playDeal(quest, 0), playDeal(quest, -1), playDeal(quest, 0, 17)];
  expect((await check(first.turns)).attempts).toEqual([first.tricks]);
  expect((await check(first.turns)).attempts).toEqual([first.tricks]);
  expect(await check(second.turns)).toMatchObject({ quest: { finished: null } });
  const attempts = [first.tricks, second.tricks, third.tricks];
  const done = await check(third.turns);
  expect(done).toMatchObject({ attempts, quest: { finished: Date.now() } });
  expect(await check([])).toEqual(done);

  const refused = (token: string, turns: readonly number[]) =>
    server.post('daily/checkQuestSolution', { quest_id: own.id, turns }, token);
  expect((await refused(boris, first.turns)).status).toBe(404);
  expect((await refused(anna, [first.turns[0]!, first.turns[0]!])).status).toBe(422);

  expect(QuestList.parse(await ask('listQuests', undefined))).toEqual([
    expect.objectContaining({ id: own.id, attempts, goal: task.goal, stats: [attempts] }),
  ]);
  expect(QuestDetails.parse(await ask('getQuestsDetails', { quests_id: [own.id, own.id + 1] }))).toEqual(
    new Map([[own.id, done]]),
  );
  const result = { attempts: [{ attempts, goal: task.goal }], avatar: null, username: 'Anna' };
  expect(QuestLeaders.parse(await ask('getLeaders', { period: '1 MONTH' }))).toEqual([
    { ...result, self: true },
  ]);
  expect(QuestLeaders.parse(await ask('getLeaders', { period: '1 MONTH' }, boris))).toEqual([result]);
});

test('what is asked of the defenders is what good play brings', async () => {
  const { round: record, goal } = await findMisere(3, setImmediate);
  const round = StateUtils.deserialize(RoundRecord.parse(record), Convention.createDefault('Sochi'));
  while (round.phase !== RoundPhase.COMPLETE) {
    round.appendCard((await BridgeService.calc(new BSRequest(round.now))).card);
  }
  expect(round.tricks[round.player!]).toBe(goal);
});

test('the next day has another quest, found ahead of time; the old one is closed', async () => {
  const clara = await server.signUp('Clara');
  const old = QuestActiveData.parse((await server.post('daily/createNewQuest', undefined, clara)).text);
  await server.data.quests.prepare();
  vi.setSystemTime(Date.now() + DAY);
  expect(
    (await server.post('daily/recoverCurrentQuestData', { withPenalty: false }, clara)).json,
  ).toMatchObject({
    quest: { id: old.quest.id, finished: old.quest.expires },
  });
  const next = QuestActiveData.parse((await server.post('daily/createNewQuest', undefined, clara)).text);
  expect(next.task.round).not.toBe(old.task.round);
  expect(next.difficulty).not.toBe(old.difficulty);
  const { json } = await server.post('daily/stopQuest', { quest_id: next.quest.id }, clara);
  expect(json.quest.finished).toBe(Date.now());
});
