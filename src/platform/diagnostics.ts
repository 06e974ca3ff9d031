import { wallNow } from './clock';
import { onCrash, setCrashReporter } from './crashReporter';
import { setEventSink } from './eventLog';
import { errorText, keepTraceLog, noteTrace, traceLog } from './traceLog';
import { reportsAddress } from './website';

/** How much of the log is sent with an error, in characters. */
const LOG_LENGTH = 10_000;

/**
 * Starts to log events and errors: to the console, to the log for problem reports, and to the server at
 * `reportsAddress` if the installation has one.
 */
export function startDiagnostics(): void {
  setEventSink((name, params) => {
    console.log(`[E] ${name}`, params);
    post('events', { name, params });
  });

  const attributes: Record<string, string> = {};
  const told = new Set<string>();
  const tellError = (text: string) => {
    // An error that repeats, for example with every frame, is only sent once.
    if (told.has(text)) return;
    told.add(text);
    post('crashes', { error: text, attributes, log: traceLog().slice(-LOG_LENGTH) });
  };
  const recordError = (error: unknown) => {
    const text = errorText(error);
    noteTrace(`ERROR ${text}`);
    tellError(text);
  };
  keepTraceLog(tellError);
  setCrashReporter({
    log: noteTrace,
    setAttribute: (name, value) => {
      attributes[name] = value;
    },
    recordError,
  });
  onCrash(recordError);
}

/**
 * Sends an event or an error to `reportsAddress`, if there is one. This works even while the page is being
 * closed.
 */
function post(kind: string, record: object): void {
  if (reportsAddress === undefined) return;
  const body = JSON.stringify({ ...record, version: __APP_VERSION__, time: wallNow() });
  navigator.sendBeacon(`${reportsAddress}/${kind}`, body);
}
