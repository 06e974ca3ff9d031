/*
 * Checks which cards the rules propose for hand-written positions. `playOf` builds a round from a
 * hand, a contract and the cards already played, `ProbeService.calc` runs on it, and `propose`
 * turns the result into a short string. The strings hold the rule numbers used in the providers,
 * so renumbering a rule or changing the order of proposals breaks the cases here.
 */
import { afterEach, describe, expect, test, vi } from 'vitest';
import { cards, playOf } from '../../../../tests/support/deals';
import { nativeRandom, setRandomSource } from '../../../platform/random';
import { AllPassModeImpl } from '../../model/AllPassModeImpl';
import { Card } from '../../model/Card';
import { Convention } from '../../model/Convention';
import type { RoundInit } from '../../model/RoundFields';
import type { RoundSnapshot } from '../../model/RoundSnapshot';
import * as ProbeService from './ProbeService';

/** Lists the proposed cards with the numbers of their rules, and "!" if the solver isn't asked. */
const propose = (round: RoundSnapshot, mode?: AllPassModeImpl) =>
  ProbeService.calc(round, mode)
    .map((result) => {
      // A proposal may be `undefined`, for example if the card would be illegal. It is shown as
      // "none", so that it still counts in the comparison.
      if (result?.origin.type !== 'PROBE') return 'none';
      const { reason, isExplicit } = result.origin;
      return `${Card.toString(result.card)} ${reason}${isExplicit ? '!' : ''}`;
    })
    .join(', ');

/**
 * Options for a deal in which seat 1 or 2 leads to the first trick. The player who has to choose a card is
 * always seat 0.
 */
const LEADS_1 = { first_round: 1 };
/**
 * Seat 2 plays just before seat 0, so here seat 0 is second to play. With `LEADS_1`, two cards are
 * on the table and seat 0 is last.
 */
const LEADS_2 = { first_round: 2 };

// The number after the hand is the declarer's seat: 0 makes the tested player the declarer, 1 puts
// the declarer next in turn, and 2 puts the declarer just before. Rule numbers from 111 up come
// from the closed-card rules. Numbers from 1 to 5 show that those proposed nothing and the general
// rules took over.
describe('a contract in spades with closed cards', () => {
  test.each<[string, string, 0 | 1 | 2, string, string, Partial<RoundInit>]>([
    ['the declarer draws trumps with the ace', '♠AQJ98 ♣AK7 ♦8 ♥7', 0, '', '♠A 112', {}],
    [
      'the declarer leads short suits first without the ace of trumps',
      '♠KQJ98 ♣AK7 ♦8 ♥7',
      0,
      '',
      '♦8 4, ♥7 4, ♣A 4',
      {},
    ],
    ['the declarer wins with the lowest possible card', '♠KQJ98 ♣7 ♦7JQA', 0, '♦9 ♦10', '♦J 113!', LEADS_1],
    ['the declarer loses with the lowest card', '♠KQJ98 ♣A7 ♦78K', 0, '♦9 ♦A', '♦7 113!', LEADS_1],
    ['the declarer trumps higher than a defender', '♠KQJ98 ♣AK789', 0, '♦9 ♠10', '♠J 114!', LEADS_1],
    ['the declarer plays low in second place', '♠KQJ98 ♣AK7 ♦8A', 0, '♦9', '♦8 1', LEADS_2],
    [
      'the declarer follows with the highest trump if there is a gap',
      '♠KQ98 ♣AK7 ♦8A7',
      0,
      '♠10',
      '♠K 1',
      LEADS_2,
    ],
    ['a defender leads a singleton', '♠789 ♣8 ♦AK987 ♥8', 1, '', '♥8 116', {}],
    ['a defender leads an ace with the king', '♠789 ♣AK7 ♦A87J', 1, '', '♣A 117', {}],
    ['a defender leads low if the declarer plays next', '♠789 ♣Q87 ♦A87J', 1, '', '♠7 3, ♣7 3, ♦7 3', {}],
    ['a defender leads high if the declarer plays last', '♠789 ♣Q87 ♦A87J', 2, '', '♣Q 4, ♦A 4', {}],
    [
      'a defender beats the declarer with the lowest possible card',
      '♠789 ♣QJ7 ♦A87 ♥7',
      2,
      '♣9',
      '♣J 113',
      LEADS_2,
    ],
    ['a defender trumps with the lowest trump', '♠789 ♣QJ7 ♦A87J', 2, '♥9', '♠7 5', LEADS_2],
    ['a defender discards low cards', '♣QJ798 ♦A879J', 2, '♥9', '♣7 2, ♦7 2', LEADS_2],
  ])('%s', (_, hand, declarer, played, expected, init) => {
    expect(propose(playOf(hand, '006', declarer, played, init))).toBe(expected);
  });

  // The random source is shared by the whole module, so it is put back after each case, even a
  // failed one.
  afterEach(() => setRandomSource(nativeRandom));

  // Both values are chosen around the limit of 0.5: above it the ace is led, otherwise the king.
  test.each([
    [0.6, '♠A 111'],
    [0.4, '♠K 111'],
  ])('the declarer leads the ace or the king of trumps at random', (chance, expected) => {
    setRandomSource(() => chance);
    expect(propose(playOf('♠AK987 ♣AK7 ♦8 ♥7', '006', 0))).toBe(expected);
  });
});

// Both ♣A and ♦A are sure tricks. Clubs come first in `Suit.ALL`, so ♣A is proposed, and as an
// explicit move.
test('the declarer takes a sure trick if there are no trumps', () => {
  expect(propose(playOf('♠KQJ9 ♣AK7 ♦A8 ♥7', '406', 0))).toBe('♣A 115!');
});

// The same hand leads its single ♥8 by rule 116 while the cards are closed. With open cards only
// the general rules answer, with the lowest card of each suit, since the declarer plays next.
test('general rules apply if the cards are open', () => {
  const round = playOf('♠789 ♣8 ♦AK987 ♥8', '006', 1, '', { is_phase_open: true });
  expect(propose(round)).toBe('♠7 3, ♣8 3, ♦7 3, ♥8 3');
});

// These cases also give the talon. ♠K is explicit as a discard because it is the first trick and
// the cards are closed. After ♠8, ♠7 stays under and comes first, followed by the winning cards
// from low to high, as seat 0 isn't last. The defender gets only the general rule 5, because the
// misère rules cover the declarer alone.
describe('misère', () => {
  test.each<[string, string, 0 | 1, string, string, string, Partial<RoundInit>]>([
    ['the declarer leads the lowest card of a safe suit', '♠789 ♣79J ♦79J ♥K', 0, '♠KA', '', '♠7 10', {}],
    ['the declarer leads a dangerous singleton first', '♠79J ♣789 ♦79J ♥9', 0, '♠K ♥A', '', '♥9 12', {}],
    ['the declarer leads a single eight first', '♠79J ♣789 ♦79J ♥8', 0, '♥KA', '', '♥8 13', {}],
    ['the declarer leads the suit with the smallest gap', '♠7910 ♣79J ♦79 ♥8K', 0, '♠KA', '', '♦9 11', {}],
    ['the declarer discards the worst card', '♠79K ♣79J ♦7910J', 0, '♥KA', '♥9', '♠K 21!', LEADS_2],
    [
      'the declarer may follow with any card of the suit',
      '♠79K ♣79J ♦79J ♥8',
      0,
      '♥KA',
      '♠8',
      '♠7 31, ♠9 31, ♠K 31',
      LEADS_2,
    ],
    ['a defender plays any card before the hands are open', '♠79K ♣79J ♦79J ♥8', 1, '♥KA', '', '♠7 5', {}],
  ])('%s', (_, hand, declarer, talon, played, expected, init) => {
    expect(propose(playOf(hand, 'misere', declarer, played, { talon: cards(talon), ...init }))).toBe(
      expected,
    );
  });
});

/**
 * The two conventions stand for a hidden and a shown talon in all-pass deals. The cases for rules
 * 14 and 5, which depend on the talon being in view, use `shown`.
 */
const hidden = Convention.createDefault('Rostov');
const shown = Convention.createDefault('Leningrad');
const TALON = { convention: shown, first_round: 1, talon: cards('♠Q ♦K') };
/**
 * Later keys win in a spread, so this keeps the talon of `TALON` but replaces its convention and
 * first seat. A game for four makes a hand that can follow suit skip the quality rules and answer
 * with rule 101.
 */
const FOUR = { ...TALON, convention: new Convention({ ...shown, numPlayers: 4 }), first_round: 2 };

/**
 * After the hand and the cards played, each case has the cards that an EASY bot considers, and then the card
 * that better bots play.
 */
test.each<[string, string, string, string, string, Partial<RoundInit>]>([
  ['ducks as high as it can', '♠79JQ ♣78 ♦78 ♥78', '♠10', '♠9 110', '♠9 100!', LEADS_2],
  [
    'gets rid of a high card if it cannot take the trick',
    '♠79J ♣78 ♦78A ♥78',
    '♠A',
    '♠J 12!',
    '♠J 100!',
    LEADS_2,
  ],
  [
    'takes with the highest card if it has to take the trick',
    '♠JQA ♣78 ♦78 ♥7810',
    '♠8 ♠10',
    '♠A 13!',
    '♠A 100!',
    LEADS_1,
  ],
  ['plays its only card of the suit', '♠J ♣789 ♦78A ♥789', '♠10', '♠J 11!', '♠J 50!', LEADS_2],
  ['discards from a short suit', '♠8K ♣789A ♦78910', '♥10 ♥Q', '♠K 21', '♠K 50!', LEADS_1],
  ['discards a single card', '♠10 ♣789A ♦78910A', '♥10 ♥Q', '♠10 20', '♠10 60!', LEADS_1],
  ['discards from the worst suit', '♠8KA ♣789A ♦JKA', '♥10 ♥Q', '♠A 666', '♠A 50!', LEADS_1],
  [
    "discards if it has run out of the talon card's suit",
    '♣78910 ♦78Q ♥78A',
    '♠10 ♠J',
    '♦Q 14!',
    '♥A 30!',
    TALON,
  ],
  ['ducks under the talon card in a game for four', '♠8A ♣78 ♦78 ♥78910', '♠10', '♠8 101', '♠8 100!', FOUR],
  ['leads a high singleton', '♠789 ♣79J ♦789 ♥Q', '', '♥Q 20', '♠7 40!', {}],
  ['leads a safe suit', '♠810QK ♣78 ♦78 ♥78', '', '♣8 6, ♦8 6, ♥8 6, ♠8 4', '♣7 40!', {}],
  ['leads low', '♣7QK ♦78QKA ♥8A', '', '♦7 72, ♣7 4, ♥8 4', '♥8 25!', { talon: cards('♠8 ♥J') }],
  [
    'leads a suit that one opponent has run out of',
    '♠9JKA ♣810JK ♦7J',
    '♣7 ♥K ♣K',
    '♣J 71, ♠9 4, ♣8 4, ♦7 4',
    '♦7 0',
    LEADS_1,
  ],
  [
    'gives the lead away if one higher card is left',
    '♠8910 ♣810QA ♥10JQ',
    '♣8 ♣J ♣9 ♥10 ♥9 ♥A',
    '♣10 5!',
    '♠10 50!',
    { ...TALON, first_round: 0, talon: cards('♣7 ♥K') },
  ],
])('in an all-pass deal, a bot %s', (_, hand, played, easy, better, init) => {
  // `init` is spread last, so a case can replace the hidden convention and the default talon.
  const round = playOf(hand, 'pass', 0, played, { convention: hidden, talon: cards('♦Q ♥J'), ...init });
  expect(propose(round, AllPassModeImpl.Probe(false))).toBe(easy);
  // Better bots rank the whole hand, and only the first card is compared. A number with "!" is the
  // solver's rating of a `Good` card; "0" without it, as for ♦7, marks a card with another rating.
  expect(propose(round, AllPassModeImpl.Probe(true)).split(', ')[0]).toBe(better);
});

// Leaving out the mode has to give the same proposals as `Regular`. Both calls run under the same
// spy, so a single warning also shows that naming the mode keeps the console quiet.
test('an all-pass deal without a mode is played by the simple rules, with a warning', () => {
  const warn = vi.spyOn(console, 'warn').mockImplementation(() => {});
  const round = playOf('♠JQA ♣78 ♦78 ♥7810', 'pass', 0, '', { convention: hidden, talon: cards('♦Q ♥J') });
  expect(propose(round)).toBe(propose(round, AllPassModeImpl.Regular));
  expect(warn).toHaveBeenCalledOnce();
  warn.mockRestore();
});
