import { Card } from '../../model/Card';
import type { BSRawResult } from './BSRawResult';

/** A solved position, or what stands in for one. */
export interface BSResult {
  /** The card to play; -1 when the player to move holds none. */
  readonly card: Card;
  /** The tricks that the position's player still takes. */
  readonly contract: number;
  /** The tricks that fall to the others. */
  readonly current_take: number;
  /**
   * The solver gave no answer: `card` is merely legal and `contract` says nothing. Leave the result out of
   * every count, comparison, set and offer. A decision that rests on this position alone is taken as without
   * a solver, and an offer is refused.
   */
  readonly isUnsolved: boolean;
}

export const BSResult = {
  fromRaw: ({ m_best, m_playerTricks, m_e }: BSRawResult): BSResult => ({
    card: BSResult.longCardToCard(m_best),
    contract: m_playerTricks,
    current_take: m_e,
    isUnsolved: false,
  }),

  /** The solver numbers the cards by 13 for each suit, from the ace down. */
  cardToLongCard: (card: Card): number => 13 * Card.suit(card) + 7 - Card.face(card),

  longCardToCard: (long: number): Card =>
    long < 0 ? Card.NONE : 10 * Math.floor(long / 13) + 7 - (long % 13),
};
