import { when } from 'mobx';
import type { ReactNode } from 'react';
import { wrapAnalytics } from '../../core/utils/AnalyticsUtils';
import type { Signal } from '../../core/utils/Signal';
import { once } from '../../modules/utils/once';
import type { ModalID } from '../navigation/ModalID';
import { NavModel } from '../navigation/NavModel';
import type { ScreenID } from '../navigation/ScreenID';
import { isClosedByUser, isModal, type OverlayID } from '../navigation/ScreenKind';
import { ScreenStack } from '../navigation/ScreenStack';
import type { TabID } from '../navigation/TabID';
import { TabModel } from '../navigation/TabModel';

interface NavigationDependencies {
  /**
   * Called when a screen or tab opens. Presses of Back are then delayed, so that users don't close it before
   * they have seen it.
   */
  readonly primeDebounce: () => void;
}

/**
 * Opens and closes screens, the windows and layers above them, and the tabs of the home screen. Values
 * such as `currentScreen` change a moment after the call, when the screen has appeared.
 */
export class NavigationContext {
  readonly dependencies: NavigationDependencies;
  readonly stack = new ScreenStack();

  constructor(dependencies: NavigationDependencies) {
    this.dependencies = dependencies;
    const { stack, model } = this;
    stack.componentAppeared.listen((component) => model.componentDidAppear(component));
    stack.componentDisappeared.listen((component) => model.componentDidDisappear(component));
    stack.screenPopped.listen((component) => model.onPop(component));
  }

  @once get model(): NavModel {
    return new NavModel();
  }

  @once get tabModel(): TabModel {
    return new TabModel();
  }

  /** The name of the top screen, or `null` until the first screen has appeared. */
  get currentScreen(): ScreenID | null {
    return this.model.currentScreen;
  }

  get prevScreen(): ScreenID | null {
    return this.model.prevScreen;
  }

  get topOverlayID(): OverlayID | null {
    return this.model.topOverlayID;
  }

  get currentTab(): TabID {
    return this.tabModel.currentTab;
  }

  get prevTab(): TabID {
    return this.tabModel.prevTab;
  }

  get modalDismissed(): Signal<string> {
    return this.model.modalDismissed;
  }

  /** Sets the view of a screen or window. If it is already open, it keeps its old view. */
  readonly registerComponent = (name: ScreenID | OverlayID | ModalID, view: ReactNode): void => {
    this.stack.register(name, view);
  };

  readonly setStartScreen = (name: ScreenID): Promise<void> => this.#push(name, false);

  readonly navigateTo = (name: ScreenID, noAnimation = false): Promise<void> => {
    this.dependencies.primeDebounce();
    return wrapAnalytics(this.#navigate(name, !noAnimation), { metric: 'SCREEN', screen: name });
  };

  /** Goes back to the given screen, or to the previous one. */
  readonly popScreen = async (name: ScreenID | null = null, noAnimation = false): Promise<void> => {
    const { currentComponent, prevComponent } = this.model;
    if (name === null || name === prevComponent?.name) {
      if (currentComponent) await this.stack.pop(currentComponent.id, !noAnimation);
    } else {
      await this.#popTo(name, !noAnimation);
    }
  };

  /**
   * Number of screens and windows above the first screen. `undefined` while there are none and the home
   * screen has no tab.
   */
  get numOpen(): number | undefined {
    const { screens, modals } = this.stack;
    const numAbove = screens.length - 1 + modals.filter(({ name }) => isClosedByUser(name)).length;
    return numAbove > 0 || this.currentTab !== 'NONE' ? numAbove : undefined;
  }

  /** Closes the top screen after a press of Back. Returns false if only the first screen is open. */
  readonly popByBackButton = (): boolean => {
    const { screens } = this.stack;
    if (screens.length <= 1) return false;
    void this.stack.pop(screens.at(-1)!.id, true);
    return true;
  };

  readonly isScreenInStack = (name: ScreenID): boolean => this.model.isScreenInStack(name);

  readonly showOverlay = async (id: OverlayID | ModalID): Promise<void> => {
    if (id === 'THROBBER') throw new Error('Use showThrobber instead');
    await this.stack.show(isModal(id) ? 'LAYER' : 'WINDOW', id);
  };

  readonly dismissOverlay = async (id: OverlayID | ModalID): Promise<void> => {
    if (id === 'THROBBER') throw new Error('Use dismissThrobber instead');
    await this.stack.dismiss(id);
  };

  readonly dismissAllOverlays = (): Promise<void> => this.stack.dismissAll();

  readonly showThrobber = (): Promise<void> => this.#showOnce('LAYER', 'THROBBER');
  readonly dismissThrobber = (): Promise<void> => this.stack.dismiss('THROBBER');

  readonly showToast = (): Promise<void> => this.#showOnce('LAYER', 'TOAST', true);
  readonly dismissToast = (): Promise<void> => this.stack.dismiss('TOAST');

  readonly showChat = (): Promise<void> => this.#showOnce('WINDOW', 'OVERLAY_CHAT');
  readonly dismissChat = (): Promise<void> => this.stack.dismiss('OVERLAY_CHAT');

  readonly setTab = (tab: TabID): void => {
    this.dependencies.primeDebounce();
    this.tabModel.setTab(tab);
  };

  async #navigate(name: ScreenID, isAnimated: boolean): Promise<void> {
    if (!this.currentScreen) await when(() => this.currentScreen !== null);
    await this.#push(name, isAnimated);
  }

  /** Opens a screen. If it is already open, closes those above it instead. */
  async #push(name: ScreenID, isAnimated: boolean): Promise<void> {
    const isThere = this.stack.screens.some((screen) => screen.name === name);
    await (isThere ? this.#popTo(name, isAnimated) : this.stack.show('SCREEN', name, { isAnimated }));
  }

  async #popTo(name: ScreenID, isAnimated: boolean): Promise<void> {
    await this.stack.popTo(name, isAnimated);
    this.model.onPopTo(name);
  }

  async #showOnce(kind: 'WINDOW' | 'LAYER', name: string, isPassable = false): Promise<void> {
    if (this.stack.modals.some((modal) => modal.name === name)) return;
    await this.stack.show(kind, name, { isPassable });
  }
}
