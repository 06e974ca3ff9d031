import { autorun } from 'mobx';
import { expect, test } from 'vitest';
import type { QuestLeaderData } from '../../../common/data/QuestData';
import { AppError } from '../../../core/utils/AppError';
import { QuestLeadersModel } from './QuestLeadersModel';

/** Creates a player whose quests earned these numbers of stars. */
const leader = (username: string, stars: readonly number[]): QuestLeaderData => ({
  username,
  avatar: null,
  self: username === 'me' ? true : undefined,
  attempts: stars.map((count) => ({ goal: 2, attempts: [[0], [1], [1, 2], [2]][count] })),
});

const turn = () => new Promise((resolve) => setTimeout(resolve));

test('players are ranked by their stars, then by how many quests earned three, two, one and none', async () => {
  const answers = [
    leader('few', [3]),
    leader('me', [1, 2, 0]),
    leader('one', [3, 0]),
    leader('many', [2, 2]),
  ];
  const model = new QuestLeadersModel({ api: { daily: { getLeaders: async () => answers } } });
  const names: string[][] = [];
  const stop = autorun(() => names.push(model.itemsSorted.map(({ data }) => data.username)));
  await turn();
  expect(names).toEqual([[], ['many', 'one', 'few', 'me']]);
  expect(model.selfIndex).toBe(3);
  stop();
});

test("if a period can't be loaded, the previous one isn't shown instead", async () => {
  const getLeaders = async ({ period }: { period: string }) => {
    if (period === '1 YEAR') throw new AppError(502, 'no connection');
    return [leader(period, [1])];
  };
  const model = new QuestLeadersModel({ api: { daily: { getLeaders } } });
  const stop = autorun(() => model.data);
  model.setPeriod('2 WEEK');
  await turn();
  expect(model.data?.[0].username).toBe('2 WEEK');
  model.setPeriod('1 YEAR');
  await turn();
  expect([model.data, model.error?.code]).toEqual([undefined, 502]);
  stop();
});
