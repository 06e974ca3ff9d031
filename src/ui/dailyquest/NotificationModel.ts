import { when } from 'mobx';
import { bind } from '../../core/utils/bind';
import { withTimeout } from '../../core/utils/PromiseUtils';
import { LanguageTranslations } from '../../modules/locale/LanguageTranslations';
import type { Navigation } from '../navigation/Navigation';
import type { NotificationHandler } from '../notification/NotificationHandler';

interface NotificationDependencies
  extends Pick<Navigation, 'currentScreen' | 'currentTab' | 'setTab' | 'popScreen'> {
  readonly notification: Pick<NotificationHandler, 'signal' | 'schedule' | 'requestPermissions'>;
  /** When the next quest is due, in ms since 1970. */
  readonly model: { readonly nextAvailable: number | undefined };
  /** Closes all alerts and windows. */
  readonly dismissAllAlerts: () => void;
  /** Signs in with the stored session, without asking the user. Rejects if that fails. */
  readonly tryAuth: () => Promise<unknown>;
}

const QUEST_READY = 'DQ_READY_LOCAL';
/** How long the app tries to sign in after a tap on the notification, in ms. If that fails, nothing opens. */
const SIGN_IN_TIMEOUT = 4000;

/** Notifies the user when the next quest is due. Tapping the notification opens the quests. */
export class NotificationModel {
  constructor(dependencies: NotificationDependencies) {
    const { notification, model, tryAuth } = dependencies;
    bind(
      () => dependencies.currentTab,
      (tab) => tab === 'DAILYQUEST' && void notification.requestPermissions(),
    );
    // The notification is also scheduled at each start of the app, because closing the app cancels it.
    bind(
      () => model.nextAvailable,
      (date) =>
        notification.schedule(QUEST_READY, date, () => ({
          title: LanguageTranslations.DQ_QUEST_READY_NOTIFICATION_TITLE,
          message: LanguageTranslations.DQ_QUEST_READY_NOTIFICATION_MESSAGE,
        })),
    );
    notification.signal.listen(async ({ type }) => {
      if (type !== QUEST_READY) return;
      try {
        // If the notification has opened the app, wait until the app has chosen its first tab.
        await when(() => dependencies.currentTab !== 'NONE');
        await withTimeout(tryAuth(), SIGN_IN_TIMEOUT);
        dependencies.dismissAllAlerts();
        if (dependencies.currentScreen !== 'HOME') await dependencies.popScreen('HOME');
        dependencies.setTab('DAILYQUEST');
      } catch (error) {
        console.log('The quests were not opened:', error);
      }
    });
  }
}
