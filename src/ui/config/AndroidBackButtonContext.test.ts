import { observable, runInAction } from 'mobx';
import { beforeEach, expect, test, vi } from 'vitest';
import { AndroidBackButtonContext } from './AndroidBackButtonContext';

vi.mock('../../platform/backButton', () => ({ onBackPress: () => () => {} }));

const asked: string[] = [];
const numOpen = observable.box(0);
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
  runInAction(() => numOpen.set(0));
  context = new AndroidBackButtonContext({
    get numOpen() {
      return numOpen.get();
    },
    popByBackButton: handler('pop'),
  });
});

test('a press goes to the newest handler first, then to those registered as last, then to the screen', () => {
  context.onBackButton(handler('A'));
  context.onBackButton(handler('B'));
  context.onBackButton(handler('C'), true);
  context.onBackButton(handler('D'));
  context.press();
  expect(asked).toEqual(['D', 'B', 'A', 'C', 'pop']);
});

test('presses within a second of another press or a change of screen are delayed until it is over', () => {
  context.onBackButton(handler('A'));
  context.press();
  vi.advanceTimersByTime(300);
  context.press();
  context.press();
  vi.advanceTimersByTime(300);
  context.primeDebounce();
  asked.length = 0;
  vi.advanceTimersByTime(999);
  expect(asked).toEqual([]);
  vi.advanceTimersByTime(1);
  vi.runAllTimers();
  expect(asked).toEqual(['A', 'pop', 'A', 'pop']);
});

test('a delayed press counts as done, and is delayed again if the one before it opens a screen', () => {
  runInAction(() => numOpen.set(2));
  isTaken = true;
  context.onBackButton(
    () => {
      context.primeDebounce();
      return handler('A')();
    },
    false,
    () => 1,
  );
  context.primeDebounce();
  expect(context.numOpen).toBe(3);
  context.press();
  context.press();
  expect(context.numOpen).toBe(1);
  vi.advanceTimersByTime(1500);
  expect(asked).toEqual(['A']);
  vi.advanceTimersByTime(500);
  expect(asked).toEqual(['A', 'A']);
});
