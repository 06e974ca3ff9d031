import type { Card } from '../../core/model/Card';

/** The cards that the declarer of a misère may hold: the twelve that neither defender was dealt. */
export interface MisereLogData {
  readonly total_cards: readonly Card[];
  /**
   * The cards of `total_cards` that the declarer has played, and all cards of a suit that the declarer
   * couldn't follow.
   */
  readonly removed_cards: readonly Card[];
}
