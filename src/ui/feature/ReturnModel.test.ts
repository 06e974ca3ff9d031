import { afterEach, expect, test, vi } from 'vitest';
import * as appState from '../../platform/appState';
import { ReturnModel } from './ReturnModel';

afterEach(() => {
  vi.restoreAllMocks();
  vi.useRealTimers();
});

test('the user counts as just returned for two seconds', () => {
  vi.useFakeTimers();
  let tell: (state: 'active' | 'background') => void = () => {};
  vi.spyOn(appState, 'appState').mockReturnValue('active');
  vi.spyOn(appState, 'onAppState').mockImplementation((listener) => {
    tell = listener;
    return () => {};
  });
  const model = new ReturnModel();
  vi.advanceTimersByTime(1999);
  expect(model.isJustReturned).toBe(true);
  vi.advanceTimersByTime(1);
  expect(model.isJustReturned).toBe(false);
  tell('background');
  expect(model.isJustReturned).toBeUndefined();
  tell('active');
  expect(model.isJustReturned).toBe(true);
});
