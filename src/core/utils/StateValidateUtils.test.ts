import { expect, test, vi } from 'vitest';
import { Convention } from '../model/Convention';
import type { RoundStateSerialized } from '../object/RoundStateSerialized';
import * as StateUtils from './StateUtils';
import { validateCreated, validateFinal } from './StateValidateUtils';

const sochi = Convention.createDefault('Sochi');

const HANDS = [
  [0, 1, 2, 3, 4, 5, 6, 7, 10, 11],
  [12, 13, 14, 15, 16, 17, 20, 21, 22, 23],
  [24, 25, 26, 27, 30, 31, 32, 33, 34, 35],
];
const TALON = [36, 37];

/** Seat 0 plays six spades in open whist and has led. Seat 1 whists. */
const PLAYED: RoundStateSerialized = {
  current_bid: '006',
  deal: [...HANDS, TALON],
  drop: [10, 11],
  first_round: 0,
  is_phase_open: true,
  is_phase_talon_show: true,
  player: 0,
  start_bid: '006',
  trade: ['006', 'pass', 'pass'],
  trade_highest: ['006', 'pass', 'pass'],
  trade_reply: ['', 'whist', 'pass'],
  turns: [0],
};
const TEN = { current_bid: '010', trade: ['010', 'pass', 'pass'], trade_highest: ['010', 'pass', 'pass'] };
const ALL_PASS = {
  current_bid: 'pass',
  player: null,
  drop: null,
  is_phase_open: false,
  trade: ['pass', 'pass', 'pass'],
  trade_reply: ['', '', ''],
};

const read = (changes: Partial<RoundStateSerialized>, convention = sochi) =>
  StateUtils.deserialize({ ...PLAYED, ...changes }, convention);

test.each<[string, Partial<RoundStateSerialized>, string | undefined]>([
  ['a deal in play', {}, undefined],
  ['an all-pass deal', ALL_PASS, undefined],
  ['a defender who may not see the drop', { drop: [99, 99] }, undefined],
  [
    "a defender who may not see the declarer's cards",
    { drop: [99, 99], deal: [[], HANDS[1], HANDS[2], TALON] },
    undefined,
  ],
  [
    'the same when the declarer has to play',
    { turns: [0, 12, 24], deal: [[], HANDS[1], HANDS[2], TALON] },
    undefined,
  ],
  [
    'a declarer whose cards are known, but not the talon',
    { drop: [99, 99], turns: [36], deal: [...HANDS, []] },
    undefined,
  ],
  ['an impossible first hand', { first_round: 3 }, "'First round must be 0,1,2 and it is = 3'"],
  [
    'no defender who whists',
    { trade_reply: ['', '', 'pass'] },
    'is_phase_open must be null for given phase TRADE_REPLY',
  ],
  [
    'open whist with two defenders who whist',
    { trade_reply: ['', 'whist', 'whist'] },
    'one whist and one pass',
  ],
  ['an all-pass deal with a declarer', { ...ALL_PASS, player: 1 }, 'Player must be null for all pass round'],
  ['a card in two hands', { deal: [...HANDS, [36, 0]] }, 'Card ♠7 belongs to 2 or more hands'],
  [
    'a card twice in one hand',
    { deal: [[0, ...HANDS[0].slice(0, 9)], HANDS[1], HANDS[2], TALON] },
    'Card ♠7',
  ],
  ['a card played twice', { turns: [0, 12, 24, 0] }, 'Card ♠7 is played twice'],
  [
    "a drop of another player's cards",
    { drop: [10, 35] },
    'Drop cards should belong to player or talon hands',
  ],
  ['a card of the drop in play', { turns: [10] }, 'contains card that belongs to drop'],
  ["another player's card", { turns: [0, 24] }, 'contains card that does not belong to player 1'],
  [
    'a card of a suit that the seat was out of',
    { turns: [0, 20, 24, 36, 12, 25, 37, 13, 30] },
    'Illegal move ♥7 by 2 at turn 2',
  ],
  [
    'a seat that does not follow a suit it holds',
    { first_round: 1, turns: [20, 30] },
    'Player 2 must hold a card for each trick to come',
  ],
  [
    'a hand of nine cards',
    { deal: [HANDS[0], HANDS[1], HANDS[2].slice(1), TALON] },
    'Player 2 must hold a card',
  ],
  [
    'replies after which nobody is left to answer',
    { turns: [], is_phase_open: null, trade_reply: ['', 'passconfirm', 'whist'] },
    'must have a defender to answer',
  ],
  ['a bid out of turn', { trade: ['', '006', ''] }, 'Bids must be made in turn'],
  [
    'a contract without a declarer',
    { turns: [], trade_reply: ['', '', ''], is_phase_open: null, player: null },
    'Player must',
  ],
  ['a skip with more than ten tricks', { skip_round_tricks: [8, 2, 1] }, 'Tricks must add up to ten'],
  [
    'a contract below the bid',
    { trade_highest: ['007', 'pass', 'pass'] },
    'Player highest bid must be equal',
  ],
])('%s', (_, changes, message) => {
  vi.spyOn(console, 'error').mockReturnValue();
  const fault = validateCreated(read(changes));
  if (message === undefined) expect(fault?.message).toBeUndefined();
  else expect(fault).toMatchObject({ code: 500, message: expect.stringContaining(message) });
});

test('both defenders may whist a contract of ten openly with "check_10"', () => {
  const checked = new Convention({ ...sochi, check_10: true });
  const round = read({ ...TEN, trade_reply: ['', 'whist', 'whist'] }, checked);
  expect([round.phase, validateCreated(round)]).toEqual([200, undefined]);
});

test('the solver only takes hands of equal length', () => {
  expect(validateFinal(read({}))).toBeUndefined();
  expect(validateFinal(read({ drop: [] }))?.message).toContain('Hand lengths must be equal');
});
