import type { Side } from './Side';

/** A value for each side that has one, in the order of the sides. */
export type BySide<T> = { readonly [S in Side]?: T };

export const BySide = {
  create: <T>(sides: readonly Side[], getValue: (side: Side) => T): BySide<T> =>
    Object.fromEntries(sides.map((side) => [side, getValue(side)])),
};
