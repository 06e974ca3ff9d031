import type { CardLayout } from './CardLayout';

/** How a card's view gets to a place. */
export interface SnapConfig extends CardLayout {
  /** It runs there; else it is there at once. */
  readonly isTween: boolean;
  /** It stays as tilted as it is. */
  readonly preserveRotation: boolean;
}
