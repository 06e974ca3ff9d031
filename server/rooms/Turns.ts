/** A queue in which everybody takes turns, so that somebody who adds a lot doesn't hold up the others. */
export class Turns<Item> {
  /** Everybody who has items in the queue, in the order of their turns. */
  readonly #waiting = new Map<string, Item[]>();

  get isEmpty(): boolean {
    return this.#waiting.size === 0;
  }

  add(who: string, item: Item): void {
    const own = this.#waiting.get(who);
    if (own) own.push(item);
    else this.#waiting.set(who, [item]);
  }

  take(): Item | undefined {
    for (const [who, own] of this.#waiting) {
      const item = own.shift();
      // Whoever has had a turn goes to the end of the queue.
      this.#waiting.delete(who);
      if (own.length > 0) this.#waiting.set(who, own);
      return item;
    }
    return undefined;
  }
}
