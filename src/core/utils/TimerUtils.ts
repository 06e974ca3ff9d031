import { computed, createAtom } from 'mobx';
import { monotonicNow, wallNow } from '../../platform/clock';

/** An observable value that stands alone. */
interface ObservableValue<T> {
  get(): T;
}

const SHORTEST_INTERVAL = 20;

const seconds = (): number => monotonicNow() / 1000;

/** Calls back every `interval` ms. The answer stops it. */
export function repeat(callback: () => void, interval: number): () => void {
  const timer = setInterval(callback, interval);
  return () => clearInterval(timer);
}

/** The time in seconds since the program's start, with fractions. It ticks while something observes it. */
function observableTimestamp(interval = 1000): ObservableValue<number> {
  let now = 0;
  let timer: ReturnType<typeof setInterval>;
  const atom = createAtom(
    'timestamp',
    () => {
      now = seconds();
      timer = setInterval(
        () => {
          now = seconds();
          atom.reportChanged();
        },
        Math.max(interval, SHORTEST_INTERVAL),
      );
    },
    () => clearInterval(timer),
  );
  return { get: () => (atom.reportObserved() ? now : seconds()) };
}

/** The seconds left of `duration`. At 0 it stays there and ticks no more. */
export function observableCountdown(duration: number, interval = 1000): ObservableValue<number> {
  const end = seconds() + duration;
  const clock = observableTimestamp(interval);
  return computed(() => (seconds() >= end ? 0 : Math.max(end - clock.get(), 0)));
}

/** The clock that everything with a second's precision can share. */
export const NOW = observableTimestamp();

/** The time until a moment of the device's clock, in seconds. At 0 it ticks on: the clock may be set back. */
export function secondsUntil(moment = 0): number {
  if (moment > 0) NOW.get();
  return Math.max(0, (moment - wallNow()) / 1000);
}
