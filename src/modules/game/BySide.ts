import type { Side } from './Side';

/** Values by side. Sides without a value are left out. */
export type BySide<T> = { readonly [S in Side]?: T };

export const BySide = {
  create: <T>(sides: readonly Side[], getValue: (side: Side) => T): BySide<T> =>
    Object.fromEntries(sides.map((side) => [side, getValue(side)])),
};
