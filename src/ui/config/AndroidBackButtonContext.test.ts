import { beforeEach, expect, test, vi } from 'vitest';
import { AndroidBackButtonContext } from './AndroidBackButtonContext';

vi.mock('../../platform/backButton', () => ({ onBackPress: () => {} }));

const asked: string[] = [];
let isTaken = false;
let context: AndroidBackButtonContext;

const handler = (name: string) => () => {
  asked.push(name);
  return isTaken;
};

beforeEach(() => {
  vi.useFakeTimers();
  asked.length = 0;
  isTaken = false;
  context = new AndroidBackButtonContext({ popByBackButton: handler('pop') });
});

test('the newest handler is asked first, those registered as last come last, then the screen', () => {
  context.onBackButton(handler('A'));
  context.onBackButton(handler('B'));
  context.onBackButton(handler('C'), true);
  context.onBackButton(handler('D'));
  expect(context.press()).toBe(false);
  expect(asked).toEqual(['D', 'B', 'A', 'C', 'pop']);
});

test('presses within a second of another, or of a change of screen, are made up for by one', () => {
  isTaken = true;
  context.onBackButton(handler('A'));
  context.press();
  vi.advanceTimersByTime(300);
  context.press();
  context.press();
  vi.advanceTimersByTime(300);
  context.primeDebounce();
  vi.advanceTimersByTime(999);
  expect(asked).toEqual(['A']);
  vi.advanceTimersByTime(1);
  expect(asked).toEqual(['A', 'A']);
  context.press();
  expect(asked).toEqual(['A', 'A', 'A']);
});

test('a press that was held takes no screen away', () => {
  context.onBackButton(handler('A'));
  context.primeDebounce();
  expect(context.press()).toBe(true);
  vi.advanceTimersByTime(1000);
  expect(asked).toEqual(['A']);
});
