import type { CardLayout } from './CardLayout';

/** Where `CardDisplayView` has to move a card, and how. */
export interface SnapConfig extends CardLayout {
  /** Whether the card moves to its new place gradually instead of at once. */
  readonly isTween: boolean;
  /** The card keeps its current rotation. */
  readonly preserveRotation: boolean;
}
