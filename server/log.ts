import { format } from 'node:util';
import { wallNow } from '../src/platform/clock';
import { Allowance } from './Allowance';
import * as limits from './limits';

/** What shows nothing, begins a line or turns the direction of the others. */
const INVISIBLE = /[^\P{C}\n\t]|\p{Zl}|\p{Zp}/gu;

export const escapeInvisible = (text: string): string =>
  text.replace(INVISIBLE, (char) => `\\u{${char.codePointAt(0)!.toString(16)}}`);

/** What comes from outside, for the log: on one line, in quotation marks and cut. */
export const quote = (text: string, most = 200): string =>
  escapeInvisible(JSON.stringify(text.slice(0, most)));

/** As in "2027-01-31 18:05:00", by the clock on the wall of the server. */
const timeNow = (): string => new Date(wallNow()).toLocaleString('sv');

/**
 * Each line gets its time. Strangers can cause complaints, and make them tell what they like: they neither fill the disk nor
 * begin a line.
 */
export function guardLog(): void {
  const warnings = new Allowance(limits.WARNINGS);
  for (const kind of ['log', 'error', 'warn'] as const) {
    const write = console[kind];
    console[kind] = (...what) => {
      if (kind !== 'log' && !warnings.take('all')) return;
      write(`${timeNow()} ${escapeInvisible(format(...what)).replaceAll('\n', '\n  ')}`);
    };
  }
}
