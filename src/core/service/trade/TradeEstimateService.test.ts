/*
 * Checks what a bot bids, and which contract it declares after the drop, for hands written as card
 * texts. Each deal is built with `dealOf`, passed through `TradeEstimateService.calc` and reduced
 * by `answer` to one line with the bid and its reason. Several cases repeat a hand and change only
 * the seats, the bidding or the multiplier, so that the difference in the answer shows the effect
 * of that change.
 */
import { describe, expect, test } from 'vitest';
import { cards, dealOf } from '../../../../tests/support/deals';
import { Bid } from '../../model/Bid';
import { Convention } from '../../model/Convention';
import { Drop } from '../../model/Drop';
import type { RoundInit } from '../../model/RoundFields';
import type { RoundSnapshot } from '../../model/RoundSnapshot';
import type { EstimateReason } from './EstimateReason';
import * as TradeEstimateService from './TradeEstimateService';

/**
 * The position of a text is the seat that owns the bid. In a text such as `310`, the first digit
 * is the suit and the other two are the tricks: ten in hearts. `006` is six in spades.
 */
const bids = (...texts: string[]) => texts.map((text, seat) => Bid.create(text, seat)) as [Bid, Bid, Bid];

/**
 * A reason with details is shown by its details alone, so `ALL_PASS_BAD_COSTLIER` stands for a
 * `PASS_NOT` reason.
 */
const reasonText = (reason: EstimateReason) => ('why' in reason ? reason.why.type : reason.type);

const answer = (round: RoundSnapshot, multiplier = 1) => {
  // `bid` may be `undefined` when the declarer gives up, so `isGiveUp` is looked at first.
  const { bid, reason, isGiveUp } = TradeEstimateService.calc(round, multiplier);
  return `${isGiveUp ? 'give up' : bid?.print()}, ${reasonText(reason)}`;
};

const leningrad = Convention.createDefault('Leningrad');
const forTwo = new Convention({ ...leningrad, numPlayers: 2 });

/** Seat 0 is the last to bid, and both others have passed. */
const last = { first_round: 1, trade: bids('', 'pass', 'pass') };

describe('the highest bid of a hand', () => {
  // Columns: title, hand, changes to the deal, expected answer. Some hands appear twice on
  // purpose. ♠QJ1098 ♣K7 ♦A8 ♥7 bids six after two passes, but passes once seat 1 has bid. ♠AKQ98
  // ♣A8 ♦87 ♥7 is worth six, so it passes when the bidding opens at seven.
  test.each<[string, string, Partial<RoundInit>, string]>([
    ['five trumps from the top and an ace', '♠AKQ98 ♣A8 ♦87 ♥7', last, '♠ 6, OKAY_STRONG_HAND'],
    [
      'five trumps without the queen, plus an ace and a king',
      '♠AKJ107 ♣A8 ♦K7 ♥8',
      {},
      '♠ 6, OKAY_STRONG_HAND',
    ],
    ['the better of two long suits', '♣KQJ98 ♥J10987', last, '♣ 6, OKAY_STRONG_HAND'],
    ['seven tricks', '♥AKQ87 ♣A87 ♦K7', last, '♥ 7, OKAY_STRONG_HAND'],
    ['eight tricks', '♥AKQJ107 ♣AK ♦97', last, '♥ 8, AVERAGE_STRONG_HAND'],
    ['nine tricks', '♥AKQJ107 ♣AKQ ♦9', last, '♥ 9, STRONG_HAND'],
    ['ten tricks', '♣AKQJ10987 ♦A ♥A', last, '♣ 10, VERY_STRONG_HAND'],
    ['high cards in every suit need no trump', '♠AKQ ♣AKQ ♦AK ♥A7', last, 'NT 9, STRONG_HAND'],
    ['four aces alone are not enough', '♠A87 ♣A87 ♦A8 ♥A7', {}, 'pass, DEFAULT'],
    ['kings and queens that aces can take are not enough', '♠KJ8 ♣Q97 ♦K87 ♥J', {}, 'pass, DEFAULT'],
    ['a misère with low cards only', '♠987 ♣987 ♦87 ♥97', {}, 'misere, MISERE'],
    ['a misère with harmless gaps', '♠J97 ♣J97 ♦97 ♥87', last, 'misere, MISERE'],
    ['a misère with a single king that can be dropped', '♠987 ♣987 ♦J97 ♥K', last, 'misere, MISERE'],
    ['no misère with a single king when leading', '♠987 ♣987 ♦J97 ♥K', {}, 'pass, DEFAULT'],
    ['no misère if a suit lacks its seven', '♠987 ♣987 ♦J98 ♥97', {}, 'pass, DEFAULT'],
    ['a pass if the hand is good for an all-pass deal', '♠987 ♣987 ♦J98 ♥97', last, 'pass, ALL_PASS_GOOD'],
    [
      'a bid if the hand is bad for an all-pass deal',
      '♠QJ1098 ♣K7 ♦A8 ♥7',
      last,
      '♠ 6, ALL_PASS_BAD_COSTLIER',
    ],
    [
      'a pass with the same hand if somebody has bid',
      '♠QJ1098 ♣K7 ♦A8 ♥7',
      { first_round: 1, trade: bids('', '006', 'pass') },
      'pass, DEFAULT',
    ],
    [
      'a bid half a trick short if an all-pass deal would cost more',
      '♠KQ9 ♣AK8 ♦10 ♥AJ9',
      { first_round: 2, trade: bids('', '', 'pass') },
      '♣ 6, ALL_PASS_BAD_COSTLIER',
    ],
    [
      'high cards without a long suit are not enough to outbid others',
      '♠AQ ♣K97 ♦K7 ♥K87',
      { first_round: 2, trade: bids('', '', '006') },
      'pass, DEFAULT',
    ],
    [
      'high cards without a long suit outbid others with eight tricks',
      '♠AKQ ♣AKJ ♦A7 ♥A7',
      { first_round: 2, trade: bids('', '', '006') },
      'NT 8, AVERAGE_STRONG_HAND',
    ],
    [
      'a pass if the bidding opens at seven and the hand is worth six',
      '♠AKQ98 ♣A8 ♦87 ♥7',
      { ...last, start_bid: Bid.create('007') },
      'pass, ALL_PASS_GOOD',
    ],
  ])('%s', (_, hand, init, expected) => {
    // `init` comes last, so a row could also replace the convention.
    expect(answer(dealOf(hand, { convention: leningrad, ...init }))).toBe(expected);
  });
});

test('the dummy of a game for two always passes', () => {
  // The table above rates these cards as ten tricks in clubs, so the pass can't come from a weak
  // hand.
  const round = dealOf('♠A', { convention: forTwo, player1: cards('♣AKQJ10987 ♦A ♥A') });
  expect(answer(round.with({ trade: bids('006', '', '') }))).toBe('pass, DUMMY_PASS');
});

test('a weak hand bids to prevent an all-pass deal with multiplied scores', () => {
  // Both answers use this one deal, so only the multiplier can turn the pass into a bid.
  const round = dealOf('♠J8 ♣KQ ♦A10 ♥A1098', { ...last, convention: leningrad });
  expect(answer(round)).toBe('pass, DEFAULT');
  expect(answer(round, 3)).toBe('♥ 6, ALL_PASS_BAD_EXPENSIVE');
});

describe('the contract of a declarer after the drop', () => {
  // The number is `first_round`, the seat that leads. The first two rows differ only in it: when
  // seat 0 leads, its 5 hearts, 2 clubs and 1 diamond are eight sure tricks without trumps. In the
  // fifth row from the end of the bidding order, spades rank below hearts, so after a bid of six
  // hearts a spade contract needs seven.
  test.each([
    ['as many tricks as the hand takes', '♥AKQJ10 ♣AK7 ♦A7', '306', 1, '♥ 8, AVERAGE_STRONG_HAND'],
    [
      'no trump if the declarer leads and has enough sure tricks',
      '♥AKQJ10 ♣AK7 ♦A7',
      '306',
      0,
      'NT 8, AVERAGE_STRONG_HAND',
    ],
    ['never lower than the bid', '♠AK987 ♣K8 ♦J97', '006', 0, '♠ 6, DEFAULT'],
    [
      'one more trick in a suit that ranks below the bid',
      '♠AK987 ♣AK ♦A97',
      '306',
      1,
      '♠ 7, OKAY_STRONG_HAND',
    ],
    ['a bid of ten stays as it is', '♠AKQJ1098 ♣A ♦A7', '310', 1, '♥ 10, STRONG_HAND'],
    ['giving up if two tricks are missing', '♠KJ1098 ♣A8 ♦987', '007', 0, 'give up, DEFAULT'],
  ] as const)('%s', (_, hand, bid, first_round, expected) => {
    const round = dealOf(hand, {
      convention: leningrad,
      first_round,
      trade: bids(bid, 'pass', 'pass'),
      is_phase_talon_show: true,
    });
    // Dropping the talon itself leaves the declarer with exactly the ten cards of the row. The
    // talon is only known once the deal exists, so the drop is added afterwards.
    expect(answer(round.with({ drop: Drop.create(round.talon) }))).toBe(expected);
  });

  test('the contract no longer counts on the talon', () => {
    const hand = '♥AKQ87 ♣A87 ♦K7';
    // Before the drop, the same ten cards are worth one trick more than below, where the talon has
    // brought nothing.
    expect(answer(dealOf(hand, last))).toBe('♥ 7, OKAY_STRONG_HAND');
    const trade = bids('306', 'pass', 'pass');
    const round = dealOf(hand, { first_round: 1, trade, is_phase_talon_show: true });
    expect(answer(round.with({ drop: Drop.create(round.talon) }))).toBe('♥ 6, OKAY_STRONG_HAND');
  });
});
