import { AppError } from '../src/core/utils/AppError';
import { monotonicNow } from '../src/platform/clock';
import type { Rate } from './limits';

/** Lets each one do something so often within a span of time, and no more. */
export class Allowance {
  readonly #uses = new Map<unknown, number>();
  #end = 0;

  constructor(private readonly rate: Rate) {}

  /** Whether this one still may. Each call counts as a use, or as many as it says. */
  take(key: unknown, uses = 1): boolean {
    const now = monotonicNow();
    if (now >= this.#end) {
      this.#uses.clear();
      this.#end = now + this.rate.within;
    }
    const sum = this.sumOf(key) + uses;
    this.#uses.set(key, sum);
    return sum <= this.rate.most;
  }

  /** The same for a request, which is refused when this one may not. */
  spend(key: unknown, uses?: number): void {
    if (!this.take(key, uses)) throw new AppError(429, 'Too Many Requests');
  }

  /** What this one has taken lately. */
  sumOf = (key: unknown): number => this.#uses.get(key) ?? 0;
}
