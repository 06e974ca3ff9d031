/*
 * Moves a `TabContentModel` through observable navigation and lobby state, then checks the element
 * it shows, the tab it falls back to and the activities it saves. State, model and lists are
 * rebuilt before each test. Calls to `enterLobby` stay pending in `enterings`, in call order,
 * until a test opens or refuses them, and `settle` lets the model's asynchronous steps finish.
 */
import { observable, runInAction } from 'mobx';
import { beforeEach, expect, test } from 'vitest';
import { settle } from '../../../tests/support/settle';
import type { ScreenID } from '../navigation/ScreenID';
import type { TabID } from '../navigation/TabID';
import { TabContentModel } from './TabContentModel';

const single = <i />;
const lobby = <b />;
const waiting = <u />;

let state: { currentScreen: ScreenID; currentTab: TabID; isLobbyAccessible: boolean };
const setTab = (tab: TabID) => runInAction(() => (state.currentTab = tab));
let enterings: { open: () => void; refuse: () => void }[];
let stored: string[];
let model: TabContentModel;

beforeEach(() => {
  state = observable({ currentScreen: 'HOME', currentTab: 'SINGLE', isLobbyAccessible: false });
  enterings = [];
  stored = [];
  model = new TabContentModel({
    get currentScreen() {
      return state.currentScreen;
    },
    get currentTab() {
      return state.currentTab;
    },
    isJustReturned: undefined,
    setTab,
    tabs: { SINGLE: single, MULTIPLAYER: lobby },
    nullTab: waiting,
    online: {
      get isLobbyAccessible() {
        return state.isLobbyAccessible;
      },
      tryAuth: () => Promise.reject(new Error('no account')),
      enterLobby: () =>
        new Promise((resolve, reject) => {
          const open = () => {
            // Must be true by the time loading ends, otherwise `isLobbyClosed` becomes true and
            // the model goes back to SINGLE.
            runInAction(() => (state.isLobbyAccessible = true));
            resolve(undefined);
          };
          enterings.push({ open, refuse: () => reject(new Error('closed')) });
        }),
    },
    storageLastActivityApi: { set: async (activity) => void stored.push(activity!) },
  });
});

test('the online tab is shown once its lobby is open, and remembered', async () => {
  setTab('MULTIPLAYER');
  await settle();
  expect(model.tabContent).toBe(waiting);
  enterings[0]!.open();
  await settle();
  expect(model.tabContent).toBe(lobby);
  // DAILYQUEST maps to no activity, so no third entry is stored. The first entry comes from the
  // initial tab.
  setTab('DAILYQUEST');
  await settle();
  expect(stored).toEqual(['SINGLE', 'MULTIPLAYER']);
});

test('if the lobby cannot be entered, the menu comes back', async () => {
  setTab('MULTIPLAYER');
  await settle();
  enterings[0]!.refuse();
  await settle();
  expect(state.currentTab).toBe('SINGLE');
});

test('an attempt that fails late does not end a newer one', async () => {
  setTab('MULTIPLAYER');
  await settle();
  // Two separate actions make `isLobbyShown` false and then true again, which starts attempt 2.
  // The late refusal belongs to attempt 1, so it leaves the loading state alone.
  setTab('SINGLE');
  setTab('MULTIPLAYER');
  await settle();
  enterings[0]!.refuse();
  await settle();
  expect([state.currentTab, model.tabContent]).toEqual(['MULTIPLAYER', waiting]);
  enterings[1]!.open();
  await settle();
  expect(model.tabContent).toBe(lobby);
});

test('a lobby that was left during an online game is entered again after it', async () => {
  setTab('MULTIPLAYER');
  await settle();
  enterings[0]!.open();
  await settle();
  const go = (screen: ScreenID) => runInAction(() => (state.currentScreen = screen));
  go('CLIENT_MATCH');
  // The screen has to change first: with `isLobbyShown` already false, the closed lobby does not
  // reset the tab.
  runInAction(() => (state.isLobbyAccessible = false));
  await settle();
  expect(state.currentTab).toBe('MULTIPLAYER');
  go('HOME');
  // Holds without waiting, because the model sets loading before its first await.
  expect(model.tabContent).toBe(waiting);
  await settle();
  enterings[1]!.open();
  await settle();
  expect(model.tabContent).toBe(lobby);
});

test('during the tutorial, the app does not remember where to open next time', async () => {
  const go = (screen: ScreenID) => runInAction(() => (state.currentScreen = screen));
  setTab('STARTUP');
  go('GAME_TUTORIAL');
  setTab('SINGLE');
  await settle();
  expect(stored).toEqual(['SINGLE']);
  // The activity changes from undefined to SINGLE, so the same value is saved again.
  go('HOME');
  await settle();
  expect(stored).toEqual(['SINGLE', 'SINGLE']);
});
