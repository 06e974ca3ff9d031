import { wallNow } from './clock';
import { onCrash, setCrashReporter } from './crashReporter';
import { setEventSink } from './eventLog';
import { errorText, keepTraceLog, noteTrace, traceLog } from './traceLog';
import { reportsAddress } from './website';

/** So many characters of the log come with an error. */
const LOG_LENGTH = 10_000;

/** Tells the developer's console what happens in the app, and the installation's address if it names one. */
export function startDiagnostics(): void {
  setEventSink((name, params) => {
    console.log(`[E] ${name}`, params);
    post('events', { name, params });
  });

  const attributes: Record<string, string> = {};
  const told = new Set<string>();
  const tellError = (text: string) => {
    // What fails with each frame is told once.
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

/** Arrives also when the page is just being closed. */
function post(kind: string, record: object): void {
  if (reportsAddress === undefined) return;
  const body = JSON.stringify({ ...record, version: __APP_VERSION__, time: wallNow() });
  navigator.sendBeacon(`${reportsAddress}/${kind}`, body);
}
