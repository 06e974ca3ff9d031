import { action, computed, observableRef } from 'mobx';
import type { ReactNode } from 'react';
import { delay } from '../../core/utils/PromiseUtils';
import { DisplayModel } from '../display/DisplayModel';
import { INDEX_HEIGHT, INSET } from '../round/display/LayoutHelper';
import { DialogFrame, LEAVE_TIME } from './DialogFrame';
import { NON_MODAL, PANELS, PASSIVE } from './DialogGroups';
import { MainContainer } from './views/MainContainer';

/**
 * Difference in `depth` between two levels of dialogs. It is so large that a dialog always covers those of a
 * lower level.
 */
const DEPTH_PER_LEVEL = 1_000_000;

interface DialogModelInput {
  /** The bidding panel is a wheel and not rows of buttons. */
  readonly isTradePanelCircle: boolean;
  readonly cardHeight: number;
}

/** The open dialogs of a table, and what the table needs to know about them. */
export class DialogModel {
  readonly #input: DialogModelInput;
  #numShown = 0;
  /** The open dialogs, newest first. */
  @observableRef accessor #frames: readonly DialogFrame[] = [];

  constructor(input: DialogModelInput) {
    this.#input = input;
  }

  /** The view of each open dialog by its id, newest first. */
  @computed get dialogViews(): ReadonlyMap<string, ReactNode> {
    return new Map(
      this.#frames.map((frame) => [
        frame.id,
        <MainContainer key={frame.depth} frame={frame} isCovered={this.#isCovered(frame)} />,
      ]),
    );
  }

  /** Whether a modal dialog lies above this one. */
  #isCovered({ depth }: DialogFrame): boolean {
    return this.#frames.some((other) => other.isModal && !other.isLeaving && other.depth > depth);
  }

  /** Whether a dialog is about to appear. */
  get isAnimationPrimed(): boolean {
    return this.#frames.some((frame) => !frame.hasAppeared);
  }

  /** Whether a dialog keeps the user from using the table. */
  @computed get isModal(): boolean {
    return this.#frames.some((frame) => frame.isModal);
  }

  /** The id of the uppermost dialog that the user can close or answer. */
  @computed get topDialogID(): string | undefined {
    const open = this.#frames.filter(({ id }) => !PASSIVE.includes(id));
    return open.toSorted((a, b) => b.depth - a.depth)[0]?.id;
  }

  get hasDialogOpen(): boolean {
    return this.topDialogID !== undefined;
  }

  /** How far the user's cards move up for an open panel, so that ranks and suits stay visible, in points. */
  @computed get panelDialogBump(): number {
    const { isTradePanelCircle, cardHeight } = this.#input;
    const panels = this.#frames.filter(({ id, isLeaving }) => {
      const isPanel = id === 'TRADE_PANEL' ? !isTradePanelCircle : PANELS.includes(id);
      return isPanel && !isLeaving;
    });
    const height = Math.max(0, ...panels.map((panel) => panel.height));
    const free = INSET + (1 - INDEX_HEIGHT) * cardHeight + DisplayModel.safeAreaBottom;
    return Math.max(0, Math.ceil(height - free));
  }

  /** Whether a dialog is open, and not just closing. */
  readonly hasDialog = (id: string): boolean => this.contains([id]);

  contains(ids: readonly string[]): boolean {
    return this.#frames.some(({ id, isLeaving }) => !isLeaving && ids.includes(id));
  }

  /**
   * Opens a dialog above all others of its kind. If it is already open, nothing changes. `onClosed` is called
   * when it closes, whatever the reason.
   */
  readonly showDialog = action((view: ReactNode, id: string, onClosed?: () => void): void => {
    if (this.hasDialog(id)) return;
    const isModal = !NON_MODAL.includes(id);
    // The layer that waits for a tap is below all other dialogs, so that these can still be used.
    const level = id === 'CONFIRM' ? 0 : isModal ? 2 : 1;
    const depth = ++this.#numShown + level * DEPTH_PER_LEVEL;
    const others = this.#frames.filter((frame) => frame.id !== id);
    this.#frames = [new DialogFrame({ id, view, depth, isModal, onClosed }), ...others];
  });

  /** Closes a dialog. Resolves when it has left the screen. */
  readonly hideDialog = async (id: string): Promise<void> => {
    const frame = this.#frames.find((other) => other.id === id);
    if (!frame) return;
    this.#close(frame);
    if (frame.hasAppeared && frame.animationStyle === 'FROM_BOTTOM') await delay(LEAVE_TIME);
    this.#remove(frame);
  };

  /** Closes all dialogs without animation, except those whose ids are in `kept`. */
  readonly hideAllDialogs = action((kept: readonly string[] = []): void => {
    const frames = this.#frames;
    this.#frames = frames.filter(({ id }) => kept.includes(id));
    for (const frame of frames) if (!this.#frames.includes(frame)) this.#close(frame);
  });

  readonly #close = action((frame: DialogFrame): void => {
    if (frame.isLeaving) return;
    frame.isLeaving = true;
    frame.onClosed?.();
  });

  readonly #remove = action((frame: DialogFrame): void => {
    this.#frames = this.#frames.filter((other) => other !== frame);
  });
}
