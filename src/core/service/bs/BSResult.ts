import { Card } from '../../model/Card';
import type { BSRawResult } from './BSRawResult';

/** The solver's answer for a position, or a substitute if there is none (`isUnsolved`). */
export interface BSResult {
  /** The best card, or -1 if the current player holds none. */
  readonly card: Card;
  /** Number of tricks that `BSRequest.player` still takes. */
  readonly contract: number;
  /** Number of tricks that the opponents of `BSRequest.player` still take. */
  readonly current_take: number;
  /**
   * The solver gave no answer: `card` is just any legal card, and `contract` means nothing. Leave such a
   * result out of all statistics and comparisons. If a decision depends on it alone, decide as if there were
   * no solver, and refuse offers.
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

  /** Converts a card to the solver's numbering: 13 numbers for each suit, beginning with the ace. */
  cardToLongCard: (card: Card): number => 13 * Card.suit(card) + 7 - Card.face(card),

  longCardToCard: (long: number): Card =>
    long < 0 ? Card.NONE : 10 * Math.floor(long / 13) + 7 - (long % 13),
};
