import { clockTick } from '../../platform/haptics';

interface HapticsModelInput {
  /** The values at which the wheel can come to rest, from high to low. */
  readonly points: readonly number[];
  readonly isHapticsEnabled: boolean;
}

/** Positions of the bidding wheel are rounded to multiples of this, in points. */
const STEP = 5;

/**
 * Makes the device vibrate briefly each time the bidding wheel passes the middle between two positions in
 * which it can come to rest.
 */
export class HapticsModel {
  readonly #input: HapticsModelInput;
  #lastValue: number | undefined;

  constructor(input: HapticsModelInput) {
    this.#input = input;
  }

  /**
   * Returns the index of the nearest point. Returns -1 for a value that is exactly on a point, and for one
   * beyond the first or last point.
   */
  getNearestPointIndex(value: number | undefined): number {
    if (value === undefined) return -1;
    const { points } = this.#input;
    const index = points.findIndex((point, i) => i > 0 && point < value && value < points[i - 1]);
    if (index === -1) return -1;
    return points[index - 1] - value <= value - points[index] ? index - 1 : index;
  }

  updateValue(value: number): void {
    const rounded = Math.round(value / STEP) * STEP;
    const last = this.#lastValue;
    if (rounded === last) return;
    this.#lastValue = rounded;
    const index = this.getNearestPointIndex(rounded);
    const lastIndex = this.getNearestPointIndex(last);
    const isCrossed = index !== lastIndex && index !== -1 && lastIndex !== -1;
    if (isCrossed && this.#input.isHapticsEnabled) clockTick();
  }
}
