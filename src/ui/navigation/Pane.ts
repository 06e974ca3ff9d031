import type { ReactNode } from 'react';

/** What lies higher in this list covers what lies lower. */
export const PANE_KINDS = ['SCREEN', 'WINDOW', 'LAYER'] as const;

/** A view in the place where it is shown. */
export interface Pane {
  /** Its own: the same view shown again is another pane. */
  readonly id: string;
  readonly name: string;
  readonly kind: (typeof PANE_KINDS)[number];
  readonly view: ReactNode;
  readonly isAnimated: boolean;
  /** Touches beside its content reach what lies beneath. */
  readonly isPassable: boolean;
  /** Closed, and only fading away. */
  readonly isLeaving: boolean;
}
