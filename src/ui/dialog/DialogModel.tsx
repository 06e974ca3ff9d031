import { action, computed, observableRef } from 'mobx';
import type { ReactNode } from 'react';
import { delay } from '../../core/utils/PromiseUtils';
import { DisplayModel } from '../display/DisplayModel';
import { INDEX_HEIGHT, INSET } from '../round/display/LayoutHelper';
import { DialogFrame, LEAVE_TIME } from './DialogFrame';
import { NON_MODAL, PANELS, PASSIVE } from './DialogGroups';
import { MainContainer } from './views/MainContainer';

/** Above any number of dialogs of the kind below. */
const DEPTH_PER_LEVEL = 1_000_000;

interface DialogModelInput {
  /** The form of the bidding panel: a wheel, or a table. */
  readonly isTradePanelCircle: boolean;
  readonly cardHeight: number;
}

/** The dialogs that stand on the table of a deal, and what the table must know of them. */
export class DialogModel {
  readonly #input: DialogModelInput;
  #numShown = 0;
  /** The newest first. */
  @observableRef accessor #frames: readonly DialogFrame[] = [];

  constructor(input: DialogModelInput) {
    this.#input = input;
  }

  /** By dialog, the newest first. */
  @computed get dialogViews(): ReadonlyMap<string, ReactNode> {
    return new Map(
      this.#frames.map((frame) => [frame.id, <MainContainer key={frame.depth} frame={frame} />]),
    );
  }

  /** A dialog is about to come in. */
  get isAnimationPrimed(): boolean {
    return this.#frames.some((frame) => !frame.hasAppeared);
  }

  /** The table is out of reach. */
  @computed get isModal(): boolean {
    return this.#frames.some((frame) => frame.isModal);
  }

  /** The newest one that the user can close or answer. */
  @computed get topDialogID(): string | undefined {
    return this.#frames.find(({ id }) => !PASSIVE.includes(id))?.id;
  }

  get hasDialogOpen(): boolean {
    return this.topDialogID !== undefined;
  }

  /** How far the table makes room for a panel at the bottom, in points: ranks and suits of the user's cards stand above it. */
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

  /** Whether it stands and is not on its way out. */
  readonly hasDialog = (id: string): boolean => this.contains([id]);

  contains(ids: readonly string[]): boolean {
    return this.#frames.some(({ id, isLeaving }) => !isLeaving && ids.includes(id));
  }

  /**
   * Shows a dialog above all others of its kind. One that stands keeps its view; one that is leaving gives way. `onClosed` is
   * called once the dialog is hidden, by whomever.
   */
  readonly showDialog = action((view: ReactNode, id: string, onClosed?: () => void): void => {
    if (this.hasDialog(id)) return;
    const isModal = !NON_MODAL.includes(id);
    // The press that goes on with the deal is for the table, not for the header or the panels.
    const level = id === 'CONFIRM' ? 0 : isModal ? 2 : 1;
    const depth = ++this.#numShown + level * DEPTH_PER_LEVEL;
    const others = this.#frames.filter((frame) => frame.id !== id);
    this.#frames = [new DialogFrame({ id, view, depth, isModal, onClosed }), ...others];
  });

  /** Done when the dialog has left the screen. */
  readonly hideDialog = async (id: string): Promise<void> => {
    const frame = this.#frames.find((other) => other.id === id);
    if (!frame) return;
    this.#close(frame);
    if (frame.hasAppeared && frame.animationStyle === 'FROM_BOTTOM') await delay(LEAVE_TIME);
    this.#remove(frame);
  };

  /** Clears the table at once. */
  readonly hideAllDialogs = action((): void => {
    const frames = this.#frames;
    this.#frames = [];
    frames.forEach(this.#close);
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
