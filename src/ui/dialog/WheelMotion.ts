import { type Touch, watchTouches } from '../../platform/touch';
import { AnimatedPoint, type Point } from '../components/AnimatedPoint';

/** When the user lets go, the wheel moves on as far as the finger would have moved in this time, in ms. */
const MOMENTUM = 100;
const SNAP_TIME = 250;
/** How much the wheel still follows the finger beyond its ends, as a share of the finger's movement. */
const RESISTANCE = 0.3;
const PRESS_SLOP = 8;

interface WheelMotionInput {
  /** The positions in which the wheel can come to rest. They form a grid from (0, 0) to the last one. */
  readonly points: readonly Point[];
  /** Distance on the screen between two neighbouring positions of the wheel, in points. */
  readonly step: number;
  /** The point in the wheel's view where the chosen contract and suit are. */
  readonly center: Point;
  /** Called when the wheel begins to move to one of its positions, with the index of that position. */
  readonly onSnap: (index: number) => void;
}

/**
 * Lets the user drag the bidding wheel in both directions. When released, it moves to the nearest position.
 */
export class WheelMotion {
  readonly pan = new AnimatedPoint();
  readonly #input: WheelMotionInput;
  #panStart: Point = { x: 0, y: 0 };
  #touchStart: Point = { x: 0, y: 0 };
  #isDragging = false;
  #velocity: Point = { x: 0, y: 0 };

  constructor(input: WheelMotionInput) {
    this.#input = input;
  }

  /** Follows touches on a view. Returns a function that ends this. */
  attach(view: unknown): () => void {
    const stop = watchTouches(view, {
      start: (point) => this.#start(point),
      move: (touch) => this.#move(touch),
      end: () => this.#end(),
      activate: () => {},
    });
    return () => {
      stop();
      this.pan.stop();
    };
  }

  snapTo(index: number): void {
    const { points, onSnap } = this.#input;
    const point = points[index];
    if (!point) return;
    onSnap(index);
    this.pan.moveTo(point, SNAP_TIME, () => {});
  }

  #start(point: Point): boolean {
    this.pan.stop();
    this.#panStart = this.pan.value;
    this.#touchStart = point;
    this.#isDragging = false;
    return true;
  }

  #move({ dx, dy, vx, vy }: Touch): void {
    this.#isDragging ||= Math.hypot(dx, dy) >= PRESS_SLOP;
    this.#velocity = { x: vx, y: vy };
    const { x, y } = this.#panStart;
    const { points } = this.#input;
    const last = points.at(-1)!;
    this.pan.setValue({ x: resist(x + dx, last.x), y: resist(y + dy, last.y) });
  }

  #end(): void {
    const { x, y } = this.pan.value;
    if (!this.#isDragging) {
      const { x: column, y: row } = this.#touchedSign();
      this.snapTo(this.#nearest({ x: x - column, y: y - row }));
      return;
    }
    this.snapTo(this.#nearest({ x: x + this.#velocity.x * MOMENTUM, y: y + this.#velocity.y * MOMENTUM }));
  }

  /**
   * Returns how far the touched contract or suit is from the chosen one. Contracts are only in the middle row
   * of the wheel, and suits only in the middle column. For a touch anywhere else, returns (0, 0), which
   * changes nothing.
   */
  #touchedSign(): Point {
    const { center, step } = this.#input;
    const x = Math.round((this.#touchStart.x - center.x) / step) * step;
    const y = Math.round((this.#touchStart.y - center.y) / step) * step;
    return x === 0 || y === 0 ? { x, y } : { x: 0, y: 0 };
  }

  #nearest({ x, y }: Point): number {
    const distances = this.#input.points.map((point) => Math.hypot(point.x - x, point.y - y));
    return distances.indexOf(Math.min(...distances));
  }
}

/**
 * Makes the wheel follow the finger more slowly beyond its ends. They are at 0 and at `last`, which is
 * negative.
 */
function resist(value: number, last: number): number {
  if (value > 0) return value * RESISTANCE;
  return value < last ? last + (value - last) * RESISTANCE : value;
}
