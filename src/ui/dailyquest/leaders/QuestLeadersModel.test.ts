import { expect, test } from 'vitest';
import { AppError } from '../../../core/utils/AppError';
import type { QuestLeaderData } from '../../../modules/persistence/data/QuestData';
import { QuestLeadersModel } from './QuestLeadersModel';

/** Each number is the stars of a quest. */
const leader = (username: string, stars: readonly number[]): QuestLeaderData => ({
  username,
  avatar: null,
  self: username === 'me' ? true : undefined,
  attempts: stars.map((count) => ({ goal: 2, attempts: [[0], [1], [1, 2], [2]][count] })),
});

test('the board is ranked by stars, then by the better quests', async () => {
  const answers = [
    leader('few', [3]),
    leader('me', [1, 2, 0]),
    leader('one', [3, 0]),
    leader('many', [2, 2]),
  ];
  const model = new QuestLeadersModel({ api: { daily: { getLeaders: async () => answers } } });
  const offsets: number[] = [];
  model.scrollSignal.listen((offset) => offsets.push(offset));
  await model.refresh();
  expect(model.itemsSorted.map(({ data }) => data.username)).toEqual(['many', 'one', 'few', 'me']);
  expect(offsets).toEqual([3 * 128]);
});

test('only the period chosen last is shown', async () => {
  const getLeaders = async ({ period }: { period: string }) => {
    if (period === '1 YEAR') throw new AppError(502, 'no connection');
    return [leader(period, [1])];
  };
  const model = new QuestLeadersModel({ api: { daily: { getLeaders } } });
  const first = model.refresh();
  model.setPeriod('2 WEEK');
  await first;
  expect(model.data?.[0].username).toBe('2 WEEK');
  model.setPeriod('1 YEAR');
  await Promise.resolve();
  await new Promise((resolve) => setTimeout(resolve));
  expect([model.data, model.error?.code]).toEqual([undefined, 502]);
});
