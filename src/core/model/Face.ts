/** 0 to 7: 7, 8, 9, 10, J, Q, K, A. */
export type Face = number;

const NAMES = ['7', '8', '9', '10', 'J', 'Q', 'K', 'A'];

export const Face = {
  /** The empty text for anything but 0 to 7. */
  toString: (face: Face): string => NAMES[face] ?? '',
};
