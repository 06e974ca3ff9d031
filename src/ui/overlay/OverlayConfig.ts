import type { ReactNode } from 'react';
import type { Signal } from '../../core/utils/Signal';
import type { OverlayID } from '../navigation/ScreenKind';

/**
 * A window that covers the screen. Values that may change while it is open, like the title, must be getters.
 */
export interface OverlayConfig {
  readonly id: OverlayID;
  /** On tablets, makes the window only as large as a short list of choices needs. */
  readonly isSmall?: boolean;
  /** The scrollable content of the window. */
  readonly content: ReactNode;
  readonly title?: string;
  /** While this is set, the header has a back arrow that calls it. */
  readonly onBack?: (() => void) | undefined;
  /** A view between the header and the content, which doesn't scroll. */
  readonly headerContent?: ReactNode;
  /** Called once after the window has closed. */
  readonly onClose?: () => void;
  /**
   * Scrolls the content to each offset that `signal` emits. With `useReturn`, a button then leads back to
   * where the user was.
   */
  readonly onScroll?: { readonly signal: Signal<number>; readonly useReturn: boolean };
}
