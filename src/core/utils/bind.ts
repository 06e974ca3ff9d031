import { type IReactionDisposer, reaction } from 'mobx';
import { afterStep } from '../../platform/afterStep';

/** Hands `apply` the value now, and again after each step that has changed it. */
export function bind<T>(read: () => T, apply: (value: T) => void): IReactionDisposer {
  return reaction(read, apply, { fireImmediately: true, scheduler: afterStep });
}
