import { expect, test } from 'vitest';
import { Bid } from '../model/Bid';
import { Convention } from '../model/Convention';
import { RoundState } from '../model/RoundState';
import type { RoundStateSerialized } from '../object/RoundStateSerialized';
import * as StateUtils from './StateUtils';

const convention = Convention.createDefault('Rostov');

const HANDS = [
  [0, 1, 2, 3, 4, 5, 6, 7, 10, 11],
  [12, 13, 14, 15, 16, 17, 20, 21, 22, 23],
  [24, 25, 26, 27, 30, 31, 32, 33, 34, 35],
];
const FRESH =
  `{"current_bid":"","deal":[[${HANDS.join('],[')}],[36,37]],"drop":null,"first_round":1,"is_phase_open":null,` +
  '"is_phase_talon_show":null,"player":null,"start_bid":"006","trade":["","",""],"trade_highest":["","",""],' +
  '"trade_reply":["","",""],"turns":[],"hints":[],"is_complete_confirmed":false,"is_offer_confirmed":true,' +
  '"offers":[],"round_num":0,"skip_round_tricks":[]}';

const fresh = () => StateUtils.deserialize(JSON.parse(FRESH), convention);

/** Seat 1 plays six spades and leads. Seat 2 whists, and seat 0 has passed. */
const PLAYED = {
  ...(JSON.parse(FRESH) as RoundStateSerialized),
  current_bid: '006',
  drop: [36, 37],
  is_phase_open: false,
  is_phase_talon_show: true,
  player: 1,
  trade: ['pass', '006', 'pass'],
  trade_highest: ['pass', '006', 'pass'],
  trade_reply: ['pass', '', 'whist'],
};

test('a record has all fields, always in the same order', () => {
  const [player0, player1, player2] = HANDS;
  const round = new RoundState({ convention, first_round: 1, player0, player1, player2, talon: [36, 37] });
  expect(JSON.stringify(StateUtils.serialize(round))).toBe(FRESH);
  expect(JSON.stringify(StateUtils.serialize(fresh()))).toBe(FRESH);
});

test('a record may leave out optional fields', () => {
  const {
    hints,
    is_complete_confirmed,
    is_offer_confirmed,
    offers,
    round_num,
    skip_round_tricks,
    ...record
  } = JSON.parse(FRESH);
  expect(JSON.stringify(StateUtils.serialize(StateUtils.deserialize(record, convention)))).toBe(FRESH);
});

test.each([
  ['an empty record', null, 'not the record of a deal'],
  ['a deal without a talon', { deal: HANDS }, 'deal'],
  ['an unknown card', { turns: [8] }, 'turns'],
  ['a bid of five', { trade: ['005', '', ''] }, 'check Bid raw data: bc: 5, bs: ♠, value: 005'],
  ['an unknown reply', { trade_reply: ['Whist', '', ''] }, 'value `Whist` not supported'],
  ['a drop of one card', { drop: [0] }, 'Drop must have 2 or 0 cards, passed: 1'],
  ['an offer without its fields', { offers: [{}] }, 'offer is invalid'],
])('%s is refused', (_, changes, message) => {
  const record = changes && { ...JSON.parse(FRESH), ...changes };
  expect(() => StateUtils.deserialize(record as RoundStateSerialized, convention)).toThrow(message);
});

test('a copy has the replaced values, and the deal stays as it was', () => {
  const round = StateUtils.deserialize(PLAYED, convention);
  const copy = StateUtils.evaluate(round, { trade0: Bid.create('007', 0), player0: [] });
  expect(copy.trade.map(String)).toEqual(['♠ 7', '♠ 6', 'pass']);
  expect(copy.trade_highest.map(String)).toEqual(['pass', '♠ 6', 'pass']);
  expect([copy.player0, round.player0]).toEqual([[], HANDS[0]]);
});

test('a card is tried on a copy', () => {
  const round = StateUtils.deserialize({ ...PLAYED, turns: [20] }, convention);
  const tried = [24, 30].map((card) => StateUtils.evaluateMove(round, card));
  expect(tried.map((copy) => [copy.isValidEvaluated, copy.turns])).toEqual([
    [true, [20, 24]],
    [false, [20]],
  ]);
  expect(round.turns).toEqual([20]);
});

test('in a copy, a complete trick on the table counts as confirmed', () => {
  const round = StateUtils.deserialize({ ...PLAYED, turns: [20, 24] }, convention);
  round.appendMove(0);
  expect([round.turn, StateUtils.copy(round).turn]).toEqual([0, 1]);
});

test('a deal can begin again, and then follows changes of the convention', () => {
  let rules = convention;
  const round = new RoundState({
    get convention() {
      return rules;
    },
    first_round: 2,
    player0: HANDS[0],
    turns: [0],
  });
  const again = StateUtils.initial(round);
  rules = Convention.createDefault('Sochi');
  expect([again.phase, again.player0, again.turns, again.first_round]).toEqual([100, HANDS[0], [], 2]);
  expect(again.convention.name).toBe('Sochi');
});
