import { clockTick } from '../../platform/haptics';

interface HapticsModelInput {
  /** The values at which the wheel can come to rest, from high to low. */
  readonly points: readonly number[];
  readonly isHapticsEnabled: boolean;
}

/** Values are rounded to multiples of this, in points. */
const STEP = 5;

/** Makes the device tick each time a moving value passes the middle between two of the points. */
export class HapticsModel {
  readonly #input: HapticsModelInput;
  #lastValue: number | undefined;

  constructor(input: HapticsModelInput) {
    this.#input = input;
  }

  /** Returns -1 for a value that is exactly on a point, or beyond the first or the last one. */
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
