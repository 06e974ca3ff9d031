import { timeOfDay } from './clock';

/** The log forgets its oldest lines rather than grow beyond so many characters. */
const MAX_LENGTH = 500_000;

declare global {
  /** Where in the source the call stands that logs next; the build writes it in. */
  var logPlace: string | undefined;
}

const lines: string[] = [];
let length = 0;

/** From now on, whatever the app tells the console is kept for problem reports as well. Hands on what it tells as an error. */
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

/** Adds a line that the console need not show. */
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

/** With the way to where it happened. Not every browser begins that with the message. */
export function errorText(error: unknown): string {
  const { stack = '' } = error instanceof Error ? error : {};
  return stack.includes(String(error)) ? stack : `${error}\n${stack}`.trimEnd();
}
