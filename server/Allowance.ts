import { monotonicNow } from '../src/platform/clock';

/** Lets each one do something so often within a span of time, in ms, and no more. */
export class Allowance {
  readonly #uses = new Map<unknown, number>();
  #end = 0;

  constructor(
    private readonly most: number,
    private readonly span: number,
  ) {}

  /** Whether this one still may. Each call counts as a use. */
  take(who: unknown): boolean {
    const now = monotonicNow();
    if (now >= this.#end) {
      this.#uses.clear();
      this.#end = now + this.span;
    }
    const uses = (this.#uses.get(who) ?? 0) + 1;
    this.#uses.set(who, uses);
    return uses <= this.most;
  }
}
