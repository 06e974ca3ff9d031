/** A set of cards is a number with a bit for each. These tell a card by the number of its bit. */

export const lowest = (cards: number): number => 31 - Math.clz32(cards & -cards);

export const highest = (cards: number): number => 31 - Math.clz32(cards);

export function countCards(cards: number): number {
  let count = 0;
  for (let rest = cards; rest !== 0; rest &= rest - 1) count++;
  return count;
}
