/**
 * How a bot looks for its card in all-pass play: with rules of thumb (`Regular`, and every mode that isn't
 * `isNew`), or by playing the rest of the deal out many times (`isNew`). `Cheat` also knows all hands.
 */
export type AllPassModeImpl =
  | { readonly type: 'Regular' }
  | { readonly type: 'Probe'; readonly isNew: boolean }
  | { readonly type: 'Cheat'; readonly isNew: boolean };

export const AllPassModeImpl = {
  Regular: { type: 'Regular' },
  Probe: (isNew: boolean): AllPassModeImpl => ({ type: 'Probe', isNew }),
  Cheat: (isNew: boolean): AllPassModeImpl => ({ type: 'Cheat', isNew }),
} as const;
