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

/** No timer runs longer, in ms. */
const LONGEST_WAIT = 2 ** 31 - 1;

const texts = LanguageTranslations;

/** The notices that the app shows outside its page. */
export class NotificationHandler {
  readonly #dependencies: NotificationDependencies;
  readonly #timers = new Map<string, ReturnType<typeof setTimeout>>();
  /** What the user has tapped. */
  readonly signal = new Signal<NoticeData>();
  /** Under which the servers could notify the device; a browser has no such service. */
  readonly token: string | null = null;

  constructor(dependencies: NotificationDependencies) {
    this.#dependencies = dependencies;
    onNoticeTap((notice) => {
      logEvent('notification', { item_id: notice.type });
      this.signal.emit(notice);
    });
  }

  /** Asks the user, who is told once what for. */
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

  /** Shows a notice at its time, in ms since 1970, in place of an earlier one of its type. One in the past is dropped. */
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
