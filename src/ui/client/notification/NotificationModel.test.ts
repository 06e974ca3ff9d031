import { observable, runInAction } from 'mobx';
import { expect, test, vi } from 'vitest';
import { Signal } from '../../../core/utils/Signal';
import type { NoticeData } from '../../../platform/notices';
import { NotificationModel } from './NotificationModel';

const turn = () => new Promise((resolve) => setImmediate(resolve));

function startNotifications() {
  const notification = observable(
    { signal: new Signal<NoticeData>(), token: null as string | null, requestPermissions: vi.fn() },
    {},
    { deep: false },
  );
  const state = observable({ isAuthed: true, isInternetReachable: false });
  const triggerJoinRoom = vi.fn();
  const registerNotificationToken = vi.fn(async () => undefined);
  const api = { registerNotificationToken };
  new NotificationModel(Object.assign(state, { notification, triggerJoinRoom, api }));
  return { notification, state, triggerJoinRoom, registerNotificationToken };
}

test('a tapped notification opens its table', () => {
  const { notification, triggerJoinRoom } = startNotifications();
  const rooms = ['Ab3_-x', '../user', 'a b', '', undefined, 7];
  for (const room of rooms) notification.signal.emit({ type: 'ROOM_NOTIFY', room });
  notification.signal.emit({ type: 'DQ_READY_LOCAL', room: 'a' });
  expect(triggerJoinRoom.mock.calls).toEqual([['Ab3_-x']]);
});

test('registers the device once it is online and has a push token', async () => {
  const { notification, state, registerNotificationToken } = startNotifications();
  runInAction(() => (state.isInternetReachable = true));
  await turn();
  expect(notification.requestPermissions).not.toHaveBeenCalled();
  runInAction(() => (notification.token = 'place'));
  await turn();
  expect(notification.requestPermissions).toHaveBeenCalledOnce();
  expect(registerNotificationToken).toHaveBeenCalledExactlyOnceWith({ token: 'place', type: 'fcm' });
});
