import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { setEventSink } from '../../../platform/eventLog';
import { solvePosition } from '../../../platform/solver';
import { Bid } from '../../model/Bid';
import type { RoundSnapshot } from '../../model/RoundSnapshot';
import * as StateResultUtils from '../../utils/StateResultUtils';
import * as BridgeService from './BridgeService';
import { BSRequest } from './BSRequest';
import { BSResult } from './BSResult';

vi.mock('../../../platform/solver');

const events = vi.fn();
let seven = 0;

beforeEach(() => {
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout', 'performance'] });
  events.mockReset();
  setEventSink(events);
});

afterEach(() => vi.useRealTimers());

/** Creates a position with one trick to play, different in each call, so that no answer is cached. */
function createRound(fields: object = {}): RoundSnapshot {
  const cards = [[7], [20 + (seven % 8)], [30 + (Math.floor(seven++ / 8) % 8)]];
  return {
    hands: cards.map((hand) => ({ hand })),
    turn_history: [],
    table_cards: [],
    first_round: 0,
    current: 0,
    player: 1,
    current_bid: Bid.create('006', 1),
    availableMoves: cards[0],
    ...fields,
  } as unknown as RoundSnapshot;
}

const reply = (arg: string, m_playerTricks = 1) => JSON.stringify({ arg, m_best: 0, m_playerTricks, m_e: 0 });

/** Lets the solver reply after this many seconds. `respond` writes the reply to a position. */
function answerAfter(seconds: number, respond: (text: string) => string = reply): void {
  vi.mocked(solvePosition).mockImplementation((text, options) => {
    options?.onStart?.();
    return new Promise((resolve) => setTimeout(() => resolve(respond(text)), seconds * 1000));
  });
}

async function solve(round: RoundSnapshot, wait = 20): Promise<BSResult> {
  const answer = BridgeService.calc(new BSRequest(round));
  await vi.advanceTimersByTimeAsync(wait * 1000);
  return answer;
}

const hands = [{ hand: [7, 10] }, { hand: [0, 17] }, { hand: [6, 37] }];
const digits = (spades: string, clubs: string, hearts: string) =>
  [spades, clubs, '', hearts].map((suit) => suit.padEnd(13, '0')).join('');

test.each([
  ['before the first card', {}, `${digits('13000002', '20000001', '3')}0120`],
  [
    'with two cards on the table',
    { table_cards: [6, 7], turn_history: [{ first: 2 }], current: 1 },
    `${digits('57000002', '20000001', '3')}0320`,
  ],
  [
    'between two tricks of a misère',
    { turn_history: [{ first: 0, take: 2 }], current: 2, player: 2, current_bid: Bid.createMisere(2) },
    `${digits('13000002', '20000001', '3')}4331`,
  ],
  [
    'of an all-pass deal, which has no declarer',
    { current: 1, player: undefined, current_bid: new Bid({ is_pass: true }) },
    `${digits('13000002', '20000001', '3')}4121`,
  ],
])('writes the position %s', (_, fields, text) => {
  expect(new BSRequest(createRound({ hands, ...fields })).bsArgument).toBe(text);
});

test.each([
  [7, 0],
  [0, 7],
  [30, 46],
  [26, 27],
  [-1, -1],
])('card %i is the long card %i', (card, long) => {
  expect(BSResult.longCardToCard(long)).toBe(card);
  if (card >= 0) expect(BSResult.cardToLongCard(card)).toBe(long);
});

test('solves each position only once', async () => {
  answerAfter(0.1);
  const { total } = BridgeService;
  const round = createRound();
  const both = [solve(round), solve(round)];
  expect(await Promise.all(both)).toEqual(
    Array(2).fill({ card: 7, contract: 1, current_take: 0, isUnsolved: false }),
  );
  await solve(round);
  expect(BridgeService.total).toBe(total + 1);
  expect(events).not.toHaveBeenCalled();
});

test.each([
  [1, undefined],
  [1.5, 'bs_slow'],
  [3, 'bs_slow'],
  [3.2, 'bs_warning'],
])('a reply after %s s logs %s', async (time, event) => {
  answerAfter(time);
  expect(await solve(createRound())).toMatchObject({ isUnsolved: false });
  expect(events.mock.calls).toEqual(event ? [[event, { time, param: expect.any(String) }]] : []);
});

test('returns a legal card after ten seconds, and caches the late reply', async () => {
  answerAfter(12);
  const round = createRound();
  expect(await solve(round)).toEqual({ card: 7, contract: 0, current_take: 0, isUnsolved: true });
  const param = expect.any(String);
  expect(events.mock.calls).toEqual([
    ['bs_error', { time: 10, param }],
    ['bs_warning', { time: 12, param }],
  ]);
  expect(await solve(round, 0)).toMatchObject({ contract: 1, isUnsolved: false });
});

test.each([
  ['for another position', () => reply('another'), 'bs_arg_mismatch'],
  ['without a field', (arg: string) => JSON.stringify({ arg, m_best: 0, m_e: 0 }), 'bs_error'],
  ['that is not JSON', () => 'oops', 'bs_error'],
])('replaces a reply %s by a legal card at once', async (_, respond, event) => {
  answerAfter(0.1, respond);
  expect(await solve(createRound(), 0.1)).toMatchObject({ card: 7, isUnsolved: true });
  expect(events.mock.calls.map(([name]) => name)).toEqual([event]);
});

test('returns the results of a list in its order, and reports progress', async () => {
  const waits = [300, 100, 200];
  vi.mocked(solvePosition).mockImplementation(
    (text) => new Promise((resolve) => setTimeout(() => resolve(reply(text, waits.length)), waits.pop())),
  );
  const rounds = [createRound(), createRound(), createRound()];
  const onProgress = vi.fn();
  const answer = StateResultUtils.calcMany(
    rounds.map((round) => ({ round })),
    { onProgress },
  );
  await vi.advanceTimersByTimeAsync(1000);
  expect((await answer).map(({ state }) => state)).toEqual(rounds);
  expect(onProgress.mock.calls).toEqual([1, 2, 3].map((solved) => [solved, 3]));
});

test('rejects an aborted request', async () => {
  const controller = new AbortController();
  vi.mocked(solvePosition).mockImplementation(
    (_, options) =>
      new Promise((_, reject) => options!.signal!.addEventListener('abort', () => reject('off'))),
  );
  const answer = BridgeService.calc(new BSRequest(createRound()), { signal: controller.signal });
  controller.abort();
  await expect(answer).rejects.toBe('off');
  expect(events).not.toHaveBeenCalled();
});
