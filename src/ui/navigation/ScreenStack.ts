import { observableRef, runInAction } from 'mobx';
import type { ReactNode } from 'react';
import { Signal } from '../../core/utils/Signal';
import { afterStep } from '../../platform/afterStep';
import { isMotionReduced } from '../../platform/motion';
import { SURFACE_TIME } from '../../platform/Surface';
import type { Pane } from './Pane';

interface PaneOptions {
  readonly isAnimated?: boolean;
  readonly isPassable?: boolean;
}

/**
 * Holds the open screens, and the windows and layers above them. A covered one stays mounted, so it keeps its
 * state. `panes` changes at once, and the signals report the change a moment later.
 */
export class ScreenStack {
  readonly componentAppeared = new Signal<Pane>();
  readonly componentDisappeared = new Signal<Pane>();
  readonly screenPopped = new Signal<Pane>();

  /**
   * All open screens, windows and layers, and those that are still fading out, in the order in which they
   * were opened.
   */
  @observableRef accessor panes: readonly Pane[] = [];

  readonly #views = new Map<string, ReactNode>();
  #count = 0;

  /** The open screens, starting with the lowest. */
  get screens(): readonly Pane[] {
    return this.panes.filter((pane) => pane.kind === 'SCREEN' && !pane.isLeaving);
  }

  /** The open windows and layers, from the oldest to the newest. */
  get modals(): readonly Pane[] {
    return this.panes.filter((pane) => pane.kind !== 'SCREEN' && !pane.isLeaving);
  }

  register(name: string, view: ReactNode): void {
    this.#views.set(name, view);
  }

  /** Opens the view that is registered under this name. It appears above all others of its kind. */
  async show(kind: Pane['kind'], name: string, options: PaneOptions = {}): Promise<void> {
    const view = this.#views.get(name);
    if (view === undefined) throw new Error(`no view registered with name ${name}`);
    const { isAnimated = true, isPassable = false } = options;
    const id = `${name}:${++this.#count}`;
    const pane: Pane = { id, name, kind, view, isAnimated, isPassable, isLeaving: false };
    this.#setPanes([...this.panes, pane]);
    await this.#report(this.componentAppeared, pane);
  }

  /** Closes a screen, unless it is the only one. */
  async pop(id: string, isAnimated: boolean): Promise<void> {
    const { screens } = this;
    const pane = screens.find((screen) => screen.id === id);
    if (!pane || screens.length === 1) return;
    this.#close([pane], isAnimated);
    const popped = this.#report(this.screenPopped, pane);
    this.#reportReturn();
    await popped;
  }

  /** Closes all screens above the given one. */
  async popTo(name: string, isAnimated: boolean): Promise<void> {
    const { screens } = this;
    const index = screens.findIndex((screen) => screen.name === name);
    if (index < 0) throw new Error(`no component registered with name ${name}`);
    const above = screens.slice(index + 1);
    if (above.length === 0) return;
    this.#close(above, isAnimated);
    const isDone = new Promise<void>(afterStep);
    this.#reportReturn();
    await isDone;
  }

  /** Closes the newest window or layer with this name. */
  async dismiss(name: string): Promise<void> {
    const pane = this.modals.findLast((modal) => modal.name === name);
    if (pane) await this.#dismiss([pane]);
  }

  async dismissAll(): Promise<void> {
    await this.#dismiss(this.modals);
  }

  async #dismiss(closed: readonly Pane[]): Promise<void> {
    this.#close(closed, true);
    await Promise.all(closed.map((pane) => this.#report(this.componentDisappeared, pane)));
  }

  #close(closed: readonly Pane[], isAnimated: boolean): void {
    const ids = new Set(closed.map((pane) => pane.id));
    const remove = () => this.#setPanes(this.panes.filter((pane) => !ids.has(pane.id)));
    if (!isAnimated || isMotionReduced()) {
      remove();
      return;
    }
    this.#setPanes(this.panes.map((pane) => (ids.has(pane.id) ? { ...pane, isLeaving: true } : pane)));
    setTimeout(remove, SURFACE_TIME);
  }

  #setPanes(panes: readonly Pane[]): void {
    runInAction(() => {
      this.panes = panes;
    });
  }

  /** Reports that the screen below the closed ones has appeared again. */
  #reportReturn(): void {
    void this.#report(this.componentAppeared, this.screens.at(-1)!);
  }

  /**
   * Emits a signal after the current event has been handled. Code that awaits the result continues before the
   * next signal is emitted.
   */
  #report(signal: Signal<Pane>, pane: Pane): Promise<void> {
    return new Promise((resolve) => {
      afterStep(() => {
        resolve();
        signal.emit(pane);
      });
    });
  }
}
