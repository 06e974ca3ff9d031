import { expect, test } from 'vitest';
import { Bid } from '../model/Bid';
import { BidReply } from '../model/BidReply';
import { Convention } from '../model/Convention';
import { getPreset } from '../model/convention/ConventionConfig';
import type { ConventionOptions } from '../model/convention/ConventionOptions';
import { Drop } from '../model/Drop';
import { RoundFields, type RoundInit } from '../model/RoundFields';
import { RoundSnapshot } from '../model/RoundSnapshot';
import * as StateTradeUtils from './StateTradeUtils';

const ORDER = ['', 'pass', '006', '106', '406', '007', '408', 'misere', '009', '410'];

test('bids rank by tricks, then by suit, with misère between eight and nine', () => {
  for (const [low, text] of ORDER.entries()) {
    for (const [high, other] of ORDER.entries()) {
      if (low === high) continue;
      const isGreater = StateTradeUtils.isGreater(Bid.create(other, 0), Bid.create(text, 0));
      expect([text, other, isGreater]).toEqual([text, other, high > low]);
    }
  }
});

test.each([
  ['a later pass outranks an earlier one', Bid.createPass(1), Bid.createPass(0), true],
  ['an earlier pass does not', Bid.createPass(0), Bid.createPass(1), false],
  ['a misère outranks a misère', Bid.createMisere(0), Bid.createMisere(1), true],
  ['a bid does not outrank an equal one', Bid.create('006', 0), Bid.create('006', 1), false],
])('%s', (_, a, b, greater) => {
  expect(StateTradeUtils.isGreater(a, b)).toBe(greater);
});

interface Case extends Partial<ConventionOptions> {
  readonly start?: string;
}

const round = (options: Partial<ConventionOptions>, init: Partial<RoundInit>) =>
  new RoundSnapshot(
    RoundFields.create({
      convention: new Convention({ ...getPreset('Rostov'), ...options }),
      first_round: 0,
      ...init,
    }),
  );

test.each<[string, string[], string, Case]>([
  ['for the first bidder', ['', '', ''], '006', {}],
  ['after all-pass deals', ['pass', 'pass', ''], '007', { start: '007' }],
  ['after a bid in a suit', ['006', '', ''], '106', {}],
  ['after a bid without trump', ['406', '', ''], '007', {}],
  ['after a misère', ['misere', '', ''], '009', {}],
  ['after the highest bid', ['410', '', ''], 'pass', {}],
  ['the same again, if the only opponent sits after the bidder', ['006', '106', 'pass'], '106', {}],
  ['a higher one, if the only opponent sits before the bidder', ['006', 'pass', '006'], '106', {}],
  [
    'a higher one after six spades with forced whist',
    ['pass', '', '006'],
    '106',
    { stalingrad: 'STALINGRAD_6' },
  ],
  [
    'a higher one after the lowest bid with forced whist',
    ['pass', '', '007'],
    '107',
    { stalingrad: 'STALINGRAD_MIN_GAME', start: '007' },
  ],
  ['a higher one in a game for two', ['006', '106', 'pass'], '206', { numPlayers: 2 }],
])('the lowest allowed bid: %s', (_, bids, lowest, { start = '006', ...options }) => {
  const trade = bids.map((text, seat) => Bid.create(text, seat)) as [Bid, Bid, Bid];
  const state = round(options, { trade, start_bid: Bid.create(start) });
  const next = StateTradeUtils.createNextBid(state);
  expect([next.serialize(), next.owner]).toEqual([lowest, state.current]);
});

// Seat 0 is the declarer, and seat 1 answers first.
test.each<[string, [string, string], number, number, Partial<ConventionOptions>]>([
  ['nobody has answered', ['', ''], 104, 1, {}],
  ['the first has answered', ['pass', ''], 104, 2, {}],
  ['both have passed', ['pass', 'pass'], 1000, 0, {}],
  ['the second whists alone, and chooses open or closed', ['pass', 'whist'], 105, 2, {}],
  ['the first whists alone, and chooses open or closed', ['whist', 'pass'], 105, 1, {}],
  ['the first is asked again after a half-whist', ['pass', 'halfwhist'], 104, 1, {}],
  ['the first passes again', ['passconfirm', 'halfwhist'], 1000, 0, {}],
  ['the first whists after all, and the second is asked again', ['whist', 'halfwhist'], 104, 2, {}],
  ['in a game for two, a half-whist counts as a pass', ['pass', 'halfwhist'], 1000, 0, { numPlayers: 2 }],
])('replies: %s', (_, [first, second], phase, current, options) => {
  const state = round(options, {
    trade: [Bid.create('006', 0), Bid.createPass(1), Bid.createPass(2)],
    is_phase_talon_show: true,
    drop: Drop.createDummy(),
    current_bid: Bid.create('006', 0),
    trade_reply: [BidReply.UNSET, BidReply.create(first, 1), BidReply.create(second, 2)],
  });
  expect(state.phase).toBe(phase);
  if (phase < 1000) expect(state.current).toBe(current);
});

test.each<[string, string, Partial<ConventionOptions>, boolean, boolean]>([
  ['by both defenders is closed', '006', {}, false, true],
  ['against a misère is open', 'misere', {}, true, false],
  ['against a ten is open with "check_10"', '010', { check_10: true }, true, false],
  ['in a game for two is open', '006', { numPlayers: 2 }, true, false],
])('the whist %s', (_, contract, options, open, closed) => {
  const state = round(options, {
    current_bid: Bid.create(contract, 0),
    trade_reply: [BidReply.UNSET, BidReply.create('whist', 1), BidReply.create('whist', 2)],
  });
  expect(StateTradeUtils.isWhistOpenForced(state)).toBe(open);
  expect(StateTradeUtils.isWhistClosedForced(state)).toBe(closed);
});

test.each<[string, string, string, Partial<ConventionOptions>, boolean]>([
  ['applies to six spades', '006', '007', { stalingrad: 'STALINGRAD_6' }, true],
  ['does not apply to another six', '106', '006', { stalingrad: 'STALINGRAD_6' }, false],
  ['applies to the lowest bid in spades', '007', '007', { stalingrad: 'STALINGRAD_MIN_GAME' }, true],
  ['does not apply to a higher one', '008', '007', { stalingrad: 'STALINGRAD_MIN_GAME' }, false],
  ['does not apply if it is off', '006', '006', {}, false],
])('forced whist %s', (_, contract, start, options, expected) => {
  const state = round(options, { current_bid: Bid.create(contract, 0), start_bid: Bid.create(start) });
  expect(state.is_stalingrad).toBe(expected);
});

test.each<[string, Partial<ConventionOptions>, boolean]>([
  ['after the first card', {}, false],
  ['before the first card', { first_move_open: true }, true],
])("open whist shows the defenders' cards %s", (_, options, isOpen) => {
  const state = round(options, {
    trade: [Bid.create('006', 0), Bid.createPass(1), Bid.createPass(2)],
    is_phase_talon_show: true,
    drop: Drop.createDummy(),
    current_bid: Bid.create('006', 0),
    trade_reply: [BidReply.UNSET, BidReply.create('whist', 1), BidReply.create('pass', 2)],
    is_phase_open: true,
  });
  expect(state.is_cards_open).toBe(isOpen);
  expect(state.with({ turns: [0] }).is_cards_open).toBe(true);
});
