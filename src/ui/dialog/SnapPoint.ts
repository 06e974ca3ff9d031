import type { Point } from '../components/AnimatedPoint';

/** A place where the bidding wheel comes to rest. */
export interface SnapPoint extends Point {
  /** Its contract and suit, as in "7_3". */
  readonly id: string;
}
