import { shift } from '../../platform/animation';
import { monotonicNow } from '../../platform/clock';
import { type Touch, watchTouches } from '../../platform/touch';
import { AnimatedPoint, type Point } from './AnimatedPoint';

export interface DragConfig {
  /** Where the content is at the beginning. It can come to rest there or at `targetPoint`. */
  readonly startPoint: Point;
  /**
   * The other place where the content can come to rest. If it is missing, the content always returns to
   * `startPoint`.
   */
  readonly targetPoint?: Point;
  /**
   * How far the user has to drag the content to get it to the other place, in points. A shorter drag is enough
   * if it ends near `targetPoint`: at most half as far from it as from `startPoint`.
   */
  readonly snapDistance?: number;
  /** How long the content takes to move to one of its places, in ms. */
  readonly animTime?: number;
  /** A value that follows the horizontal position of the content. */
  readonly animRefX?: { getValue(): number; setValue(x: number): void };
  /** The content only moves horizontally, and never beyond its two places. */
  readonly isDrawer?: boolean;
  readonly isEnabled?: boolean;
  readonly onDrag?: () => void;
  /** Called with the finger's distance from the point where it touched the content. */
  readonly onMove?: (distance: number) => void;
  /** Called after a drag, with the position of the content and the place to which it now moves. */
  readonly onDrop?: (position: Point, restingPoint: Point) => void;
  /** Called with the position where the content has come to rest. */
  readonly onSnap?: (position: Point) => void;
  readonly onTap?: () => void;
  readonly onDoubleTap?: () => void;
}

const SNAP_DISTANCE = 100;
const ANIM_TIME = 200;
const DRAG_THRESHOLD = 8;
const DOUBLE_TAP_TIME = 300;
/** `animRefX` only follows the content in steps shorter than this, in points. A step from 0 may be longer. */
const MAX_MIRROR_DISTANCE = 100;

/** Whether two points are the same if their decimals are cut off. */
export const isSamePoint = (a: Point, b: Point): boolean =>
  Math.trunc(a.x) === Math.trunc(b.x) && Math.trunc(a.y) === Math.trunc(b.y);

export const distanceOf = (a: Point, b: Point): number => Math.hypot(a.x - b.x, a.y - b.y);

/**
 * Whether the finger moves away from the content's other place, which is at `distance` on this axis. If
 * `distance` is 0, returns `true`, so that only the other axis counts.
 */
const isBack = (distance: number, velocity: number): boolean => distance === 0 || distance * velocity < 0;

/** Lets the user drag something that always comes to rest at one of two places. */
export class DragMotion {
  readonly pan = new AnimatedPoint();

  #isDragging = false;
  #isFarEnough = false;
  #isRemoved = false;
  #velocity: Point = { x: 0, y: 0 };
  #panStart: Point = { x: 0, y: 0 };
  #isFromStart = true;
  #releaseTime = Number.NEGATIVE_INFINITY;

  constructor(public config: DragConfig) {
    this.pan.addListener(this.#moveMirror);
  }

  /** Puts a view at `startPoint` and lets the user drag it. The returned function ends this. */
  attach(view: unknown): () => void {
    const stopDrawing = this.pan.addListener(() => this.#draw(view));
    const stopWatching = watchTouches(view, {
      start: () => this.start(),
      move: (touch) => this.move(touch),
      end: (isTakenAway) => this.end(isTakenAway),
      activate: () => {
        if (this.config.isEnabled !== false) this.config.onDoubleTap?.();
      },
    });
    this.place();
    return () => {
      stopWatching();
      this.remove();
      stopDrawing();
    };
  }

  place(): void {
    this.#isRemoved = false;
    this.pan.setValue(this.config.startPoint);
  }

  remove(): void {
    this.#isRemoved = true;
    this.pan.stop();
  }

  readonly snapToStart = (animated = true): void => this.snapTo(this.config.startPoint, animated);

  readonly snapToTarget = (animated = true): void => this.snapTo(this.config.targetPoint, animated);

  readonly snapTo = (point: Point | undefined, animated = true): void => {
    if (!point || Number.isNaN(point.x) || Number.isNaN(point.y) || this.#isRemoved) return;
    const report = () => {
      if (!this.#isRemoved) this.config.onSnap?.(this.pan.value);
    };
    if (animated) {
      this.pan.moveTo(point, this.config.animTime ?? ANIM_TIME, report);
    } else {
      this.pan.setValue(point);
      report();
    }
  };

  /** Called when the user touches the content. Returns whether it can be dragged. */
  start(): boolean {
    if (this.config.isEnabled === false) return false;
    this.pan.stop();
    this.#isFarEnough = false;
    this.#panStart = this.pan.value;
    // Remember where the drag starts, because both places may change before it ends.
    this.#isFromStart = isSamePoint(this.#panStart, this.config.startPoint);
    return true;
  }

  move({ dx, dy, vx, vy }: Touch): void {
    const { isEnabled, isDrawer, snapDistance = SNAP_DISTANCE, onDrag, onMove } = this.config;
    if (isEnabled === false) {
      if (!this.pan.isMoving) this.snapToStart();
      return;
    }
    const distance = Math.hypot(dx, dy);
    this.#isFarEnough = distance > snapDistance;
    this.#velocity = { x: vx, y: vy };
    if (!this.#isDragging && distance >= DRAG_THRESHOLD) {
      this.#isDragging = true;
      onDrag?.();
    }
    onMove?.(distance);
    const { x, y } = this.#panStart;
    this.pan.setValue({ x: x + dx, y: isDrawer ? y : y + dy });
  }

  end(isTakenAway = false): void {
    const position = this.pan.value;
    const restingPoint = this.#restingPoint();
    this.snapTo(restingPoint);
    if (this.#isDragging) {
      this.#isDragging = false;
      this.config.onDrop?.(position, restingPoint);
      return;
    }
    if (isTakenAway) return;
    const now = monotonicNow();
    if (now - this.#releaseTime < DOUBLE_TAP_TIME) {
      this.config.onDoubleTap?.();
    } else {
      this.#releaseTime = now;
      this.config.onTap?.();
    }
  }

  #draw(view: unknown): void {
    const { x, y } = this.pan.value;
    const { isDrawer, startPoint, targetPoint = startPoint } = this.config;
    if (isDrawer) {
      const [low, high] = [Math.min(startPoint.x, targetPoint.x), Math.max(startPoint.x, targetPoint.x)];
      shift(view, Math.min(Math.max(x, low), high), 0);
    } else {
      shift(view, x, y);
    }
  }

  #restingPoint(): Point {
    const { startPoint, targetPoint = startPoint } = this.config;
    const from = this.#isFromStart ? startPoint : targetPoint;
    const to = this.#isFromStart ? targetPoint : startPoint;
    const isVelocityBack = isBack(to.x - from.x, this.#velocity.x) && isBack(to.y - from.y, this.#velocity.y);
    const { value } = this.pan;
    const isNear = this.#isFromStart && 2 * distanceOf(value, to) < distanceOf(value, from);
    return (this.#isFarEnough || isNear) && !isVelocityBack ? to : from;
  }

  readonly #moveMirror = ({ x }: Point): void => {
    const mirror = this.config.animRefX;
    if (!mirror) return;
    const value = mirror.getValue();
    const isNear = value === 0 || Math.abs(x - value) < MAX_MIRROR_DISTANCE;
    if (isNear && x * value >= 0) mirror.setValue(x);
  };
}
