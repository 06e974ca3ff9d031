import type { IReactionDisposer } from 'mobx';
import { bind } from './bind';

/** Like `bind`, but `apply` also gets the previous value. The first call gets the current value twice. */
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
