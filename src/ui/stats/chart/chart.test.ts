import { expect, test } from 'vitest';
import type { GameStats, RoundStats, RoundStatsType } from '../../../modules/persistence/data/GameStats';
import { type ContractDisplayMode, DataProvider, toPercent } from './DataProvider';
import { RatingModel } from './RatingModel';
import { RoundsModel } from './RoundsModel';
import { listTicks } from './views/components/LineChartView';

const deal = (
  type: RoundStatsType | Exclude<RoundStatsType['type'], 'WHIST'>,
  current_bid: string,
  user_score: number,
  rest: Partial<RoundStats> = {},
): RoundStats => ({
  num: 0,
  type: typeof type === 'string' ? { type } : type,
  current_bid,
  user_score,
  user_skip: false,
  user_take: 0,
  hint_used: [],
  ...rest,
});

const game = (id: string, rounds: readonly RoundStats[]): GameStats => ({
  id,
  convention: { name: 'Sochi', numPlayers: 3 },
  isComplete: true,
  ratingBySide: new Map([
    ['West', -6],
    ['East', -6],
  ]),
  rounds,
});

const games = [
  game('1', [
    deal('PLAYER', '006', 10.5, { base_cheat_bid: '006', final_cheat_bid: '107' }),
    deal('PLAYER', '307', -20, { base_cheat_bid: 'pass', final_cheat_bid: 'pass' }),
    deal({ type: 'WHIST', o: 'WIN_REMISE' }, '006', 8),
  ]),
  game('2', [
    deal({ type: 'WHIST', o: 'EVEN_GAME' }, 'misere', -1.4),
    // An empty text means that the user made no bid in the simulation in which all players see all cards.
    deal('PASS', '108', 1, { base_cheat_bid: '', final_cheat_bid: '' }),
    deal('TALON', '106', 0.5),
    deal('ALL_PASS', 'pass', -3),
  ]),
  game('3', [deal('PLAYER', '410', 0, { user_skip: true }), deal('IN_PROGRESS', '', 0)]),
];

const provide = (
  allStats = games,
  contractDisplayMode: ContractDisplayMode = 'ALL_CONTRACTS',
  isCurrentGame = false,
) =>
  new DataProvider({
    rounds: new RoundsModel({ allStats, isCurrentGame }),
    contractDisplayMode,
    isLoading: false,
  });
const values = (items: readonly { readonly value: number }[]) => items.map(({ value }) => value);

test('the figures of three games are the same as those worked out by hand', () => {
  const data = provide();
  expect([data.numGames, data.numRounds]).toEqual([3, 9]);
  expect(values(data.roundsData)).toEqual([2, 1, 2, 2, 1, 1]);
  expect(values(data.whistsData)).toEqual([10, -20, 6, 1, -3]);
  expect(data.numWhists).toBe(-6);
  expect(values(data.effTradeData)).toEqual([9, 1, 1, 3, 2]);
  expect(values(data.fullfillData)).toEqual([22.22, 33.33, 44.44]);
  expect(values(data.whistedData)).toEqual([50, 0, 50]);
});

test('ten deals that won 0.1 whists each have won a whole one', () => {
  const { numWhists } = provide([game('1', Array(10).fill(deal('PLAYER', '006', 0.1)))]);
  expect(numWhists).toBe(1);
});

test.each<[ContractDisplayMode, readonly number[], readonly (number | undefined)[]]>([
  ['ALL_CONTRACTS', [3, 1, 1, 0, 1, 1, 1], Array(7).fill(undefined)],
  ['PLAYED_CONTRACTS', [1, 1, 0, 0, 1, 0, 1], [0, 1, 0, 0, 0, 0, 1]],
  ['WHISTED_CONTRACTS', [1, 0, 1, 0, 0, 1], [0, 0, 1, 0, 0, 0]],
])('deals by contract: %s', (mode, all, parts) => {
  const { dealsData } = provide(games, mode);
  expect(values(dealsData)).toEqual(all);
  expect(dealsData.map(({ valueB }) => valueB)).toEqual(parts);
});

test('a game in progress has no number of games and no rating', () => {
  const data = provide(games.slice(2), 'ALL_CONTRACTS', true);
  expect([data.numGames, data.roundsData.length]).toEqual([0, 5]);
  expect(new RatingModel({ allStats: games, isCurrentGame: true }).isShowRating).toBe(false);
});

test.each([
  [57, 100, 57],
  [2, 3, 66.66],
  [0, 5, 0],
  [3, 0, 0],
])('%i of %i are %d percent', (part, total, percent) => {
  expect(toPercent(part, total)).toBe(percent);
});

test('the rating curve begins before the first game and stays within its limits', () => {
  const won = game('1', [deal('PLAYER', '006', 5000)]);
  const lost = game('2', [deal('PLAYER', '006', -5000)]);
  const { ratingAccumulatedList, ratingSum } = new RatingModel({ allStats: [won, lost, lost, won] });
  expect([ratingAccumulatedList, ratingSum]).toEqual([[0, 125, 0, 0, 125], 125]);

  const long = new RatingModel({ allStats: Array(10).fill(won) });
  expect(long.ratingLabels).toEqual(['1', '2', '4', '5', '7', '8', '10', '11']);
  expect(long.ratingAccumulatedList).toEqual([0, 125, 375, 500, 750, 875, 1125, 1250]);
  expect(new RatingModel({ allStats: [] })).toMatchObject({
    ratingAccumulatedList: [0],
    isShowRating: false,
  });
});

test.each([
  [0, 0, [0, 1]],
  [0, 3, [0, 1, 2, 3]],
  [300, 566, [0, 200, 400, 600]],
  [-120, 150, [-200, -100, 0, 100, 200]],
])('the axis for values from %i to %i', (least, most, ticks) => {
  expect(listTicks(least, most)).toEqual(ticks);
});
