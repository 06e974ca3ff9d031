/**
 * The misère of the day with all its screens. Uses the server if `account` is given, otherwise an imitation.
 */
import { runInAction } from 'mobx';
import { createRoot } from 'react-dom/client';
import { StyleSheet, View } from 'react-native';
import * as StateResultUtils from '../src/core/utils/StateResultUtils';
import { LanguageTranslations } from '../src/modules/locale/LanguageTranslations';
import { StorageProxy } from '../src/modules/persistence/StorageProxy';
import { vary } from '../src/modules/utils/join';
import { storage as store } from '../src/platform/storage';
import { ApiProxy } from '../src/ui/api/ApiProxy';
import { ServerClock } from '../src/ui/api/ServerClock';
import { DailyQuestContext } from '../src/ui/config/dailyquest/DailyQuestContext';
import { ToastContext } from '../src/ui/config/ToastContext';
import { DailyQuestModel } from '../src/ui/dailyquest/DailyQuestModel';
import { DisplayModel } from '../src/ui/display/DisplayModel';
import { ScreenStackView } from '../src/ui/navigation/ScreenStackView';
import { NotificationHandler } from '../src/ui/notification/NotificationHandler';
import { cardName } from '../src/ui/round/display/cardName';
import { QuestDesk } from '../tests/support/QuestDesk';
import { createSettings } from '../tests/support/settings';
import { addressOptions } from './support/addressOptions';
import { backButton, navigation, overlays } from './support/shellContexts';

const { language, finished, account, isQuick } = addressOptions({
  language: 'ru',
  /** Number of quests that the user has already finished. */
  finished: 0,
  /** The username of an account on the server. It is created if it doesn't exist. */
  account: '',
  /** Plays fast animations and collects tricks without waiting for a tap. */
  isQuick: false,
});
runInAction(() => {
  LanguageTranslations.locale = language === 'en' ? 'en' : 'ru';
});

const storage = new StorageProxy({ store, holder: { claimed: Promise.resolve(), isElsewhere: false } });
const serverClock = new ServerClock(storage);

async function signIn(username: string): Promise<ApiProxy> {
  let token = '';
  const proxy = new ApiProxy({ env: 'PROD', storageTokenApi: { get: async () => token }, serverClock });
  const user = { username, pass: `${username}-Pass1` };
  await proxy.auth.signup({ ...user, email: `${username}@example.org` }).catch(() => {});
  ({ token } = await proxy.auth.login(user));
  return proxy;
}

const displayModel = new DisplayModel();
const toasts = new ToastContext(navigation);
const desk = new QuestDesk(finished);
const api = account ? await signIn(account) : desk;
const model = new DailyQuestModel({
  storage,
  sessionOwner: { id: 1 },
  serverClock,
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
    settings: createSettings(isQuick ? { confirmDelay: 'IMMEDIATE', quickAnimations: true } : {}),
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
    signInAnew: async () => {},
    tryAuth: async () => {},
    rewardEnergy: (units: number) => console.log(`energy +${units}`),
  }),
);

const Home = () => (
  <View style={StyleSheet.absoluteFill}>
    {displayModel.mainBackground}
    {context.dailyQuestTab}
  </View>
);

/** Returns the name of the best card to play, or `undefined` if the user can't play one now. */
const advise = async (): Promise<string | undefined> => {
  const { roundContext, runner } = context.playContext;
  if (roundContext.userInput.enabledFor.type !== 'MOVE') return undefined;
  return cardName((await StateResultUtils.calc(runner.round.now)).card);
};

Object.assign(globalThis, { quest: { context, model, desk, advise } });
navigation.registerComponent('HOME', <Home />);
createRoot(document.getElementById('root')!).render(<ScreenStackView stack={navigation.stack} />);
await navigation.setStartScreen('HOME');
navigation.setTab('DAILYQUEST');
