import type { ReactNode } from 'react';

export interface AlertButton {
  readonly label: string;
  /** Runs once the alert is gone. */
  readonly callback?: () => void;
}

/** A small window with a question or a notice. A text that changes while the window stands is a getter. */
export interface AlertConfig {
  readonly title?: string;
  readonly text?: string;
  /** Stands under the text. */
  readonly component?: ReactNode;
  /** The first button. Back and closing from elsewhere answer with the first button there is. */
  readonly cancelButton?: AlertButton;
  /** The second button; beside a first one it is the window's main action. */
  readonly okButton?: AlertButton;
  /** What the alert tells is no longer so: it goes, and no button is pressed. */
  readonly isOver?: () => boolean;
  /** Runs once, when the alert has gone in whatever way. */
  readonly onClose?: () => void;
  /** Back closes this and everything else that is open, and presses no button. */
  readonly androidCloseOnBack?: boolean;
  /**
   * When everything is closed from elsewhere, no button of this alert is pressed. For an alert whose only
   * button starts something.
   */
  readonly isSilentWhenDismissed?: boolean;
}
