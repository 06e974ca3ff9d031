import { type Touch, watchTouches } from '../../platform/touch';
import { AnimatedPoint, type Point } from '../components/AnimatedPoint';

/** How far a wheel runs on when it is let go, in ms at the finger's speed. */
const MOMENTUM = 100;
const SNAP_TIME = 250;
/** Beyond its last place the wheel follows only so much of the way. */
const RESISTANCE = 0.3;
const PRESS_SLOP = 8;

interface WheelMotionInput {
  /** In rows and columns; the last lies furthest from the first. */
  readonly points: readonly Point[];
  /** From one point to the next. */
  readonly step: number;
  /** Of the view: what stands there is chosen. */
  readonly center: Point;
  /** The place to which the wheel now runs. */
  readonly onSnap: (index: number) => void;
}

/** How the bidding wheel follows a finger in both directions and comes to rest at the nearest of its points. */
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

  /** Follows fingers on a view. The answer ends it. */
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

  /** A press beside the middle, in its row or column, brings what stands there. */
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

/** The wheel's places lie between 0 and a last one below it. */
function resist(value: number, last: number): number {
  if (value > 0) return value * RESISTANCE;
  return value < last ? last + (value - last) * RESISTANCE : value;
}
