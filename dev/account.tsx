/** Signing in, leaderboards, profiles and news. All data comes from the server. */
import { runInAction } from 'mobx';
import { createRoot } from 'react-dom/client';
import { ScrollView } from 'react-native';
import { text } from '../src/common/json/kinds';
import { noop } from '../src/core/utils/CallbackUtils';
import { LanguageTranslations } from '../src/modules/locale/LanguageTranslations';
import { StorageKey } from '../src/modules/persistence/StorageKey';
import { StorageProxy } from '../src/modules/persistence/StorageProxy';
import { TabHolder } from '../src/modules/persistence/TabHolder';
import { join } from '../src/modules/utils/join';
import { storage as store } from '../src/platform/storage';
import { ApiProxy } from '../src/ui/api/ApiProxy';
import { ServerClock } from '../src/ui/api/ServerClock';
import { DeleteUserModel } from '../src/ui/client/account/DeleteUserModel';
import { DeleteUserOverlay } from '../src/ui/client/account/DeleteUserOverlay';
import { ClientModel } from '../src/ui/client/ClientModel';
import { AuthContext } from '../src/ui/config/client/AuthContext';
import { CabinetContext } from '../src/ui/config/client/CabinetContext';
import { ChangelogContext } from '../src/ui/config/client/ChangelogContext';
import { ProfileContext } from '../src/ui/config/client/ProfileContext';
import { ReportContext } from '../src/ui/config/client/ReportContext';
import { ToastContext } from '../src/ui/config/ToastContext';
import { DisplayModel } from '../src/ui/display/DisplayModel';
import { NetworkModel } from '../src/ui/feature/NetworkModel';
import { ScreenStackView } from '../src/ui/navigation/ScreenStackView';
import { Styles } from '../src/ui/theme/Styles';
import { setToast } from '../src/ui/utils/EmailUtils';
import { addressOptions } from './support/addressOptions';
import { ButtonBar } from './support/ButtonBar';
import { navigation, overlays } from './support/shellContexts';

const options = addressOptions({
  language: 'ru',
  /** Shows texts in the larger of the app's two font sizes. */
  large: false,
});
// Done before the first render, so the page comes up in the right language and size. Any language
// other than "en" gives Russian: "de" ends up as "ru".
runInAction(() => {
  LanguageTranslations.locale = options.language === 'en' ? 'en' : 'ru';
  Styles.isBigger = options.large;
});

const storage = new StorageProxy({ store, holder: new TabHolder() });
/**
 * The API and the sign-in share this one handle, so both work with the same stored token.
 */
const storageTokenApi = storage.secretApi(StorageKey.KEY_TOKEN);
const serverClock = new ServerClock(storage);
const api = new ApiProxy({ env: 'PROD', storageTokenApi, serverClock });
const displayModel = new DisplayModel();
const { simpleToast: showToast, hide: hideToast } = new ToastContext(navigation);
// Code that shows toasts through this helper, and not through a context, gets the same toast as
// the rest of the page.
setToast(showToast);

const { alert, overlay: showOverlay, dismiss: dismissOverlay } = overlays;
/**
 * What the contexts below have in common; each spreads it and adds its own needs.
 */
const shell = { api, alert, showOverlay, dismissOverlay, showToast };

const auth = new AuthContext({
  ...shell,
  storageTokenApi,
  storageEndedApi: storage.secretApi(StorageKey.KEY_ENDED_SESSIONS),
  displayModel,
  isConnected: true,
});
const client = new ClientModel(
  join(navigation, new NetworkModel(), api.user, {
    // The token changes when the user signs in or out, so it is read from `auth` each time and not
    // copied.
    get token() {
      return auth.token;
    },
    game_host: api.balancer.game_host,
    serverClock,
    hideToast,
  }),
);
/**
 * A failed sign-in rejects before the client gets a user. Callers handle that themselves: the
 * login button shows it, the start of the page ignores it.
 */
const signIn = async () => client.setUser(await auth.auth());
const signOut = async () => {
  // Open overlays may belong to the user who leaves, so they go first. The client's user is
  // cleared only once the logout has succeeded.
  overlays.dismissAll();
  await auth.logout();
  client.clearUser();
};

/**
 * The overlay and `deleteUser` share this object, so the request carries what the overlay has put
 * into it.
 */
const model = new DeleteUserModel();
const deleteUser = async () => {
  await api.user.requestDelete(model).then(
    () => showToast(LanguageTranslations.TOAST_ACCOUNT_DELETE_SUCCESS),
    () => showToast(LanguageTranslations.TOAST_ACCOUNT_DELETE_ERROR),
  );
  await signOut();
};

const changelog = new ChangelogContext({
  ...shell,
  storageLastChangelogApi: storage.api(StorageKey.KEY_LAST_CHANGELOG, text),
});
const profiles = new ProfileContext({
  ...shell,
  get user() {
    return client.user;
  },
  // `cabinet` is declared below and itself takes `profiles.onUserProfile`, so one of the two has
  // to wait. The arrow function reads `cabinet` only on a call, when it exists.
  openOwnProfile: () => cabinet.navProfile(),
});
const cabinet = new CabinetContext({
  ...shell,
  get user() {
    return client.user;
  },
  get currentScreen() {
    return navigation.currentScreen;
  },
  get isChangelogHighlighted() {
    return changelog.isChangelogHighlighted;
  },
  // Expects errors with a code and a message, and shows both: code 500 with the message "busy"
  // reads "500 busy".
  login: () => void signIn().catch(({ code, message }) => showToast(`${code} ${message}`)),
  logout: () => void signOut(),
  requestDelete: () =>
    showOverlay({
      id: 'OVERLAY_DELETE_PROFILE',
      title: LanguageTranslations.ALERT_DELETE_USER_HEADER,
      content: <DeleteUserOverlay model={model} onConfirm={deleteUser} onClose={dismissOverlay} />,
    }),
  // There is no lobby on this page, so entering it succeeds at once.
  enterLobby: async () => {},
  leaveLobby: noop,
  // Signing in again fetches the user anew; without a signed-in user there is nothing to refresh.
  invalidateUser: async () => {
    if (client.isAuthed) await signIn();
  },
  openUISettings: () => changelog.showChangelogOverlay(),
  onUserProfile: profiles.onUserProfile,
  showChangelogOverlay: changelog.showChangelogOverlay,
});
/**
 * Reports are not sent anywhere, only shown in a toast.
 */
const reports = new ReportContext({ ...shell, sendReport: (report) => showToast(`Report: ${report}`) });

// Must be registered before `setStartScreen` asks for it by the same name.
navigation.registerComponent(
  'HOME',
  <ScrollView style={{ backgroundColor: 'white' }}>
    {cabinet.view}
    <ButtonBar buttons={[['Report', reports.reportProblem]]} />
  </ScrollView>,
);
// Puts the contexts within reach of the browser's console, as `account.client` and so on.
Object.assign(window, { account: { api, auth, cabinet, changelog, client, profiles } });
createRoot(document.getElementById('root')!).render(<ScreenStackView stack={navigation.stack} />);
await navigation.setStartScreen('HOME');
// Resumes an earlier session if there is one. On failure at either step the page just stays signed
// out, without a message.
await auth.tryAuth().then(signIn).catch(noop);
