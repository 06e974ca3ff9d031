import type { ReactNode } from 'react';

/** The kinds of panes. Windows always cover screens, and layers cover both. */
export const PANE_KINDS = ['SCREEN', 'WINDOW', 'LAYER'] as const;

/** An open screen, window or layer. */
export interface Pane {
  /** Unique. If the same view is opened again, that is another pane. */
  readonly id: string;
  readonly name: string;
  readonly kind: (typeof PANE_KINDS)[number];
  readonly view: ReactNode;
  readonly isAnimated: boolean;
  /** Whether touches next to its content go to what is below. */
  readonly isPassable: boolean;
  /** Whether it has been closed and is now fading out. */
  readonly isLeaving: boolean;
}
