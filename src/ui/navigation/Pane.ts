import type { ReactNode } from 'react';

/** The kinds of panes. Windows always cover screens, and layers cover both. */
export const PANE_KINDS = ['SCREEN', 'WINDOW', 'LAYER'] as const;

/** An open screen, window or layer. */
export interface Pane {
  /** A unique id. It is a different one each time that the same view is opened. */
  readonly id: string;
  readonly name: string;
  readonly kind: (typeof PANE_KINDS)[number];
  readonly view: ReactNode;
  readonly isAnimated: boolean;
  /** Whether touches next to the pane's content go to what is below the pane. */
  readonly isPassable: boolean;
  /** Whether the pane has been closed and is now fading out. */
  readonly isLeaving: boolean;
}
