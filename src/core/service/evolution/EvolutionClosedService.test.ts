/*
 * Plays out short sequences of cards with `playOf` and checks the layouts that `calc` guesses for
 * the hidden hands. The properties of each result are checked instead of exact deals, so the
 * guessing can be tuned without rewriting the expectations. Positions that `calc` must refuse come
 * last.
 */
import { expect, test } from 'vitest';
import { cards, playOf } from '../../../../tests/support/deals';
import { Card } from '../../model/Card';
import type { RoundSnapshot } from '../../model/RoundSnapshot';
import * as EvolutionClosedService from './EvolutionClosedService';

const HAND = '♠AK7 ♣QJ9 ♦1087 ♥9';
const DECLARER = '♠A ♣AK7 ♦AQJ98 ♥9';

/** Whether the guessed hands fit the cards played so far, and the current player's own hand is unchanged. */
const isPossible = (layout: RoundSnapshot, round: RoundSnapshot) =>
  layout.isValidFinal && layout.player0.join() === round.player0.join();

test.each([
  ['a defender before the first trick', HAND, '306', 1, '', 40],
  ['a defender who follows suit', HAND, '206', 2, '♠Q', 40],
  ['a defender against a contract without trumps', HAND, '407', 1, '♠A ♠8 ♠9', 70],
  ['a defender against a declarer who has trumped', HAND, '307', 1, '♠A ♥7 ♠9 ♣A ♣7', 70],
  ['a defender against a declarer whose cards do not fit the bid', HAND, '310', 1, '♣Q ♣7 ♣8', 70],
  ['the declarer', DECLARER, '207', 0, '♦A ♦7 ♥7', 70],
])('guesses the hidden hands for %s', async (_, hand, contract, declarer, played, most) => {
  // With `first_round` at 2, seat 2 leads ♠Q, so that it is then the turn of seat 0, whose hand is
  // given.
  const round = playOf(hand, contract, declarer, played, {
    talon: cards('♠J ♥J'),
    first_round: played === '♠Q' ? 2 : 0,
  });
  const results = await EvolutionClosedService.calc(round);
  expect(results.length).toBeGreaterThan(4);
  // The limit is looked up by `round.turn`: 40 during the first trick, 70 in the second.
  expect(results.length).toBeLessThanOrEqual(most);
  for (const { state, card } of results) {
    expect(isPossible(state, round)).toBe(true);
    // A card that has been played can't have been dropped as well.
    expect(state.drop!.cards.filter((dropped) => round.turns.includes(dropped))).toEqual([]);
    expect(round.availableMoves).toContain(card);
  }
  const again = await EvolutionClosedService.calc(round);
  expect(again.map(({ comment }) => comment)).toEqual(results.map(({ comment }) => comment));
});

test('assumes that the declarer has trumps and a hand worth the bid', async () => {
  const results = await EvolutionClosedService.calc(playOf(HAND, '308', 1, '', { talon: cards('♠J ♣K') }));
  for (const { state, origin } of results) {
    // The talon holds no hearts, so the minimum stays at 3 - 0 = 3.
    expect(Card.ofSuit(state.player1, 3).length).toBeGreaterThanOrEqual(3);
    // The first, strict pass skips hands that weigh less than the bid minus two: 8 - 2 = 6.
    expect(origin).toMatchObject({ comment: { weight: expect.toSatisfy((weight: number) => weight >= 6) } });
  }
});

test.each([
  ['a misère', playOf(HAND, 'misere', 1)],
  ['open cards', playOf(HAND, '306', 1, '♠A', { is_phase_open: true })],
])('refuses %s', async (_, round) => {
  await expect(EvolutionClosedService.calc(round)).rejects.toThrow();
});
