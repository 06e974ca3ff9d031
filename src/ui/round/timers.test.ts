import { observable, runInAction } from 'mobx';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import type { Card } from '../../core/model/Card';
import { UserAction } from '../../core/model/UserAction';
import { NudgeTimerHandler } from './NudgeTimerHandler';
import { ThrobberProgressModel } from './ThrobberProgressModel';

beforeEach(() => void vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout', 'setImmediate'] }));
afterEach(() => void vi.useRealTimers());

const wait = (ms: number) => vi.advanceTimersByTime(ms);

test('shows the busy indicator while a bot thinks for more than four seconds', () => {
  const toggleThrobber = vi.fn();
  const bot = observable({ progress: 0, isBotInControl: true, tableCards: [] as Card[], toggleThrobber });
  const report = (progress: number) => {
    runInAction(() => {
      bot.progress = progress;
    });
    wait(1);
  };
  new ThrobberProgressModel(bot);
  report(0.1);
  wait(3900);
  report(1);
  report(0);
  wait(5000);
  expect(toggleThrobber).not.toHaveBeenCalledWith(true);

  report(0.1);
  wait(4000);
  report(0.5);
  expect(toggleThrobber.mock.calls.filter(([isShown]) => isShown)).toHaveLength(1);
  report(1);
  expect(toggleThrobber).toHaveBeenLastCalledWith(false);
});

test('reminds a user who lets the others wait, once, if no panel tells them', () => {
  const showToast = vi.fn();
  let isReading = false;
  const user = observable.box<UserAction>(UserAction.NONE, { deep: false });
  const ask = (action: UserAction) => {
    runInAction(() => user.set(action));
    wait(1);
  };
  new NudgeTimerHandler({
    isInMatch: true,
    showToast,
    get isReading() {
      return isReading;
    },
    get userEnabledFor() {
      return user.get();
    },
  });
  ask(UserAction.MOVE);
  wait(4900);
  ask(UserAction.NONE);
  ask(UserAction.BID);
  wait(9000);
  isReading = true;
  ask(UserAction.CONFIRM);
  wait(9000);
  expect(showToast).not.toHaveBeenCalled();
  ask(UserAction.BID);
  wait(20_000);
  expect(showToast).toHaveBeenCalledOnce();
  isReading = false;
  ask(UserAction.MOVE);
  wait(20_000);
  expect(showToast).toHaveBeenCalledTimes(2);
});
