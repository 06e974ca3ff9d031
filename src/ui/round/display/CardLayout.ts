import type { Point } from '../../components/AnimatedPoint';
import type { CardPositionID } from './CardPositionID';

/** A place for a card. */
export interface CardLayout {
  /** Of its upper left corner. */
  readonly point: Point;
  /** 1 stands for 15 degrees clockwise. */
  readonly rotation: number;
  /** 0 lets it vanish on its way. */
  readonly alpha: number;
  readonly id: CardPositionID;
  /** Cards with a higher one lie before it. Absent: as before. */
  readonly depth?: number;
}
