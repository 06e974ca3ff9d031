import type { Point } from '../components/AnimatedPoint';

/** A position in which the bidding wheel can come to rest. */
export interface SnapPoint extends Point {
  /** The contract and suit that are chosen in this position, as in "7_3". */
  readonly id: string;
}
