/**
 * How far a hand reaches. In portrait, two neighbouring hands would overlap in the corner between them, so
 * only one of them gets it. The head of a hand is its left or upper end, and the tail is the other one. With
 * three players:
 *
 *   W  N N N  E      North: SHORT_ALL, no corner
 *   W         E      West and East: LONG_HEAD, only the corner at the head
 *   W         E
 *   S S S S S S      South: LONG_ALL, both corners
 */
export type LayoutGroupExpandMode = 'SHORT_ALL' | 'LONG_HEAD' | 'LONG_TAIL' | 'LONG_ALL';
