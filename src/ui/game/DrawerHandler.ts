import { Signal } from '../../core/utils/Signal';

export type DrawerState = 'OPEN' | 'CLOSE' | 'TOGGLE';

/** What a drawer's content moves its drawer with. */
export class DrawerHandler {
  readonly signal = new Signal<DrawerState>();

  readonly close = (): void => this.signal.emit('CLOSE');

  readonly toggle = (): void => this.signal.emit('TOGGLE');
}
