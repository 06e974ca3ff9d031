import { Signal } from '../../core/utils/Signal';

export type DrawerState = 'OPEN' | 'CLOSE' | 'TOGGLE';

/** Lets the content of a drawer open and close it. */
export class DrawerHandler {
  readonly signal = new Signal<DrawerState>();

  readonly close = (): void => this.signal.emit('CLOSE');

  readonly toggle = (): void => this.signal.emit('TOGGLE');
}
