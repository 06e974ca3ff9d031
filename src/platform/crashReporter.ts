import { monotonicNow } from './clock';

/** Takes what happened before an error, and the error. */
interface CrashReporter {
  log(line: string): void;
  setAttribute(name: string, value: string): void;
  recordError(error: unknown): void;
}

let reporter: CrashReporter = { log() {}, setAttribute() {}, recordError() {} };

/** The crash reporting service; a browser has none of its own. */
export const crashReporter = (): CrashReporter => reporter;

export function setCrashReporter(next: CrashReporter): void {
  reporter = next;
}

/** Tells each error that nobody has caught; what goes wrong while it is told is not. */
export function onCrash(listener: (error: unknown) => void): void {
  const tell = (error: unknown) => {
    try {
      listener(error);
    } catch (failure) {
      console.warn('WARN: an error could not be reported', failure);
    }
  };
  addEventListener('error', ({ error, message }) => tell(error ?? message));
  addEventListener('unhandledrejection', ({ reason }) => tell(reason));
}

/** A page that fails so soon would only fail again, in ms. */
const MIN_UPTIME = 10_000;

/** A screen that cannot be drawn takes the whole page with it. The page begins anew, and goes on with the stored game. */
export function startAnewAfter(error: unknown): void {
  reportError(error);
  if (monotonicNow() > MIN_UPTIME) location.reload();
}
