import { action, observableRef } from 'mobx';
import type { ReactNode } from 'react';

/** How long a panel takes to slide out of the screen, in ms. */
export const LEAVE_TIME = 200;

interface DialogFrameInit {
  readonly id: string;
  readonly view: ReactNode;
  readonly depth: number;
  readonly isModal: boolean;
  readonly onClosed: (() => void) | undefined;
}

/** An open dialog, or one that is still sliding out. */
export class DialogFrame {
  readonly id: string;
  readonly view: ReactNode;
  /** Dialogs with a higher number cover those with a lower one. No two have the same. */
  readonly depth: number;
  readonly isModal: boolean;
  /** Called once, when the dialog closes and accepts no more answers. */
  readonly onClosed: (() => void) | undefined;
  @observableRef accessor isLeaving = false;
  /** The height of the dialog on the screen, in points. 0 until it has been measured. */
  @observableRef accessor height = 0;
  /** The dialog has been drawn before, so it doesn't slide in if it is drawn again. */
  hasAppeared = false;

  constructor({ id, view, depth, isModal, onClosed }: DialogFrameInit) {
    this.id = id;
    this.view = view;
    this.depth = depth;
    this.isModal = isModal;
    this.onClosed = onClosed;
  }

  @action setHeight(height: number): void {
    this.height = height;
  }

  /** How the dialog appears. With `FROM_BOTTOM`, it also slides out when it closes. */
  get animationStyle(): 'FROM_BOTTOM' | 'ALPHA' | 'NONE' {
    if (this.id === 'CONFIRM' || this.id === 'THROBBER') return 'NONE';
    return this.id === 'WINDOW' ? 'ALPHA' : 'FROM_BOTTOM';
  }
}
