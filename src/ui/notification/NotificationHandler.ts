import { bool } from '../../common/json/kinds';
import { noop } from '../../core/utils/CallbackUtils';
import { Signal } from '../../core/utils/Signal';
import { LanguageTranslations } from '../../modules/locale/LanguageTranslations';
import { StorageKey } from '../../modules/persistence/StorageKey';
import type { StorageProxy } from '../../modules/persistence/StorageProxy';
import { wallNow } from '../../platform/clock';
import { logEvent } from '../../platform/eventLog';
import { askToNotify, mayNotify, type NoticeData, onNoticeTap, showNotice } from '../../platform/notices';
import type { AlertConfig } from '../overlay/AlertConfig';

interface NotificationDependencies {
  readonly storage: Pick<StorageProxy, 'api'>;
  readonly alert: (config: AlertConfig) => void;
}

interface Notice {
  readonly title: string;
  readonly message: string;
}

/** The longest time that `setTimeout` can wait, in ms. */
const LONGEST_WAIT = 2 ** 31 - 1;

const texts = LanguageTranslations;

/** Shows notifications of the device, and tells which of them the user taps. */
export class NotificationHandler {
  readonly #dependencies: NotificationDependencies;
  readonly #timers = new Map<string, ReturnType<typeof setTimeout>>();
  /** Emits each notification that the user taps. */
  readonly signal = new Signal<NoticeData>();
  /** The token with which a server could send notifications to the device. Always `null` in a browser. */
  readonly token: string | null = null;

  constructor(dependencies: NotificationDependencies) {
    this.#dependencies = dependencies;
    onNoticeTap((notice) => {
      logEvent('notification', { item_id: notice.type });
      this.signal.emit(notice);
    });
  }

  /** Asks the user to allow notifications. The first time, an alert explains what they are for. */
  readonly requestPermissions = async (): Promise<void> => {
    if (mayNotify() !== undefined) return;
    const { storage, alert } = this.#dependencies;
    const explained = storage.api(StorageKey.KEY_NOTIFICATION_EXPLAIN, bool);
    const ask = () => void askToNotify().catch(noop);
    if (await explained.get().catch(() => false)) {
      ask();
      return;
    }
    alert({
      title: texts.ALERT_NOTIFICATIONS_HEADER,
      text: texts.ALERT_NOTIFICATIONS_TEXT,
      okButton: {
        label: texts.BUTTON_OK,
        callback: () => {
          explained.set(true).catch(noop);
          ask();
        },
      },
      isSilentWhenDismissed: true,
    });
  };

  /**
   * Shows a notification at a certain time, in ms since 1970, if the app is still running then. This replaces
   * an earlier one of the same type. If the time has passed or is `undefined`, nothing is shown.
   */
  readonly schedule = (type: string, date: number | undefined, getNotice: () => Notice): void => {
    clearTimeout(this.#timers.get(type));
    const wait = (date ?? 0) - wallNow();
    if (wait <= 0) return;
    const show = () => {
      if (wallNow() < date!) {
        this.schedule(type, date, getNotice);
      } else if (mayNotify()) {
        const { title, message } = getNotice();
        showNotice(title, message, { type }).catch((error) => console.warn('WARN: could not notify', error));
      }
    };
    this.#timers.set(type, setTimeout(show, Math.min(wait, LONGEST_WAIT)));
  };
}
