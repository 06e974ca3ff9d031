import { action, computed, observableRef } from 'mobx';
import { bind } from '../../core/utils/bind';
import { Signal } from '../../core/utils/Signal';
import type { BackButtonModel } from '../backbutton/BackButtonModel';
import type { DrawerState } from './DrawerHandler';

/** The menu comes from the left, the score sheet from the right. */
export type DrawerID = 'LEFT' | 'RIGHT' | 'NONE';

interface DrawerDependencies extends Pick<BackButtonModel, 'onBackButton'> {
  /** Whatever else comes on show closes the drawers. */
  readonly currentScreen: string | null;
  readonly leftSignal: Signal<DrawerState>;
  readonly rightSignal?: Signal<DrawerState>;
}

/** Which drawer of a table's screen is on its way, and which is out. */
export class DrawerModel {
  /** Set moving by a finger or a command. */
  @observableRef accessor drawerTriggered: DrawerID = 'NONE';
  /** Has left its closed place. */
  @observableRef accessor drawerMoved: DrawerID = 'NONE';

  /** The drawer that is to come out; `NONE` closes both. */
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

  /** Back in its place. The other one may have set out meanwhile. */
  @action setDrawerClosed(drawer: DrawerID): void {
    if (this.drawerTriggered === drawer) this.drawerTriggered = 'NONE';
    if (this.drawerMoved === drawer) this.drawerMoved = 'NONE';
  }

  #command(drawer: DrawerID, state: DrawerState): void {
    const isOpening = state === 'OPEN' || (state === 'TOGGLE' && this.drawerOpen === 'NONE');
    this.#trigger(isOpening ? drawer : 'NONE');
  }

  @action #trigger(target: DrawerID): void {
    // First: a drawer that was still on its way back reports now that it is closed.
    this.triggerDrawer.emit(target);
    this.drawerTriggered = target;
    if (target === 'NONE') this.drawerMoved = 'NONE';
  }
}
