import { monotonicNow } from '../src/platform/clock';
import type { Rate } from './limits';

/** Lets each one do something so often within a span of time, and no more. */
export class Allowance {
  readonly #uses = new Map<unknown, number>();
  #end = 0;

  constructor(private readonly rate: Rate) {}

  /** Whether this one still may. Each call counts as a use. */
  take(who: unknown): boolean {
    const now = monotonicNow();
    if (now >= this.#end) {
      this.#uses.clear();
      this.#end = now + this.rate.within;
    }
    const uses = (this.#uses.get(who) ?? 0) + 1;
    this.#uses.set(who, uses);
    return uses <= this.rate.most;
  }
}
