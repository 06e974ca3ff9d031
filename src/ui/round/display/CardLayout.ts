import type { Point } from '../../components/AnimatedPoint';
import type { CardPositionID } from './CardPositionID';

/** A card's place on the table, its rotation, opacity and depth. */
export interface CardLayout {
  /** The upper left corner of the card, relative to the table's view. */
  readonly point: Point;
  /** A value of 1 turns the card by 15 degrees clockwise. */
  readonly rotation: number;
  /** The opacity. A card with 0 fades out while it moves. */
  readonly alpha: number;
  readonly id: CardPositionID;
  /** Cards with a higher depth cover the others. If it is left out, the card keeps its depth. */
  readonly depth?: number;
}
