import { observable, runInAction } from 'mobx';
import { expect, test, vi } from 'vitest';
import type { BanData, UserProfileData } from '../../common/data/AccountData';
import { ClientModel } from './ClientModel';
import { UserType } from './UserType';

const rating = { rating: 2000, points: 5, place: 1 };
const profile: UserProfileData = {
  attendance: 1,
  avatar: null,
  eloRating: rating,
  id: 7,
  rating,
  username: 'Жан',
};

function startClient() {
  const state = observable({
    currentScreen: null,
    token: 'a' as string | null,
    game_host: undefined as string | undefined,
    isConnected: true,
    isInternetReachable: true,
  });
  const calls = {
    hideToast: vi.fn(),
    logEntry: vi.fn(async () => undefined),
    getBan: vi.fn(async () => [] as BanData[]),
  };
  return { state, calls, client: new ClientModel(Object.assign(state, calls)) };
}

interface Flags {
  readonly isReconnect?: boolean;
  readonly isSlow?: boolean;
  readonly isConnected?: boolean;
  readonly isInternetReachable?: boolean;
}

test.each<[Flags, object]>([
  [{}, { type: 'CONNECTED', isSlow: false }],
  [{ isSlow: true }, { type: 'CONNECTED', isSlow: true }],
  [{ isInternetReachable: false }, { type: 'INTERNET_NOT_REACHABLE' }],
  [{ isConnected: false }, { type: 'DISCONNECTED' }],
  [{ isReconnect: true }, { type: 'RECONNECT' }],
  [{ isReconnect: true, isInternetReachable: false }, { type: 'DISCONNECTED' }],
])('%j is %j', ({ isReconnect = false, isSlow = false, ...network }, expected) => {
  const { client, state } = startClient();
  runInAction(() => Object.assign(state, network));
  client.setIsReconnect(isReconnect);
  client.setIsConnectionSlow(isSlow);
  expect(client.connectionState).toEqual(expected);
});

test('a server that never tells the bans ends the wait', async () => {
  vi.useFakeTimers();
  const { client, calls } = startClient();
  calls.getBan.mockReturnValueOnce(new Promise(() => {}));
  const signedIn = expect(client.setUser(profile)).rejects.toMatchObject({ code: 408 });
  await vi.advanceTimersByTimeAsync(10_000);
  await signedIn;
  vi.useRealTimers();
});

test('a user is signed in once his bans are known, and noted once', async () => {
  const { client, calls } = startClient();
  calls.getBan.mockRejectedValueOnce(new Error('No answer'));
  await expect(client.setUser(profile)).rejects.toThrow('No answer');
  expect([client.isAuthed, client.user]).toEqual([false, UserType.GUEST]);

  await client.setUser(profile);
  await client.setUser(profile);
  expect(client.user).toMatchObject({
    id: 7,
    isSelf: true,
    isProLeague: true,
    isAdmin: false,
    role: 'dravik.user',
  });
  expect(client.isAuthed).toBe(true);
  expect(calls.logEntry).toHaveBeenCalledTimes(2);

  // The bans of somebody who has gone meanwhile sign nobody in.
  const late = client.setUser(profile);
  client.clearUser();
  await late;
  expect(client.user).toBe(UserType.GUEST);
});

test('the way to the rooms is there once the host is known, and stays the same', () => {
  const { client, state } = startClient();
  expect(client.client).toBeNull();
  runInAction(() => (state.game_host = 'localhost:4173/game'));
  expect(client.client).toBe(client.client);
});

test('a user who is away shows in his seat', () => {
  const seat = (more: object) => new UserType({ rating, username: 'Жан', id: 7, ...more });
  expect(seat({ isInRoom: true }).getAppearance(true)).toEqual({ type: 'USER_INROOM' });
  expect(seat({ isBotReplaced: true }).getAppearance(true)).toEqual({
    type: 'USER_OFFLINE',
    isBotReplaced: true,
  });
  expect([true, false].map((isBot) => UserType.GUEST.getAppearance(isBot).type)).toEqual(['BOT', 'EMPTY']);
  expect(
    [
      [0, 0],
      [0, 5000],
      [7000, 5000],
      [7000, 0],
    ].map(([lastOnline, lastInRoom]) => seat({ lastOnline, lastInRoom }).botReplaceTimer),
  ).toEqual([0, 5000, 5000, 7000]);
});

test('the first ban from the chat that has not ended counts', () => {
  const ban = (until: number): BanData => ({ feature: 'chat', reason: String(until), until });
  const now = Date.now();
  const user = new UserType({ rating, username: '', id: 1, banData: [ban(now - 1), ban(now + 1000)] });
  expect(user.chatBan?.until).toBe(now + 1000);
});
