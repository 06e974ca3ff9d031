import type { Card } from '../../core/model/Card';

/** What a misère player may hold: the twelve cards that no defender was dealt. */
export interface MisereLogData {
  readonly total_cards: readonly Card[];
  /** Those of them that are out of play. */
  readonly removed_cards: readonly Card[];
}
