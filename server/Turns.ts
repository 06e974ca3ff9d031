/** What waits to be done, by whom it is for. They take turns, so that who asks for much waits for himself alone. */
export class Turns<Item> {
  /** Whose turn is next comes first. */
  readonly #waiting = new Map<string, Item[]>();

  get isEmpty(): boolean {
    return this.#waiting.size === 0;
  }

  countOf(who: string): number {
    return this.#waiting.get(who)?.length ?? 0;
  }

  add(who: string, item: Item): void {
    const own = this.#waiting.get(who);
    if (own) own.push(item);
    else this.#waiting.set(who, [item]);
  }

  /** Of those who have cost the least, who has waited longest comes first. */
  take(costOf: (who: string) => number = () => 0): Item | undefined {
    let least = Infinity;
    let next = '';
    for (const who of this.#waiting.keys()) {
      const cost = costOf(who);
      if (cost < least) [next, least] = [who, cost];
    }
    const own = this.#waiting.get(next);
    const item = own?.shift();
    // Behind all who wait already.
    this.#waiting.delete(next);
    if (own?.length) this.#waiting.set(next, own);
    return item;
  }
}
