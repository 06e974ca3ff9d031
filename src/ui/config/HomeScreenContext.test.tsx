// @vitest-environment happy-dom
import { action, observable } from 'mobx';
import { beforeEach, expect, test } from 'vitest';
import { createSettings } from '../../../tests/support/settings';
import { settle } from '../../../tests/support/settle';
import { AppError } from '../../core/utils/AppError';
import { Signal } from '../../core/utils/Signal';
import { LanguageTranslations } from '../../modules/locale/LanguageTranslations';
import { type GameStateData, noGame } from '../../modules/persistence/data/GameStateData';
import type { Invitation } from '../../modules/persistence/data/Invitation';
import type { LastActivity } from '../../modules/persistence/data/LastActivity';
import { StoreError } from '../../modules/persistence/StoreError';
import type { DailyQuestStatus } from '../dailyquest/DailyQuestStatus';
import { DisplayModel } from '../display/DisplayModel';
import type { HomeOnline } from '../home/HomeFeatures';
import { readInvitation } from '../home/readInvitation';
import type { ScreenID } from '../navigation/ScreenID';
import type { TabID } from '../navigation/TabID';
import type { AlertConfig } from '../overlay/AlertConfig';
import { HomeScreenContext } from './HomeScreenContext';

test.each([
  ['https://example.org/matches/Ab3_x-9', 'Ab3_x-9'],
  ['https://example.org/#matches/Ab3?pin=0123', 'Ab3', '0123'],
  ['https://example.org/matches/Ab3?from=mail', 'Ab3'],
  ['https://example.org/matches/Ab3/matches/Cd4', 'Ab3'],
  ['https://example.org/matches/Ab3#top', 'Ab3'],
  ['https://example.org/matches/A%20b', undefined],
  ['https://example.org/matches/', undefined],
  ['https://example.org/', undefined],
])('%s invites to the table %s', (link, room, pinCode = '') => {
  expect(readInvitation(link)).toEqual(room && { room, pinCode });
});

interface Given {
  activity?: LastActivity;
  game?: GameStateData | Error | Promise<GameStateData>;
  room?: string;
  invitation?: Invitation;
  isElsewhere?: boolean;
  online?: Partial<HomeOnline>;
  quest?: DailyQuestStatus;
}

let state: { tab: TabID; screen: ScreenID | null };
let alerts: AlertConfig[];
let calls: string[];

const missing = () => Promise.reject(new AppError(500, 'There is no text'));
const savedGame = { ...noGame, id: '1' };
const setTab = action((tab: TabID) => {
  state.tab = tab;
});
const go = action((screen: ScreenID) => {
  state.screen = screen;
});
let joinRoomSignal: Signal<string>;

async function open({ activity, game, room, invitation, isElsewhere = false, online, quest }: Given) {
  const call = (name: string) => () => void calls.push(name);
  const home = new HomeScreenContext({
    get currentScreen() {
      return state.screen;
    },
    get currentTab() {
      return state.tab;
    },
    setTab,
    setStartScreen: async () => go('HOME'),
    registerComponent: () => {},
    displayModel: new DisplayModel(),
    isJustReturned: false,
    isElsewhere,
    online: {
      multiplayerTab: <i />,
      hasSession: async () => true,
      isInMatch: false,
      isLobbyAccessible: true,
      joinRoomSignal,
      tryAuth: async () => {},
      enterLobby: async () => {},
      auth: async () => {},
      attemptOnline: async () => void calls.push('online'),
      mayLeaveFor: async () => true,
      quitGame: call('left match'),
      ...online,
    },
    quest: { dailyQuestTab: <b />, dailyQuestStatus: quest ?? { type: 'FirstTime' } },
    reward: { rewardIcon: <i />, openWheel: () => {} },
    energyView: undefined,
    showKnowledge: () => {},
    navStats: undefined,
    isDev: false,
    tutorial: { isTutorialAttempted: false, startTutorialGame: call('tutorial') },
    storageRoomApi: { get: async () => room ?? missing() },
    storageInvitationApi: {
      get: async () => invitation ?? missing(),
      set: async (value) => {
        invitation = value ?? undefined;
        calls.push(`invited to ${value?.room}`);
      },
    },
    settings: createSettings(),
    storageGameApi: {
      get: async () => {
        if (game instanceof Error) throw game;
        return game ?? missing();
      },
    },
    storageLastActivityApi: { get: async () => activity ?? missing(), set: async () => {} },
    startGame: async () => {},
    loadGame: async () => void calls.push('loaded'),
    openSettings: () => {},
    navAbout: () => {},
    alert: (config) => void alerts.push(config),
    dismissAllAlerts: () => void alerts.splice(0),
    showToast: (text) => void calls.push(text),
    onBackButton: () => {},
  });
  await settle();
  return home;
}

beforeEach(() => {
  state = observable({ tab: 'NONE', screen: null });
  joinRoomSignal = new Signal();
  alerts = [];
  calls = [];
  LanguageTranslations.locale = 'en';
});

test('a saved game that loads slowly does not interrupt a user who is in the menu by then', async () => {
  let read = (_: GameStateData) => {};
  await open({ game: new Promise((resolve) => (read = resolve)) });
  setTab('SINGLE');
  read(savedGame);
  await settle();
  expect(calls).toEqual([]);
});

test.each<[string, Given, TabID, string[]]>([
  ['first start', {}, 'STARTUP', []],
  ['a saved game', { activity: 'SINGLE', game: savedGame }, 'SINGLE', ['loaded']],
  [
    'storage that does not answer',
    { activity: 'SINGLE', game: new StoreError('busy') },
    'SINGLE',
    [LanguageTranslations.TOAST_STORE_FAILED],
  ],
  ['the lobby', { activity: 'MULTIPLAYER', game: savedGame }, 'MULTIPLAYER', []],
  ['an online table', { activity: 'MULTIPLAYER_ROOM', room: 'x' }, 'MULTIPLAYER', ['online']],
  ['online play, but no table to return to', { activity: 'MULTIPLAYER_ROOM' }, 'MULTIPLAYER', []],
  [
    'an online table that is open in another browser tab',
    { activity: 'MULTIPLAYER_ROOM', room: 'x', isElsewhere: true },
    'MULTIPLAYER',
    [],
  ],
  [
    'a finished quest',
    { activity: 'SINGLE', quest: { type: 'RequiresConfirm', reason: 1 } },
    'DAILYQUEST',
    [],
  ],
  ['a quest whose time is up', { activity: 'SINGLE', quest: { type: 'TimeUp' } }, 'DAILYQUEST', []],
  [
    'a finished quest, signed out',
    {
      game: savedGame,
      quest: { type: 'RequiresConfirm', reason: 1 },
      online: { hasSession: async () => false },
    },
    'SINGLE',
    ['loaded'],
  ],
])('the app opens with the right tab: %s', async (_, given, tab, expected) => {
  await open(given);
  expect([state.tab, calls, alerts]).toEqual([tab, expected, []]);
});

test.each([
  ['it no longer exists', 4212, [LanguageTranslations.ERROR_COLYSEUS_4212], 'MULTIPLAYER'],
  ['the user does not sign in', 401, [], 'MULTIPLAYER'],
  ['the user does not enter its pin code', 403, [], 'MULTIPLAYER'],
  ['there is no server', 502, [expect.any(String)], 'SINGLE'],
] as const)('what opens if the user cannot return to the table: %s', async (_, code, told, tab) => {
  const isLobbyAccessible = tab === 'MULTIPLAYER';
  const attemptOnline = () => Promise.reject(new AppError(code, 'no'));
  await open({ activity: 'MULTIPLAYER_ROOM', room: 'x', online: { attemptOnline, isLobbyAccessible } });
  expect([alerts.map((alert) => alert.text), state.tab]).toEqual([told, tab]);
});

test('an invitation takes the user from one table to another', async () => {
  await open({ activity: 'SINGLE', room: 'old', online: { isInMatch: true } });
  go('CLIENT_MATCH');
  joinRoomSignal.emit('new');
  await settle();
  expect(calls).toEqual(['left match']);
  go('HOME');
  await settle();
  expect(calls).toEqual(['left match', 'invited to new', 'online']);
  expect(state.tab).toBe('MULTIPLAYER');
});

test('a user who declines an invitation stays at their table', async () => {
  await open({
    activity: 'SINGLE',
    room: 'old',
    online: { isInMatch: true, mayLeaveFor: async () => false },
  });
  joinRoomSignal.emit('new');
  await settle();
  expect([calls, state.tab]).toEqual([[], 'SINGLE']);
});

test('a user whose invitation leads to a closed table is told to ask for a new one', async () => {
  const attemptOnline = () => Promise.reject(new AppError(4212, 'gone'));
  const invitation = { room: 'x', pinCode: '' };
  await open({ activity: 'MULTIPLAYER_ROOM', invitation, online: { attemptOnline } });
  expect(alerts[0]!.text).toBe(LanguageTranslations.ERROR_INVITATION_OVER);
});

test('an invitation to the current table changes nothing', async () => {
  await open({ activity: 'SINGLE', room: 'own', online: { isInMatch: true } });
  joinRoomSignal.emit('own');
  await settle();
  expect(calls).toEqual([]);
});

test('an invitation leaves the warning open that another browser tab holds the game', async () => {
  await open({ activity: 'SINGLE', isElsewhere: true });
  alerts.push({ text: LanguageTranslations.ALERT_OTHER_TAB_TEXT });
  joinRoomSignal.emit('new');
  await settle();
  expect([alerts.length, calls]).toEqual([1, []]);
});

test('a user who leaves the start tab without trying the tutorial is offered it', async () => {
  await open({});
  setTab('SINGLE');
  await settle();
  expect(alerts).toHaveLength(1);
  alerts[0]!.okButton!.callback!();
  expect(calls).toEqual(['tutorial']);
});

test('the quest of the day asks the user to sign in, and stays closed otherwise', async () => {
  const auth = () => Promise.reject(new AppError(408, 'late'));
  const home = await open({
    quest: { type: 'NextAvailable' },
    online: { hasSession: async () => false, auth },
  });
  await home.showDailyQuest();
  expect([state.tab, calls]).toEqual(['SINGLE', []]);
});
