/** What waits to be done, by whom it is for. They take turns, so that who asks for much waits for himself alone. */
export class Turns<Item> {
  /** Whose turn is next comes first. */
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
      // Behind all who wait already.
      this.#waiting.delete(who);
      if (own.length > 0) this.#waiting.set(who, own);
      return item;
    }
    return undefined;
  }
}
