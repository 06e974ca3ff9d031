/*
 * Checks which holdings of one suit are listed for the hidden hand of seat 1, first with nothing
 * known about the suit and then with cards played that force or exclude some.
 */
import { expect, test } from 'vitest';
import { cards, playOf } from '../../../../../tests/support/deals';
import { Card } from '../../../model/Card';
import { SuitSequenceBuilder } from './SuitSequenceBuilder';

const HAND = '♠AKQJ1098 ♣A87';
const print = (sequences: readonly (readonly Card[])[]) =>
  sequences.map((sequence) => sequence.map((card) => Card.toString(card).slice(1)).join(' '));

function guess(played = ''): SuitSequenceBuilder {
  const round = playOf(HAND, '306', 1, played, { talon: cards('♣Q9') });
  return new SuitSequenceBuilder({ round, vsPlayer: 1, otherPlayer: 2, talon: round.talon });
}

test('lists strong and weak sequences of a suit', () => {
  expect(print(guess().listStrong(2, 8))).toEqual([
    '',
    'A',
    'Q A',
    '10 Q A',
    '8 10 Q A',
    '7 8 10 Q A',
    '7 8 10 Q K A',
    '7 8 10 J Q K A',
    '7 8 9 10 J Q K A',
  ]);
  // The last two entries are equal, as the ace is left out even at length eight.
  // `combineSequences` removes such duplicates.
  expect(print(guess().listWeak(2, 8))).toEqual([
    '',
    '7',
    '7 9',
    '7 9 K',
    '7 9 J K',
    '7 8 9 J K',
    '7 8 9 10 J K',
    '7 8 9 10 J Q K',
    '7 8 9 10 J Q K',
  ]);
});

// In the last row, seat 2 doesn't follow clubs, so ♣10, ♣J and ♣K must all be with seat 1, even
// though this exceeds the maximum length of 2.
test.each([
  ['contains the cards that the hand has played', '♠A ♥7 ♥8', 3, ['7', '7', '7 A']],
  ['contains no card that others have played or that is visible', '♣A ♣K ♣J', 1, ['K', 'K', '10 K']],
  ['contains all cards that the third hand cannot hold', '♣A ♣K ♦7', 1, ['10 J K', '10 J K', '10 J K']],
])('a sequence %s', (_, played, suit, sequences) => {
  expect(print(guess(played).listStrong(suit, 2))).toEqual(sequences);
});
