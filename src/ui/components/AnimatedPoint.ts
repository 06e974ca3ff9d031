import { monotonicNow } from '../../platform/clock';
import { onNextFrame } from '../../platform/nextFrame';

export interface Point {
  readonly x: number;
  readonly y: number;
}

const easeOut = (share: number): number => share * (2 - share);

/** A point that can move gradually. It reports each step to its listeners. */
export class AnimatedPoint {
  #value: Point = { x: 0, y: 0 };
  #listeners = new Set<(value: Point) => void>();
  #end: (() => void) | undefined;

  get value(): Point {
    return this.#value;
  }

  get isMoving(): boolean {
    return this.#end !== undefined;
  }

  setValue(value: Point): void {
    this.stop();
    this.#set(value);
  }

  /**
   * Moves the point to `target` within `duration` ms, slowing down at the end. Calls `onEnd` when it arrives
   * or is stopped on the way.
   */
  moveTo(target: Point, duration: number, onEnd: () => void): void {
    this.stop();
    const from = this.#value;
    const start = monotonicNow();
    const end = () => {
      this.#end = undefined;
      onEnd();
    };
    this.#end = end;
    const step = () => {
      if (this.#end !== end) return;
      const share = duration > 0 ? Math.min((monotonicNow() - start) / duration, 1) : 1;
      const progress = easeOut(share);
      this.#set(
        share < 1
          ? { x: from.x + (target.x - from.x) * progress, y: from.y + (target.y - from.y) * progress }
          : target,
      );
      if (this.#end !== end) return;
      if (share < 1) onNextFrame(step);
      else end();
    };
    onNextFrame(step);
  }

  stop(): void {
    this.#end?.();
  }

  /** Calls `listener` with every new position. Returns a function that ends this. */
  addListener(listener: (value: Point) => void): () => void {
    this.#listeners.add(listener);
    return () => this.#listeners.delete(listener);
  }

  #set(value: Point): void {
    this.#value = value;
    for (const listener of this.#listeners) listener(value);
  }
}
