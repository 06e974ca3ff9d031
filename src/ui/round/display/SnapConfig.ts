import type { CardLayout } from './CardLayout';

/** Tells the view of a card where to move it, and how. */
export interface SnapConfig extends CardLayout {
  /** Whether the card moves to its new place gradually instead of at once. */
  readonly isTween: boolean;
  /** The card keeps its current rotation. */
  readonly preserveRotation: boolean;
}
