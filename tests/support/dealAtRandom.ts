/*
 * Draws three hands and the talon, card by card, from a copy of the deck; fields in `init` then
 * replace those of the result.
 */
import { Card } from '../../src/core/model/Card';
import type { Convention } from '../../src/core/model/Convention';
import type { RoundInit } from '../../src/core/model/RoundFields';
import { RoundState } from '../../src/core/model/RoundState';

/** Deals random cards. `random` returns numbers from 0 to 1, like `Math.random`. */
export function dealAtRandom(
  convention: Convention,
  random: () => number,
  roundNum = 0,
  init: Partial<RoundInit> = {},
): RoundState {
  const deck = [...Card.CARDS];
  // Drawn cards leave the deck, so none comes twice: with 32 left, 0.5 takes index 16.
  const deal = (count: number) =>
    Array.from({ length: count }, () => deck.splice(Math.floor(random() * deck.length), 1)[0]);
  return new RoundState({
    convention,
    roundNum,
    player0: deal(10),
    player1: deal(10),
    player2: deal(10),
    talon: deal(2),
    first_round: roundNum % (convention.numPlayers === 2 ? 2 : 3),
    ...init,
  });
}
