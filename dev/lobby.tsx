/** The online tab, with invented tables or, if `account` is given, with those of the server. */
import { observable, runInAction } from 'mobx';
import { createRoot } from 'react-dom/client';
import { StyleSheet, Text, View } from 'react-native';
import { LobbyMatchSchema, LobbyMatchUserSchema, LobbySchema } from '../src/common/schema/LobbySchema';
import { LanguageTranslations } from '../src/modules/locale/LanguageTranslations';
import { join } from '../src/modules/utils/join';
import { ApiProxy } from '../src/ui/api/ApiProxy';
import { ClientModel } from '../src/ui/client/ClientModel';
import { MultiplayerTab } from '../src/ui/client/MultiplayerTab';
import { UserType } from '../src/ui/client/UserType';
import { LeagueContext } from '../src/ui/config/client/LeagueContext';
import { LobbyContext } from '../src/ui/config/client/LobbyContext';
import { DisplayModel } from '../src/ui/display/DisplayModel';
import { NetworkModel } from '../src/ui/feature/NetworkModel';
import { ScreenStackView } from '../src/ui/navigation/ScreenStackView';
import { Colors } from '../src/ui/theme/Colors';
import { Styles } from '../src/ui/theme/Styles';
import { addressOptions } from './support/addressOptions';
import { navigation, overlays } from './support/shellContexts';

const options = addressOptions({
  language: 'ru',
  /** Shows texts in the larger of the app's two font sizes. */
  large: false,
  /** The kind of user: "guest", "amateur", "pro" or "admin". */
  user: 'amateur',
  league: '1',
  /** Shows the explanation of each league, as for a new user. */
  explain: false,
  /** Number of tables in each league. */
  tables: 6,
  /**
   * The username of an account on the server, which is created if it doesn't exist. With an account, the page
   * shows the server's tables.
   */
  account: '',
});
runInAction(() => {
  LanguageTranslations.locale = options.language === 'en' ? 'en' : 'ru';
  Styles.isBigger = options.large;
});

const names = ['Анна', 'Maximilian_II', 'Константин', 'Ян', 'Екатерина.Петровна', 'bob'];
const ratings = [850, 2040, 1990, 2315, 120, 3400];

const player = (index: number) =>
  new LobbyMatchUserSchema().assign({
    id: index,
    username: names[index % names.length]!,
    rating: ratings[index % ratings.length]!,
    points: 7 * index,
    place: index * index,
    attendance: index === 4 ? -1 : 1 - index / 12,
  });

/** Invents a table. Depending on `index`, it is full, started or private, or has special deals. */
function table(index: number, league: string): LobbyMatchSchema {
  const numPlayers = [3, 3, 4, 2, 3, 4][index % 6]!;
  const isStarted = index % 3 === 1;
  const entry = new LobbyMatchSchema().assign({
    created: Date.now() - 3_600_000 * index,
    createdBy: 1,
    convention: ['Sochi', 'Rostov', 'Leningrad'][index % 3]!,
    numPlayers,
    pool: [10, 20, 31, 100][index % 4]!,
    traits: index % 2 ? 0b10010000101 : 0,
    isStarted,
    isPrivate: index % 4 === 2,
    league,
    matchProgress: isStarted ? 0.4 : 0,
    gameSpecials: league === '0' && index % 3 === 2 ? 120 : 1,
    isAccessible: index % 5 !== 3,
    longMissingMargin: index % 2 ? 0 : 20_000,
  });
  const count = index % 5 === 3 ? numPlayers : index % numPlayers;
  for (let seat = 0; seat < count; seat++) {
    const isOnline = seat !== 1;
    const seated = player(index === 4 && seat === 0 ? 7 : index + seat);
    (isOnline ? entry.onlineUsers : entry.offlineUsers).push(seated);
    if (seat === 0) entry.insideUsers.push(seated.clone());
    if (seat === 1 && isStarted) entry.botReplacedUsers.push(seated.id);
  }
  return entry;
}

const state = new LobbySchema().assign({ onlineUsers: 42 });
for (const league of ['0', '1', '2']) {
  for (let index = 0; index < options.tables; index++)
    state.matches.set(`${league}-${index}`, table(index, league));
}

const display = new DisplayModel();
const network = new NetworkModel();
const token = observable.box<string | null>(options.account ? null : 'token');
const session = {
  get token() {
    return token.get();
  },
};
const api = new ApiProxy({
  env: 'PROD',
  storageTokenApi: { get: async () => token.get() ?? '' },
  serverClock: { learn() {} },
});
const serverClock = { toDevice: (moment: number) => moment };
const client = new ClientModel(
  join({ serverClock, hideToast() {} }, session, api.balancer, api.user, network, navigation),
);

const signIn = async (username: string) => {
  const account = { username, pass: `${username}-Pass1` };
  await api.auth.signup({ ...account, email: `${username}@example.org` }).catch(() => {});
  const { token: next } = await api.auth.login(account);
  runInAction(() => token.set(next));
  await client.setUser(await api.user.getUser());
};

if (options.account) await signIn(options.account);
else if (options.user !== 'guest') {
  const rating = { rating: options.user === 'pro' ? 2140 : 1200, points: 31, place: 12 };
  const role = options.user === 'admin' ? 'dravik.admin' : 'dravik.user';
  runInAction(() => {
    client.user = new UserType({ rating, role, username: 'Александр', id: 7, isSelf: true });
  });
}

const log = (name: string) => (value?: unknown) => console.info(name, value ?? '');
const stored = new Map<string, unknown>([
  ['dravik:league_last', options.league],
  ['dravik:league_explain', options.explain ? [] : ['0', '1', '2']],
]);
const storage = {
  api: (key: string) => ({
    get: async () => stored.get(key) ?? Promise.reject(new Error('Nothing is stored')),
    set: async (value: unknown) => void stored.set(key, value),
  }),
};
const league = new LeagueContext(
  join(
    {
      storage: storage as never,
      alert: overlays.alert,
      get isProLeague() {
        return client.user.isProLeague;
      },
    },
    client,
    navigation,
  ),
);
const lobby = new LobbyContext(
  join(
    {
      alert: overlays.alert,
      currentScreen: 'HOME' as const,
      onError: log('Error'),
      leagueView: league.view,
      openNewGameSettings: log('New table'),
      enterMatch: log('Enter'),
      onUserProfile: log('Profile'),
    },
    session,
    client,
    league,
    network,
    display,
  ),
);

const cabinet = (
  <View style={{ height: 180, padding: 16, backgroundColor: '#E8EEF1' }}>
    <Text style={{ color: Colors.text }}>The account</Text>
  </View>
);
const tab = {
  lobby: lobby.lobby,
  cabinetView: cabinet,
  get isAlwaysExpanded() {
    return lobby.isAlwaysExpanded;
  },
  isChangelogHighlighted: true,
  onBack: log('Back'),
};

navigation.registerComponent(
  'HOME',
  <View style={StyleSheet.absoluteFill}>
    <MultiplayerTab tab={tab} />
  </View>,
);
Object.assign(window, { api, lobby, client, network, token });
createRoot(document.getElementById('root')!).render(<ScreenStackView stack={navigation.stack} />);
await navigation.setStartScreen('HOME');
navigation.setTab('MULTIPLAYER');
if (options.account) await lobby.enter();
else lobby.model.onState(state);
