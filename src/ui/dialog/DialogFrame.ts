import { action, observableRef } from 'mobx';
import type { ReactNode } from 'react';

/** How long a panel takes to leave, in ms. */
export const LEAVE_TIME = 200;

interface DialogFrameInit {
  readonly id: string;
  readonly view: ReactNode;
  readonly depth: number;
  readonly isModal: boolean;
  readonly onClosed: (() => void) | undefined;
}

/** A dialog from when it is shown until it has left the screen. */
export class DialogFrame {
  readonly id: string;
  readonly view: ReactNode;
  /** The higher, the nearer. No two frames share it. */
  readonly depth: number;
  readonly isModal: boolean;
  /** Called once, as soon as the dialog takes no answer any more. */
  readonly onClosed: (() => void) | undefined;
  @observableRef accessor isLeaving = false;
  /** As it is drawn, in points. */
  @observableRef accessor height = 0;
  /** It has been drawn: drawn once more, it does not come in again. */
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

  /** How it comes and goes. */
  get animationStyle(): 'FROM_BOTTOM' | 'ALPHA' | 'NONE' {
    if (this.id === 'CONFIRM' || this.id === 'THROBBER') return 'NONE';
    return this.id === 'WINDOW' ? 'ALPHA' : 'FROM_BOTTOM';
  }
}
