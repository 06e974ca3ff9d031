/** Takes what happened before an error, and the error. */
export interface CrashReporter {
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
