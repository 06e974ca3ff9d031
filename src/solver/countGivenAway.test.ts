import { expect, test } from 'vitest';
import { cards, playOf } from '../../tests/support/deals';
import type { Player } from '../core/model/Player';
import { countGivenAway } from './countGivenAway';

const others = {
  player1: cards('♠108 ♣QJ10 ♦KJ10 ♥QJ'),
  player2: cards('♠QJ ♣AK8 ♦AQ8 ♥KA'),
  talon: cards('♠A ♦9'),
  is_phase_open: true,
};

test.each<[string, string, Player, string, string, number]>([
  ['a misère player who stays below gives nothing away', 'misere', 2, '♠Q', '♠9', 0],
  ['a misère player takes a trick without need', 'misere', 2, '♠Q', '♠K', 1],
  ['a declarer leads the wrong suit', '006', 0, '', '♠K', 1],
  ['a defender leads the wrong suit', '006', 1, '', '♥J', 1],
])('%s', (_, contract, first_round, played, card, expected) => {
  const round = playOf('♠K97 ♣97 ♦7 ♥78910', contract, 0, played, { ...others, first_round });
  expect(countGivenAway(round, cards(card)[0]!)).toBe(expected);
});
