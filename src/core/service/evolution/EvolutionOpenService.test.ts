/*
 * Solves one fixed deal, in which the defenders' cards are open, from the seat of the declarer or
 * of a defender. What varies is how much the player to move can know about the drop, which decides
 * whether there is one result or one for each likely drop. The weights of drops are tested
 * separately.
 */
import { expect, test } from 'vitest';
import { cards, playOf } from '../../../../tests/support/deals';
import { Drop } from '../../model/Drop';
import { Offer } from '../../model/Offer';
import * as EvolutionOpenService from './EvolutionOpenService';

const DEFENDER = '♠AK10 ♣QJ9 ♦1087 ♥9';
const PARTNER = '♠Q97 ♣K87 ♦KJ9 ♥J';
const DECLARER = '♠J8 ♣A10 ♦AQ ♥AKQ10';

/** Hearts are trumps; the declarer took the seven and the eight from the talon. */
const openOf = (declarer: 0 | 1, played: string, drop = '♠J8') =>
  playOf(declarer === 0 ? DECLARER : DEFENDER, '306', declarer, played, {
    is_phase_open: true,
    talon: cards('♥87'),
    player1: cards(declarer === 0 ? DEFENDER : DECLARER),
    player2: cards(PARTNER),
  }).with({ drop: Drop.create(cards(drop)) });

const offer = new Offer({
  turn: 0,
  contract: 9,
  displayContract: 9,
  owner: 1,
  target: 1,
  requiredAccept: [0, 1, 2],
});

// In the last row, the declarer trumps ♠A with ♥7 and so has no spades. ♠J and ♠8 were never
// played, so these two cards must be the drop.
test.each([
  ['the declarer knows all cards', openOf(0, '♥A ♥9 ♥J'), 'Player knows all cards'],
  [
    'a defender knows all cards after an offer by the declarer',
    openOf(1, '♠A ♠J ♠7', '♣10 ♥7').with({ offers: [offer] }),
    'Defender knows all cards',
  ],
  [
    'a defender can work out the drop if the declarer has run out of both suits',
    openOf(1, '♠A ♥7 ♠7 ♦A'),
    'All cards deduced',
  ],
])('%s', async (_, round, comment) => {
  const results = await EvolutionOpenService.calc(round);
  expect(results.map((result) => result.comment)).toEqual([expect.stringContaining(comment)]);
});

// The first row has all six pairs of ♠8, ♠J, ♣10 and ♦Q. In the second, the declarer plays ♠8 and
// then trumps ♠K, so ♠J must be gone and only its partner is open.
test.each([
  ['before the first card', '', ['♠8,J', '♠8 ♣10', '♠J ♣10', '♠8 ♦Q', '♠J ♦Q', '♣10 ♦Q']],
  ['when one card must have been dropped', '♠A ♠8 ♠7 ♠K ♥7 ♠9 ♣A', ['♠J ♣10', '♠J ♦Q']],
])('a defender considers every likely drop %s', async (_, played, drops) => {
  const results = await EvolutionOpenService.calc(openOf(1, played, '♠J ♣10'));
  expect(results.map(({ state }) => state.drop!.print().replace(/ \(.*/, ''))).toEqual(drops);
});

// The weight of a drop counts, not its index: 3 lies (3 - 2) / (6 - 2) = 0.25 of the way from 2 to
// 6, which gives 0.75, or 0.25 in a misère.
test.each([
  [false, [1, 0.75, 0]],
  [true, [0, 0.25, 1]],
])('weighs drops by their position in the list, misère: %s', (misere, weights) => {
  const drops = [2, 3, 6].map((weight) => new Drop({ cards: [0, 1], weight }));
  expect(drops.map((drop) => EvolutionOpenService.calcWeight(drop, drops, misere))).toEqual(weights);
});
