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
  /** Closes every alert and window. */
  readonly dismissAllAlerts: () => void;
  /** Signs in with the stored session, or fails. */
  readonly tryAuth: () => Promise<unknown>;
}

const QUEST_READY = 'DQ_READY_LOCAL';
/** Longer nobody waits for a tab that he has tapped for, in ms. */
const SIGN_IN_TIMEOUT = 4000;

/** Tells the user when the next quest is there, and brings him to it. */
export class NotificationModel {
  constructor(dependencies: NotificationDependencies) {
    const { notification, model, tryAuth } = dependencies;
    bind(
      () => dependencies.currentTab,
      (tab) => tab === 'DAILYQUEST' && void notification.requestPermissions(),
    );
    // What was stored is scheduled anew at each start.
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
        // The notice may have opened the app, which then chooses where it begins.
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
