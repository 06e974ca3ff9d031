/*
 * Checks that console output is logged and still printed, that errors are reported, and that old
 * lines go first; the log is shared module state, so each step builds on the lines before it.
 */
import { afterAll, expect, test, vi } from 'vitest';
import { keepTraceLog, traceLog } from './traceLog';

const { log, info, warn, error } = console;
afterAll(() => void Object.assign(console, { log, info, warn, error }));

test('the log keeps what is written to the console, and drops its oldest lines', () => {
  const print = vi.fn();
  // Must be replaced before `keepTraceLog`, which saves the current `console.warn` to print with.
  console.warn = print;
  const onError = vi.fn();
  keepTraceLog(onError);
  console.warn('WARN: no', { a: 1 }, undefined, new Error('gone'));
  expect(traceLog()).toMatch(/^\d\d:\d\d:\d\d WARN: no {"a":1} undefined Error: gone\n +at /);
  expect(print).toHaveBeenCalledOnce();
  // Only the next line gets this place, since writing a line resets it.
  globalThis.logPlace = 'ui/Table.tsx:7';
  console.info('here');
  console.info('there');
  expect(traceLog()).toMatch(/:\d\d ui\/Table.tsx:7 here\n\S+ there\n$/);
  console.error('odd');
  expect(onError).toHaveBeenCalledExactlyOnceWith('odd');

  for (let line = 0; line < 6; line++) console.warn(String(line).repeat(99_000));
  expect([...new Set(traceLog().match(/(?<= )\d/g))]).toEqual(['1', '2', '3', '4', '5']);
  expect(traceLog().length).toBeLessThanOrEqual(500_000);
});
