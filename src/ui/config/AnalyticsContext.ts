import { Config } from '../../common/Config';
import { AnalyticsModel } from '../../modules/analytics/AnalyticsModel';
import { FeedbackModel } from '../../modules/analytics/FeedbackModel';
import { LanguageTranslations } from '../../modules/locale/LanguageTranslations';
import type { StorageProxy } from '../../modules/persistence/StorageProxy';
import { join } from '../../modules/utils/join';
import { once } from '../../modules/utils/once';
import { logEvent } from '../../platform/eventLog';
import { openLink } from '../../platform/links';
import { storePage } from '../../platform/storePage';
import type { NavigationContext } from './NavigationContext';
import type { OverlayContext } from './OverlayContext';

interface AnalyticsContextDependencies extends Pick<NavigationContext, 'currentScreen'> {
  readonly storage: Pick<StorageProxy, 'api'>;
  readonly alert: OverlayContext['alert'];
}

const texts = LanguageTranslations;

/** Counts how the app is used, and asks users who have just won a game to rate the app. */
export class AnalyticsContext {
  readonly dependencies: AnalyticsContextDependencies;

  constructor(dependencies: AnalyticsContextDependencies) {
    this.dependencies = dependencies;
    const { model } = this;
    const page = storePage({ apple: Config.APPSTORE_APP_ID, android: Config.PLAYSTORE_APP_ID });
    if (!page) return;
    const openFeedbackAlert = () => this.openFeedbackAlert(page);
    new FeedbackModel(join({ openFeedbackAlert }, model, dependencies));
  }

  @once get model(): AnalyticsModel {
    return new AnalyticsModel(this.dependencies);
  }

  readonly openFeedbackAlert = (page: string): void => {
    const { log } = this.model;
    logEvent('feedback_requested', {});
    this.dependencies.alert({
      title: texts.ALERT_FEEDBACK_HEADER,
      text: texts.ALERT_FEEDBACK_TEXT,
      cancelButton: {
        label: texts.ALERT_FEEDBACK_BUTTON_CANCEL,
        callback: () => void log({ type: 'FEEDBACK_CLOSED', isAccepted: false }),
      },
      okButton: {
        label: texts.ALERT_FEEDBACK_BUTTON_OK,
        callback: () => {
          void log({ type: 'FEEDBACK_CLOSED', isAccepted: true });
          openLink(page);
        },
      },
    });
  };
}
