/**
 * Which corners of the table a hand reaches into. Its head is the left or upper end, its tail the right or lower
 * one.
 */
export type LayoutGroupExpandMode = 'SHORT_ALL' | 'LONG_HEAD' | 'LONG_TAIL' | 'LONG_ALL';
