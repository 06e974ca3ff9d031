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
  ['a bid does not outrank its like', Bid.create('006', 0), Bid.create('006', 1), false],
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
  ['the first bidder opens', ['', '', ''], '006', {}],
  ['at the start contract', ['pass', 'pass', ''], '007', { start: '007' }],
  ['a bid is raised by a suit', ['006', '', ''], '106', {}],
  ['no trump by a trick', ['406', '', ''], '007', {}],
  ['a misère by nine spades', ['misere', '', ''], '009', {}],
  ['ten no trump by nothing', ['410', '', ''], 'pass', {}],
  ['the seat before its only opponent may call', ['006', '106', 'pass'], '106', {}],
  ['the seat after its only opponent may not', ['006', 'pass', '006'], '106', {}],
  ['six spades cannot be called in Stalingrad', ['pass', '', '006'], '106', { stalingrad: 'STALINGRAD_6' }],
  ['nor the start contract', ['pass', '', '007'], '107', { stalingrad: 'STALINGRAD_MIN_GAME', start: '007' }],
  ['nothing can be called when two play', ['006', '106', 'pass'], '206', { numPlayers: 2 }],
])('the lowest bid: %s', (_, bids, lowest, { start = '006', ...options }) => {
  const trade = bids.map((text, seat) => Bid.create(text, seat)) as [Bid, Bid, Bid];
  const state = round(options, { trade, start_bid: Bid.create(start) });
  const next = StateTradeUtils.createNextBid(state);
  expect([next.serialize(), next.owner]).toEqual([lowest, state.current]);
});

// Seat 0 is the declarer, and seat 1 answers first.
test.each<[string, [string, string], number, number, Partial<ConventionOptions>]>([
  ['nobody has answered', ['', ''], 104, 1, {}],
  ['one has', ['pass', ''], 104, 2, {}],
  ['both passed', ['pass', 'pass'], 1000, 0, {}],
  ['one whists, and chooses', ['pass', 'whist'], 105, 2, {}],
  ['the first whists, and chooses', ['whist', 'pass'], 105, 1, {}],
  ['a half-whist asks the first again', ['pass', 'halfwhist'], 104, 1, {}],
  ['he lets it be', ['passconfirm', 'halfwhist'], 1000, 0, {}],
  ['he whists after all, which asks the second again', ['whist', 'halfwhist'], 104, 2, {}],
  ['two play: a half-whist is a pass', ['pass', 'halfwhist'], 1000, 0, { numPlayers: 2 }],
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
  ['of both defenders is closed', '006', {}, false, true],
  ['of a misère is open', 'misere', {}, true, false],
  ['of a ten is open under the check', '010', { check_10: true }, true, false],
  ['of two players is open', '006', { numPlayers: 2 }, true, false],
])('the whist %s', (_, contract, options, open, closed) => {
  const state = round(options, {
    current_bid: Bid.create(contract, 0),
    trade_reply: [BidReply.UNSET, BidReply.create('whist', 1), BidReply.create('whist', 2)],
  });
  expect(StateTradeUtils.isWhistOpenForced(state)).toBe(open);
  expect(StateTradeUtils.isWhistClosedForced(state)).toBe(closed);
});

test.each<[string, string, string, Partial<ConventionOptions>, boolean]>([
  ['six spades', '006', '007', { stalingrad: 'STALINGRAD_6' }, true],
  ['no other six', '106', '006', { stalingrad: 'STALINGRAD_6' }, false],
  ['the start contract', '007', '007', { stalingrad: 'STALINGRAD_MIN_GAME' }, true],
  ['nothing above it', '008', '007', { stalingrad: 'STALINGRAD_MIN_GAME' }, false],
  ['nothing where it is off', '006', '006', {}, false],
])('Stalingrad is %s', (_, contract, start, options, expected) => {
  const state = round(options, { current_bid: Bid.create(contract, 0), start_bid: Bid.create(start) });
  expect(state.is_stalingrad).toBe(expected);
});

test.each<[string, Partial<ConventionOptions>, boolean]>([
  ['after the first lead', {}, false],
  ['before it', { first_move_open: true }, true],
])("open whist shows the defenders' cards %s of the declarer", (_, options, isOpen) => {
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
