import { runInAction } from 'mobx';
import { defer } from './CallbackUtils';

/**
 * Runs the tasks one after another and answers their values. After each, the owner's `progress` moves on
 * from where it stood at the call, up to 1 after the last.
 */
export async function ofManyProgress<T>(
  tasks: readonly (() => Promise<T>)[],
  owner: { progress: number },
): Promise<T[]> {
  const start = owner.progress;
  const values: T[] = [];
  for (const task of tasks) {
    values.push(await task());
    const progress = start + ((1 - start) * values.length) / tasks.length;
    defer(() =>
      runInAction(() => {
        owner.progress = progress;
      }),
    );
  }
  return values;
}
