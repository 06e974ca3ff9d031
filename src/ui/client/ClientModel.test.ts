import { observable, runInAction } from 'mobx';
import { expect, test, vi } from 'vitest';
import type { BanData, UserProfileData } from '../../common/data/AccountData';
import { AppError } from '../../core/utils/AppError';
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

/** How far the device's clock is ahead of the server's, in ms. */
const DAY = 86_400_000;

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
    serverClock: { toDevice: (moment: number) => moment + DAY },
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

test('signing in does not wait for the bans, which are requested until they arrive', async () => {
  vi.useFakeTimers();
  const { client, calls } = startClient();
  calls.getBan
    .mockRejectedValueOnce(new AppError(408, 'Timeout'))
    .mockResolvedValueOnce([{ feature: 'chat', reason: 'Rude', until: Date.now() - DAY + 1e6 }]);
  client.setUser(profile);
  expect(client.isAuthed).toBe(true);
  expect(client.user).toMatchObject({ id: 7, isSelf: true, isProLeague: true, role: 'dravik.user' });
  await vi.advanceTimersByTimeAsync(60_000);
  expect(client.user.chatBan?.reason).toBe('Rude');
  expect(calls.getBan).toHaveBeenCalledTimes(2);

  client.setUser(profile);
  expect(client.user.chatBan?.reason, 'known from before').toBe('Rude');
  expect(calls.logEntry).toHaveBeenCalledOnce();
  // The user signs out before the bans arrive. Their arrival must not sign the user in again.
  client.clearUser();
  await vi.advanceTimersByTimeAsync(60_000);
  expect(client.user).toBe(UserType.GUEST);
  vi.useRealTimers();
});

test('the client for the rooms exists once the host is known, and stays the same', () => {
  const { client, state } = startClient();
  expect(client.client).toBeNull();
  runInAction(() => (state.game_host = 'localhost:4173/game'));
  expect(client.client).toBe(client.client);
});

test('a seat shows whether its user is there, and since when they have been away', () => {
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

test('finds the first ban from the chat that has not expired', () => {
  const ban = (until: number): BanData => ({ feature: 'chat', reason: String(until), until });
  const now = Date.now();
  const user = new UserType({ rating, username: '', id: 1, banData: [ban(now - 1), ban(now + 1000)] });
  expect(user.chatBan?.until).toBe(now + 1000);
});
