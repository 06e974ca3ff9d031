import type { ReactNode } from 'react';

export interface AlertButton {
  readonly label: string;
  /** Called after the alert has closed. */
  readonly callback?: () => void;
}

/** A small window with a question or a message. Texts that may change while it is open must be getters. */
export interface AlertConfig {
  readonly title?: string;
  readonly text?: string;
  /** A view that is shown below the text. */
  readonly component?: ReactNode;
  /**
   * The first button. Closing the alert in another way, for example with Back, also presses this button or,
   * if it is missing, `okButton`.
   */
  readonly cancelButton?: AlertButton;
  /** The second button. If there are two, it is highlighted as the main action. */
  readonly okButton?: AlertButton;
  /** Returns true when the alert no longer applies. It then closes without pressing a button. */
  readonly isOver?: () => boolean;
  /** Called once after the alert has closed, for whatever reason. */
  readonly onClose?: () => void;
  /**
   * If set, Back closes this alert and all others, and all windows, without pressing a button. The last button
   * has the focus instead of the first one, so Enter presses it. It must be the one that does no harm.
   */
  readonly androidCloseOnBack?: boolean;
  /**
   * If set, `dismissAll` closes this alert without pressing its button. Needed if the only button starts
   * something.
   */
  readonly isSilentWhenDismissed?: boolean;
}
