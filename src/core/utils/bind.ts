import { type IReactionDisposer, reaction } from 'mobx';
import { afterStep } from '../../platform/afterStep';

/**
 * Calls `apply` with the value now and after each change. If the value changes several times in one event,
 * `apply` is only called once.
 */
export function bind<T>(read: () => T, apply: (value: T) => void): IReactionDisposer {
  return reaction(read, apply, { fireImmediately: true, scheduler: afterStep });
}
