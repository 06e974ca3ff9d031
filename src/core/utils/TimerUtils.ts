import { computed, createAtom } from 'mobx';
import { monotonicNow, wallNow } from '../../platform/clock';

interface ObservableValue<T> {
  get(): T;
}

/** Shortest time between two ticks of an observable clock, in ms. */
const SHORTEST_INTERVAL = 20;

const seconds = (): number => monotonicNow() / 1000;

/**
 * Calls back every `interval` ms, and at once if `immediately` is set. Stops after `times` intervals, or never
 * if that is 0. Returns a function that stops it earlier.
 */
export function repeat(callback: () => void, interval: number, times = 0, immediately = false): () => void {
  let count = 0;
  const timer = setInterval(() => {
    if (++count === times) clearInterval(timer);
    callback();
  }, interval);
  if (immediately) callback();
  return () => clearInterval(timer);
}

/** Creates a clock that counts the seconds since the program started. It only ticks while it is observed. */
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

/** Creates a countdown from `duration` to 0, in seconds. It only ticks while it is observed. */
export function observableCountdown(duration: number, interval = 1000): ObservableValue<number> {
  const end = seconds() + duration;
  const clock = observableTimestamp(interval);
  return computed(() => (seconds() >= end ? 0 : Math.max(end - clock.get(), 0)));
}

/** A clock that ticks once a second, shared by everything that needs no higher precision. */
export const NOW = observableTimestamp();

/**
 * The seconds until a moment (in ms since 1970), or 0 if it has passed. Observers are updated every second,
 * even after that, because somebody may set back the device's clock.
 */
export function secondsUntil(moment = 0): number {
  if (moment > 0) NOW.get();
  return Math.max(0, (moment - wallNow()) / 1000);
}
