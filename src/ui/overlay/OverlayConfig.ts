import type { ReactNode } from 'react';
import type { Signal } from '../../core/utils/Signal';
import type { OverlayID } from '../navigation/ScreenKind';

/** A window over the whole screen. What changes while it stands, its title or `onBack`, is a getter. */
export interface OverlayConfig {
  readonly id: OverlayID;
  /** On a tablet it is only as large as a short list of choices needs. */
  readonly isSmall?: boolean;
  /** The scrolling body. */
  readonly content: ReactNode;
  readonly title?: string;
  /** While there is one, the header has an arrow back that calls it. */
  readonly onBack?: (() => void) | undefined;
  /** Stands still between the header and the body. */
  readonly headerContent?: ReactNode;
  /** Runs once, when the window has gone. */
  readonly onClose?: () => void;
  /** Scrolls the body to the offsets it carries; `useReturn` offers the way back after that. */
  readonly onScroll?: { readonly signal: Signal<number>; readonly useReturn: boolean };
}
