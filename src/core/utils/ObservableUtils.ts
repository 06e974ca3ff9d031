import type { IReactionDisposer } from 'mobx';
import { bind } from './bind';

/** Hands `apply` the value now, as both arguments, and after each change the new value and the one before. */
export function bindWithOldValue<T>(
  read: () => T,
  apply: (value: T, previous: T) => void,
): IReactionDisposer {
  let previous: { value: T } | undefined;
  return bind(read, (value) => {
    const before = previous ? previous.value : value;
    previous = { value };
    apply(value, before);
  });
}
