import { observable, runInAction } from 'mobx';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { AppError } from '../../core/utils/AppError';
import type { ScreenID } from '../navigation/ScreenID';
import type { TabID } from '../navigation/TabID';
import { NotificationHandler } from '../notification/NotificationHandler';
import { NotificationModel } from './NotificationModel';

const shown: string[] = [];
const turn = () => new Promise((resolve) => setImmediate(resolve));

class FakeNotification {
  static permission = 'granted';
  constructor(title: string) {
    shown.push(title);
  }
}

function build(tryAuth = async () => {}) {
  const api = () => ({ get: async () => true as never, set: async () => {} });
  const notification = new NotificationHandler({ storage: { api }, alert: () => {} });
  const model = observable({ nextAvailable: undefined as number | undefined });
  const app = {
    currentScreen: 'GAME' as ScreenID,
    currentTab: 'SINGLE' as TabID,
    setTab: vi.fn(),
    popScreen: vi.fn(async () => {}),
    dismissAllAlerts: vi.fn(),
  };
  new NotificationModel({ ...app, notification, model, tryAuth });
  return { ...app, notification, model };
}

beforeEach(() => {
  shown.length = 0;
  FakeNotification.permission = 'granted';
  vi.stubGlobal('Notification', FakeNotification);
  vi.useFakeTimers({ toFake: ['Date', 'setTimeout', 'clearTimeout'] });
});
afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllGlobals();
});

test('the next quest is announced when it is due, even if permission was given late', async () => {
  const { model } = build();
  FakeNotification.permission = 'default';
  runInAction(() => {
    model.nextAvailable = Date.now() + 3_600_000;
  });
  await turn();
  FakeNotification.permission = 'granted';
  await vi.advanceTimersByTimeAsync(3_599_000);
  expect(shown).toEqual([]);
  await vi.advanceTimersByTimeAsync(1000);
  await turn();
  expect(shown).toHaveLength(1);
  runInAction(() => {
    model.nextAvailable = Date.now() - 1;
  });
  await turn();
  await vi.advanceTimersByTimeAsync(1000);
  expect(shown).toHaveLength(1);
});

test.each([
  ['opens the quests and closes all alerts', async () => {}, ['DAILYQUEST']],
  ['does nothing if the user is signed out', () => Promise.reject(new AppError(401, 'no')), []],
])('tapping the notification %s', async (_, tryAuth, tabs) => {
  const { notification, setTab, dismissAllAlerts } = build(tryAuth);
  notification.signal.emit({ type: 'ROOM_NOTIFY' });
  notification.signal.emit({ type: 'DQ_READY_LOCAL' });
  await turn();
  expect(setTab.mock.calls.flat()).toEqual(tabs);
  expect(dismissAllAlerts).toHaveBeenCalledTimes(tabs.length);
});
