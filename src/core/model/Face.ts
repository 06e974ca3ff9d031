/** The rank of a card: 0 to 7 stand for 7, 8, 9, 10, J, Q, K and A. */
export type Face = number;

const NAMES = ['7', '8', '9', '10', 'J', 'Q', 'K', 'A'];

export const Face = {
  /** Returns the name of a face, such as "10" or "K". Any other number gives an empty text. */
  toString: (face: Face): string => NAMES[face] ?? '',
};
