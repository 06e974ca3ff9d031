/*
 * Checks which cards `DropService` proposes to drop from a hand of twelve, and how it lists the
 * possible pairs. Hands are written as text and turned into card numbers by `cards`.
 */
import { expect, test } from 'vitest';
import { cards } from '../../../tests/support/deals';
import { prettyPrintList } from '../utils/LangUtils';
import { DropService } from './DropService';

/**
 * Only a marker for `choose`, which passes 4 as the trump and sets the misère flag instead.
 */
const MISERE = -1;

const choose = (hand: string, trump: number) => {
  const isMisere = trump === MISERE;
  const service = new DropService(isMisere ? 4 : trump, [], true);
  return service.filter_drop(service.calc_drop(cards(hand), isMisere), isMisere, cards(hand), true);
};

// Only the first drop left by the filter is compared. The expected text has a space after each
// suit, the last one too.
test.each([
  ['drops a short weak suit', '♥AKQ87 ♣K87 ♦Q8 ♠J7', 3, '♠7,J '],
  ['drops a low card next to an ace, and a singleton', '♥KQJ1098 ♣A8 ♦K87 ♠7', 3, '♠7 ♣8 '],
  ['drops a king that the ace would take, but not a guarded one', '♠AKJ87 ♣K ♦K87 ♥AK9', 0, '♣K ♥9 '],
  ['drops the low cards if there are no trumps', '♠AKQ ♣AKQ ♦AK87 ♥A7', 4, '♦7 ♥7 '],
  ['drops the ace and the king in a misère', '♠987 ♣A987 ♦J97 ♥K7', MISERE, '♣A ♥K '],
  ['drops two cards of one suit in a misère, and keeps the lowest', '♠987 ♣987 ♦J97 ♥K98', MISERE, '♥9,K '],
])('%s', (_, hand, trump, expected) => {
  expect(prettyPrintList(choose(hand, trump)[0].cards)).toBe(expected);
});

test('keeps trumps and high cards', () => {
  const kept = choose('♠AKQ98 ♣A8 ♦K7 ♥J97', 0).flatMap((drop) => drop.cards);
  expect(kept.filter((card) => cards('♠AKQ98 ♣A').includes(card))).toEqual([]);
});

// Of the twelve cards, the known one and the two on the table drop out, which leaves nine pairs.
// With neither given, there are 12 × 11 / 2 = 66.
test('pairs a known card with each of the others, except those on the table', () => {
  const hand = cards('♠AKQ98 ♣A8 ♦K7 ♥J97');
  const drops = new DropService(0, cards('♠8 ♦K'), true).calc_drop(hand, false, 30);
  expect(drops.map((drop) => drop.cards[0]).sort((a, b) => a - b)).toEqual(cards('♠AKQ9 ♣A8 ♦7 ♥J9'));
  expect(drops.every((drop) => drop.cards[1] === 30)).toBe(true);
  expect(new DropService(0, [], true).calc_drop(hand, false)).toHaveLength(66);
});
