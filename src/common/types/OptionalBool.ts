/** How a room's state carries a truth value that may be open: 0 false, 1 true, anything else not known. */
export type OptionalBool = number;

export const OptionalBool = {
  toOpt: (value: OptionalBool | null | undefined): boolean | undefined =>
    value === 0 || value === 1 ? value === 1 : undefined,
};
