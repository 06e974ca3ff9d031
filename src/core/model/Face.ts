/** The rank of a card: 0 to 7 stand for 7, 8, 9, 10, J, Q, K and A. */
export type Face = number;

const NAMES = ['7', '8', '9', '10', 'J', 'Q', 'K', 'A'];

export const Face = {
  /** Returns the name of a rank, such as "10" or "K", or an empty text for any other number. */
  toString: (face: Face): string => NAMES[face] ?? '',
};
