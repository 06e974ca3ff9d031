import { action, computed, observableRef } from 'mobx';
import { bind } from '../../core/utils/bind';
import { Signal } from '../../core/utils/Signal';
import type { BackButtonModel } from '../backbutton/BackButtonModel';
import type { DrawerState } from './DrawerHandler';

/** The left drawer has the menu, and the right one the score sheet. */
export type DrawerID = 'LEFT' | 'RIGHT' | 'NONE';

interface DrawerDependencies extends Pick<BackButtonModel, 'onBackButton'> {
  /** The screen on top. The drawers close whenever this changes. */
  readonly currentScreen: string | null;
  readonly leftSignal: Signal<DrawerState>;
  readonly rightSignal?: Signal<DrawerState>;
}

/** Opens and closes the drawers beside a table, and knows which one is open. */
export class DrawerModel {
  /** The drawer that was last set in motion, by the user's finger or by the app. */
  @observableRef accessor drawerTriggered: DrawerID = 'NONE';
  /** The drawer of which at least a part is visible. */
  @observableRef accessor drawerMoved: DrawerID = 'NONE';

  /** Emits the drawer to open, or `NONE` to close both. */
  readonly triggerDrawer = new Signal<DrawerID>();

  constructor(dependencies: DrawerDependencies) {
    dependencies.leftSignal.listen((state) => this.#command('LEFT', state));
    dependencies.rightSignal?.listen((state) => this.#command('RIGHT', state));
    bind(
      () => dependencies.currentScreen,
      () => this.#trigger('NONE'),
    );
    const isOpen = () => this.drawerOpen !== 'NONE';
    const onBack = () => {
      if (!isOpen()) return false;
      this.#trigger('NONE');
      return true;
    };
    dependencies.onBackButton(onBack, false, () => Number(isOpen()));
  }

  @computed get drawerOpen(): DrawerID {
    return this.drawerMoved === this.drawerTriggered ? this.drawerMoved : 'NONE';
  }

  @action setDrawerTriggered(drawer: DrawerID): void {
    this.drawerTriggered = drawer;
  }

  @action setDrawerMoved(drawer: DrawerID): void {
    this.drawerMoved = drawer;
  }

  /**
   * Call this when a drawer has closed. This doesn't affect the other drawer, which may already be opening.
   */
  @action setDrawerClosed(drawer: DrawerID): void {
    if (this.drawerTriggered === drawer) this.drawerTriggered = 'NONE';
    if (this.drawerMoved === drawer) this.drawerMoved = 'NONE';
  }

  #command(drawer: DrawerID, state: DrawerState): void {
    const isOpening = state === 'OPEN' || (state === 'TOGGLE' && this.drawerOpen === 'NONE');
    this.#trigger(isOpening ? drawer : 'NONE');
  }

  @action #trigger(target: DrawerID): void {
    // Emit the signal first. A drawer that is just closing may then report that it is closed, which would
    // reset the values below if they were already set.
    this.triggerDrawer.emit(target);
    this.drawerTriggered = target;
    if (target === 'NONE') this.drawerMoved = 'NONE';
  }
}
