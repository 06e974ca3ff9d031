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
  /** Holds presses of Back until the user has seen where they are. */
  readonly primeDebounce: () => void;
}

/**
 * The only door to what is on show: the screens, the windows and layers above them, and the home screen's tab.
 * Its values follow what has been reported as shown, one step behind the calls.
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

  /** Nothing until the first screen has appeared. */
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

  /** Says what is shown under a name from now on. What already stands under it stays. */
  readonly registerComponent = (name: ScreenID | OverlayID | ModalID, view: ReactNode): void => {
    this.stack.register(name, view);
  };

  readonly setStartScreen = (name: ScreenID): Promise<void> => this.#push(name, false);

  readonly navigateTo = (name: ScreenID, noAnimation = false): Promise<void> => {
    this.dependencies.primeDebounce();
    return wrapAnalytics(this.#navigate(name, !noAnimation), { metric: 'SCREEN', screen: name });
  };

  /** Goes back one screen, or to the named one. */
  readonly popScreen = async (name: ScreenID | null = null, noAnimation = false): Promise<void> => {
    const { currentComponent, prevComponent } = this.model;
    if (name === null || name === prevComponent?.name) {
      if (currentComponent) await this.stack.pop(currentComponent.id, !noAnimation);
    } else {
      await this.#popTo(name, !noAnimation);
    }
  };

  /** What lies above the first screen. Not known while the app has not chosen what it opens with. */
  get numOpen(): number | undefined {
    const { screens, modals } = this.stack;
    const numAbove = screens.length - 1 + modals.filter(({ name }) => isClosedByUser(name)).length;
    return numAbove > 0 || this.currentTab !== 'NONE' ? numAbove : undefined;
  }

  /** What a press of Back does that nobody has taken. Answers false on the last screen. */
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

  /** A screen stands in the stack once: going to one that is there is coming back to it. */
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
