import { expect, test, vi } from 'vitest';
import { Bid } from '../model/Bid';
import { BidReply } from '../model/BidReply';
import { Convention } from '../model/Convention';
import { getPreset } from '../model/convention/ConventionConfig';
import { Drop } from '../model/Drop';
import { Offer } from '../model/Offer';
import { Player } from '../model/Player';
import { RoundFields, type RoundInit } from '../model/RoundFields';
import { RoundSnapshot } from '../model/RoundSnapshot';
import * as StateCardUtils from './StateCardUtils';
import * as StateOfferUtils from './StateOfferUtils';
import * as StatePlayerUtils from './StatePlayerUtils';
import * as StateTurnUtils from './StateTurnUtils';

const position = (init: Partial<RoundInit>) =>
  new RoundSnapshot(
    RoundFields.create({
      convention: Convention.createDefault('Sochi'),
      first_round: 0,
      player0: [0, 1, 2, 3, 4, 5, 6, 7, 10, 11],
      player1: [12, 13, 14, 15, 16, 17, 20, 21, 22, 23],
      player2: [24, 25, 26, 30, 31, 32, 33, 34, 35, 36],
      talon: [27, 37],
      ...init,
    }),
  );

const talonTaken = position({
  trade: [Bid.create('006', 0), Bid.createPass(1), Bid.createPass(2)],
  is_phase_talon_show: true,
});

// Seat 0 has a contract without trump, seat 1 whists, and seat 2 has passed.
const openWhist = talonTaken.with({
  drop: Drop.create([10, 11]),
  current_bid: Bid.create('406', 0),
  trade_reply: [BidReply.UNSET, BidReply.create('whist', 1), BidReply.create('pass', 2)],
  is_phase_open: true,
});

const allPass = (turns: number[], numPlayers = 3) =>
  position({
    convention: new Convention({ ...getPreset('Sochi'), numPlayers }),
    trade: [Bid.createPass(0), Bid.createPass(1), Bid.createPass(2)],
    current_bid: Bid.createPass(),
    is_phase_open: false,
    turns,
  });

const trick = { turns: [0, 12, 24] };
const ended = openWhist.with({ skipRoundTricks: [6, 2, 2], isCompleteConfirmed: true });

test.each<[string, RoundSnapshot, number[], number]>([
  ['during the bidding', position({}), [10, 10, 10], 2],
  ['after the declarer has taken the talon', talonTaken, [12, 10, 10], 0],
  ['during a trick', openWhist.with({ turns: [0, 12] }), [9, 9, 10], 0],
  [
    'with a complete trick on the table',
    openWhist.with({ ...trick, isLastTurnRequiresConfirm: true }),
    [10, 10, 10],
    0,
  ],
  ['after a trick', openWhist.with(trick), [9, 9, 9], 0],
  ['in the second trick of all-pass play', allPass([0, 20, 24]), [9, 9, 9], 1],
  ['in all-pass play for two', allPass([], 2), [10, 0, 10], 2],
  ['after the end', ended, [10, 10, 10], 2],
])('numbers of cards in the hands and the talon %s', (_, round, backs, talon) => {
  expect(Player.ALL.map((player) => StatePlayerUtils.getHandCardsLength(round, player))).toEqual(backs);
  expect(StatePlayerUtils.getDisplayTalonCardsNum(round)).toBe(talon);
});

test('a hand is drawn without the cards of the last trick, and complete at the end', () => {
  expect(StatePlayerUtils.getDisplayHandCards(openWhist.with({ turns: [0] }), 0)).toEqual([
    1, 2, 3, 4, 5, 6, 7, 27, 37,
  ]);
  expect(StatePlayerUtils.getDisplayHandCards(ended, 0)).toEqual([0, 1, 2, 3, 4, 5, 6, 7, 10, 11]);
});

test.each<[string, RoundSnapshot, boolean[]]>([
  ['nobody before the first lead', openWhist, [false, false, false]],
  ['the defenders after it', openWhist.with({ turns: [0] }), [false, true, true]],
  [
    'whoever has made an offer',
    openWhist.with({
      offers: [
        new Offer({ turn: 0, contract: 1, displayContract: 1, target: 0, owner: 0, requiredAccept: [1] }),
      ],
    }),
    [true, false, false],
  ],
  ['all at the end', ended, [true, true, true]],
])('open whist shows the cards of %s', (_, round, open) => {
  expect(Player.ALL.map((player) => StatePlayerUtils.isCardsOpen(round, player))).toEqual(open);
});

test('a defender who passed neither confirms tricks nor votes on offers', () => {
  expect(StatePlayerUtils.getRequiresConfirm(openWhist)).toEqual([0, 1]);
  expect(StateOfferUtils.getRequiredAccept(openWhist)).toEqual([0, 1]);
  expect(StateOfferUtils.getRequiredAccept(allPass([], 2))).toEqual([0, 2]);
});

test('the last trick to show is the last complete one', () => {
  expect(StateTurnUtils.lastDisplayTurn(openWhist.with({ turns: [0] }))).toBeUndefined();
  expect(StateTurnUtils.lastDisplayTurn(openWhist.with({ turns: [0, 12, 24, 1] }))?.take).toBe(0);
});

test('out of play are the cards of complete tricks and the talon cards turned up so far', () => {
  expect(StateCardUtils.getOutCards(allPass([0]))).toEqual([27]);
  expect(StateCardUtils.getOutCards(allPass([0, 23, 24, 1]))).toEqual([0, 23, 24, 27, 37]);
  expect(StateCardUtils.getOutCards(allPass([0, 23, 24, 1]), 2)).toEqual([23, 24, 27]);
});

test('a seat without a hand is an error', () => {
  const log = vi.spyOn(console, 'error').mockImplementation(() => {});
  expect(() => StatePlayerUtils.getDeal(openWhist, 3)).toThrow('`who` 3 out of bounds in getDeal');
  log.mockRestore();
});
