/** The quest of the day with all its screens, against the servers that the page comes from, or one in its own memory. */
import { runInAction } from 'mobx';
import { createRoot } from 'react-dom/client';
import { StyleSheet, View } from 'react-native';
import { join, vary } from '../src/core/utils/join';
import { LanguageTranslations } from '../src/modules/locale/LanguageTranslations';
import { StorageProxy } from '../src/modules/persistence/StorageProxy';
import { SettingsDataProvider } from '../src/modules/settings/SettingsDataProvider';
import { storage as store } from '../src/platform/storage';
import { ApiProxy } from '../src/ui/api/ApiProxy';
import { DailyQuestContext } from '../src/ui/config/dailyquest/DailyQuestContext';
import { ToastContext } from '../src/ui/config/ToastContext';
import { DailyQuestModel } from '../src/ui/dailyquest/DailyQuestModel';
import { DisplayModel } from '../src/ui/display/DisplayModel';
import { ScreenStackView } from '../src/ui/navigation/ScreenStackView';
import { NotificationHandler } from '../src/ui/notification/NotificationHandler';
import { QuestDesk } from '../tests/support/QuestDesk';
import { addressOptions } from './support/addressOptions';
import { backButton, navigation, overlays } from './support/shellContexts';

const { language, finished, account } = addressOptions({
  language: 'ru',
  /** So many quests lie behind the user. */
  finished: 0,
  /** The name of an account of the servers. It is made when it is new. */
  account: '',
});
runInAction(() => {
  LanguageTranslations.locale = language === 'en' ? 'en' : 'ru';
});

async function signIn(username: string): Promise<ApiProxy> {
  let token = '';
  const proxy = new ApiProxy({ env: 'PROD', storageTokenApi: { get: async () => token } });
  const user = { username, pass: `${username}-Pass1` };
  await proxy.auth.signup({ ...user, email: `${username}@example.org` }).catch(() => {});
  ({ token } = await proxy.auth.login(user));
  return proxy;
}

const displayModel = new DisplayModel();
const toasts = new ToastContext(join(navigation, { cardHeight: 95 }));
const desk = new QuestDesk(finished);
const api = account ? await signIn(account) : desk;
const storage = new StorageProxy({ store, holder: { claimed: Promise.resolve(), isElsewhere: false } });
const model = new DailyQuestModel({
  storage,
  createNewQuest: api.daily.createNewQuest,
  recoverCurrentQuestData: (withPenalty) => api.daily.recoverCurrentQuestData({ withPenalty }),
});
const context = new DailyQuestContext(
  vary(navigation, {
    model,
    api,
    notification: new NotificationHandler({ storage, alert: overlays.alert }),
    storage,
    onBackButton: backButton.onBackButton,
    settings: new SettingsDataProvider({
      layout: 'SINGLE_SCREEN',
      displayMode: 'DISPLAY_SINGLE_DEFAULT',
    }),
    displayModel,
    alert: overlays.alert,
    showOverlay: overlays.overlay,
    dismissOverlay: overlays.dismiss,
    dismissAllAlerts: overlays.dismissAll,
    showToast: toasts.simpleToast,
    hideToast: toasts.hide,
    canLoadRequests: true,
    isTokenSet: true,
    auth: async () => {},
    tryAuth: async () => {},
    rewardEnergy: (units: number) => console.log(`energy +${units}`),
  }),
);

const Home = () => (
  <View style={StyleSheet.absoluteFill}>
    {displayModel.mainBackground}
    {context.view}
  </View>
);

Object.assign(globalThis, { context, model, desk, navigation });
navigation.registerComponent('HOME', <Home />);
createRoot(document.getElementById('root')!).render(<ScreenStackView stack={navigation.stack} />);
await navigation.setStartScreen('HOME');
navigation.setTab('DAILYQUEST');
