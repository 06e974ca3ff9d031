import { timeOfDay } from './clock';

/** Maximum length of the log, in characters. When it is longer, the oldest lines are removed. */
const MAX_LENGTH = 500_000;

declare global {
  /**
   * The source file and line of the call that writes the next line to the log. The build sets it just before
   * each such call.
   */
  var logPlace: string | undefined;
}

const lines: string[] = [];
let length = 0;

/**
 * From now on, keeps everything that is written to the console, for problem reports. Calls `onError` with
 * everything written by `console.error`.
 */
export function keepTraceLog(onError: (text: string) => void): void {
  for (const level of ['log', 'info', 'warn', 'error'] as const) {
    const print = console[level];
    console[level] = (...values: unknown[]) => {
      const text = values.map(toText).join(' ');
      noteTrace(text);
      if (level === 'error') onError(text);
      print.apply(console, values);
    };
  }
}

/** Adds a line to the log without showing it in the console. */
export function noteTrace(text: string): void {
  const place = globalThis.logPlace ?? '';
  globalThis.logPlace = undefined;
  const line = `${timeOfDay()} ${place && `${place} `}${text}\n`.slice(-MAX_LENGTH);
  lines.push(line);
  length += line.length;
  while (length > MAX_LENGTH) length -= lines.shift()!.length;
}

export const traceLog = (): string => lines.join('');

function toText(value: unknown): string {
  if (value instanceof Error) return errorText(value);
  if (typeof value !== 'object') return String(value);
  try {
    return JSON.stringify(value);
  } catch {
    return String(value);
  }
}

/**
 * Returns the message and the stack trace of an error. In some browsers, the stack trace already contains the
 * message.
 */
export function errorText(error: unknown): string {
  const { stack = '' } = error instanceof Error ? error : {};
  return stack.includes(String(error)) ? stack : `${error}\n${stack}`.trimEnd();
}
