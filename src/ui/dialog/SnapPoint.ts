import type { Point } from '../components/AnimatedPoint';

/** A position in which the bidding wheel can come to rest. */
export interface SnapPoint extends Point {
  /** The bid that is chosen at this place of the wheel: the number of tricks and the suit, as in "7_3". */
  readonly id: string;
}
