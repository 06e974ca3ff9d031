import { action, computed, observableRef } from 'mobx';
import { Signal } from '../../core/utils/Signal';
import { logEvent } from '../../platform/eventLog';
import type { ScreenID } from './ScreenID';
import { isModal, isOverlay, type OverlayID } from './ScreenKind';

/** A screen, window or layer. `name` is the name under which its view is registered. */
interface ShownComponent {
  readonly name: string;
  readonly id: string;
}

/**
 * Knows which screens, windows and layers are open, including covered ones. `ScreenStack` reports each change
 * to this class.
 */
export class NavModel {
  /** The open screens, starting with the lowest. Each name occurs only once. */
  @observableRef accessor stack: readonly ShownComponent[] = [];
  /** The open windows and layers above the screens, from the oldest to the newest. */
  @observableRef accessor modalStack: readonly ShownComponent[] = [];
  @observableRef accessor prevScreen: ScreenID | null = null;

  /** Emits the name of each window or layer that has closed. */
  readonly modalDismissed = new Signal<string>();

  get currentComponent(): ShownComponent | null {
    return this.stack.at(-1) ?? null;
  }

  @computed get currentScreen(): ScreenID | null {
    return (this.currentComponent?.name as ScreenID | undefined) ?? null;
  }

  /** The screen below the current one. */
  get prevComponent(): ShownComponent | null {
    return this.stack.at(-2) ?? null;
  }

  /** The newest open window. Alerts and other layers don't count. */
  @computed get topOverlayID(): OverlayID | null {
    return this.modalStack.map((modal) => modal.name).findLast(isOverlay) ?? null;
  }

  @action componentDidAppear({ name, id }: ShownComponent): void {
    const isWindow = isOverlay(name);
    if (isWindow || !isModal(name)) {
      logEvent('screen_view', { screen_name: name, screen_class: isWindow ? 'OVERLAY' : name });
    }
    if (isWindow || isModal(name)) this.modalStack = [...this.modalStack, { name, id }];
    else if (!this.isScreenInStack(name)) this.#setStack([...this.stack, { name, id }]);
  }

  @action componentDidDisappear({ name, id }: ShownComponent): void {
    this.modalDismissed.emit(name);
    this.modalStack = this.modalStack.filter((modal) => modal.id !== id);
  }

  @action onPop({ id }: ShownComponent): void {
    this.#setStack(this.stack.filter((screen) => screen.id !== id));
  }

  /** Removes all screens above the one with this name. */
  @action onPopTo(name: string): void {
    const index = this.stack.findIndex((screen) => screen.name === name);
    if (index >= 0) this.#setStack(this.stack.slice(0, index + 1));
  }

  isScreenInStack(name: string): boolean {
    return this.stack.some((screen) => screen.name === name);
  }

  #setStack(stack: readonly ShownComponent[]): void {
    const { currentScreen } = this;
    this.stack = stack;
    if (this.currentScreen !== currentScreen) this.prevScreen = currentScreen;
  }
}
