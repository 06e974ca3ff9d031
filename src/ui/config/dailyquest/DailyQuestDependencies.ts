import type { StorageProxy } from '../../../modules/persistence/StorageProxy';
import type { SettingsDataProvider } from '../../../modules/settings/SettingsDataProvider';
import type { DataApi } from '../../api/ApiProxy';
import type { DailyQuestModel } from '../../dailyquest/DailyQuestModel';
import type { DisplayModel } from '../../display/DisplayModel';
import type { NotificationHandler } from '../../notification/NotificationHandler';
import type { AndroidBackButtonContext } from '../AndroidBackButtonContext';
import type { NavigationContext } from '../NavigationContext';
import type { OverlayContext } from '../OverlayContext';
import type { ToastContext } from '../ToastContext';

/** What the quest of the day needs from the rest of the app. */
export interface DailyQuestDependencies
  extends Pick<
    NavigationContext,
    'currentScreen' | 'currentTab' | 'setTab' | 'registerComponent' | 'navigateTo' | 'popScreen'
  > {
  readonly model: DailyQuestModel;
  readonly api: Pick<DataApi, 'daily'>;
  readonly notification: NotificationHandler;
  readonly storage: Pick<StorageProxy, 'api'>;
  readonly settings: SettingsDataProvider;
  readonly displayModel: DisplayModel;
  readonly alert: OverlayContext['alert'];
  readonly showOverlay: OverlayContext['overlay'];
  readonly dismissOverlay: OverlayContext['dismiss'];
  readonly dismissAllAlerts: OverlayContext['dismissAll'];
  readonly showToast: ToastContext['simpleToast'];
  readonly hideToast: ToastContext['hide'];
  readonly onBackButton: AndroidBackButtonContext['onBackButton'];
  /** Whether the device is online. */
  readonly canLoadRequests: boolean;
  /** Whether the user has a session, or `undefined` until the stored one has been read. */
  readonly isTokenSet: boolean | undefined;
  /** Asks the user to sign in, unless they already have. */
  readonly auth: () => Promise<unknown>;
  /** Asks the user to sign in again, because the server has rejected the session. */
  readonly signInAnew: () => Promise<unknown>;
  /** Signs in with the stored session, without asking the user. Rejects if that fails. */
  readonly tryAuth: () => Promise<unknown>;
  readonly rewardEnergy: (units: number) => unknown;
}
