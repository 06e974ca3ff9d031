import { monotonicNow } from './clock';

/** Receives errors, and information about what happened before them. */
interface CrashReporter {
  log(line: string): void;
  setAttribute(name: string, value: string): void;
  recordError(error: unknown): void;
}

let reporter: CrashReporter = { log() {}, setAttribute() {}, recordError() {} };

/** The current crash reporter. It does nothing until `setCrashReporter` has been called. */
export const crashReporter = (): CrashReporter => reporter;

export function setCrashReporter(next: CrashReporter): void {
  reporter = next;
}

/** Calls `listener` for each uncaught error. Errors in the listener itself only appear in the console. */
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

/**
 * If an error occurs within this time after the page was loaded, in ms, the page isn't reloaded. The same
 * error would probably occur again.
 */
const MIN_UPTIME = 10_000;

/** Reloads the page after an error that has made React remove all screens. The stored game then continues. */
export function startAnewAfter(error: unknown): void {
  reportError(error);
  if (monotonicNow() > MIN_UPTIME) location.reload();
}
