import type { Card } from './Card';
import type { Player } from './Player';

/** A card and the seat that plays it. */
export interface Move {
  readonly card: Card;
  readonly owner: Player;
}
