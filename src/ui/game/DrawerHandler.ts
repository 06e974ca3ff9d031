import { Signal } from '../../core/utils/Signal';

export type DrawerState = 'OPEN' | 'CLOSE' | 'TOGGLE';

/** Opens and closes a drawer. `DrawerModel` receives the signal. */
export class DrawerHandler {
  readonly signal = new Signal<DrawerState>();

  readonly close = (): void => this.signal.emit('CLOSE');

  readonly toggle = (): void => this.signal.emit('TOGGLE');
}
