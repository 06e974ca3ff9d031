/** A boolean in a room's state that may be undecided: 0 is false, 1 true, and anything else undecided. */
export type OptionalBool = number;

export const OptionalBool = {
  toOpt: (value: OptionalBool | null | undefined): boolean | undefined =>
    value === 0 || value === 1 ? value === 1 : undefined,
};
