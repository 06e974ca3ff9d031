import { clockTick } from '../../platform/haptics';

interface HapticsModelInput {
  /** Descending. */
  readonly points: readonly number[];
  readonly isHapticsEnabled: boolean;
}

/** Movements are heeded in steps of so many points. */
const STEP = 5;

/** Ticks each time a value that moves passes the middle between two points. */
export class HapticsModel {
  readonly #input: HapticsModelInput;
  #lastValue: number | undefined;

  constructor(input: HapticsModelInput) {
    this.#input = input;
  }

  /** -1 on a point, where nothing is to be crossed, and beyond the first and the last. */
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
