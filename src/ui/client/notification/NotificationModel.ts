import { when } from 'mobx';
import { bind } from '../../../core/utils/bind';
import { noop } from '../../../core/utils/CallbackUtils';
import type { ApiProxy } from '../../api/ApiProxy';
import type { NotificationHandler } from '../../notification/NotificationHandler';
import type { ClientModel } from '../ClientModel';

interface NotificationDependencies extends Pick<ClientModel, 'isAuthed' | 'triggerJoinRoom'> {
  readonly notification: Pick<NotificationHandler, 'signal' | 'token' | 'requestPermissions'>;
  readonly api: Pick<ApiProxy['user'], 'registerNotificationToken'>;
  readonly isInternetReachable: boolean;
}

const ROOM_TYPES: readonly unknown[] = ['BOT_REPLACE_NOTIFY', 'ROOM_ANNOUNCE', 'ROOM_NOTIFY'];

/** The id of a table. It must not contain characters that have a meaning in a URL. */
const ROOM_ID = /^[\w-]+$/;

/** Registers the device for notifications from the server, and opens the table of a tapped notification. */
export class NotificationModel {
  readonly dependencies: NotificationDependencies;

  constructor(dependencies: NotificationDependencies) {
    this.dependencies = dependencies;
    const { notification, triggerJoinRoom } = dependencies;
    notification.signal.listen(({ type, room }) => {
      if (ROOM_TYPES.includes(type) && typeof room === 'string' && ROOM_ID.test(room)) triggerJoinRoom(room);
    });
    bind(
      () => dependencies.isInternetReachable && dependencies.isAuthed,
      (isPossible) => isPossible && void this.#register(),
    );
  }

  async #register(): Promise<void> {
    const { notification, api } = this.dependencies;
    await when(() => notification.token !== null);
    void notification.requestPermissions();
    await api.registerNotificationToken({ token: notification.token!, type: 'fcm' }).catch(noop);
  }
}
