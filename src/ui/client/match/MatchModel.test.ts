import { observable, runInAction } from 'mobx';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { Config } from '../../../common/Config';
import type { MatchSchema } from '../../../common/schema/MatchSchema';
import * as TaggedTextReader from '../../../common/TaggedTextReader';
import * as TaggedTextWriter from '../../../common/TaggedTextWriter';
import { untilAborted } from '../../../core/utils/PromiseUtils';
import * as appState from '../../../platform/appState';
import { type GameRoom, type RoomClient, RoomError } from '../../../platform/rooms';
import { SURFACE_TIME } from '../../../platform/Surface';
import type { ConnectionState } from '../ConnectionState';
import { MatchLeaveReason } from './MatchLeaveReason';
import { CALLED_OFF, MatchModel } from './MatchModel';
import type { MatchState } from './MatchState';

// Vitest moves this call above the imports, so the modules loaded by `MatchModel` already get
// these fixed values.
vi.mock('../../../platform/deviceInfo', () => ({ deviceId: () => 'device', release: () => '1.0' }));

/**
 * Calls the app state listener that was registered last. A test can therefore drive one model at a
 * time.
 */
let changeAppState: (state: 'active' | 'background') => void;
beforeEach(() => {
  vi.useFakeTimers();
  vi.spyOn(appState, 'appState').mockReturnValue('active');
  vi.spyOn(appState, 'onAppState').mockImplementation((listener) => {
    changeAppState = listener;
    return () => {};
  });
});
afterEach(() => void vi.useRealTimers());

/**
 * Advancing by zero milliseconds lets pending promise callbacks run without bringing any timeout
 * closer.
 */
const turns = () => vi.advanceTimersByTimeAsync(0);

class FakeRoom {
  readyState = 'open';
  state = { toJSON: (): MatchState => ({}) };
  /** Lets the app finish entering the room. */
  open = () => {};
  /**
   * This must come after `open`. The promise runs its callback at once, so in the reverse order
   * the initial value of `open` would overwrite the resolver and no room could ever be entered.
   */
  readonly opened = new Promise<void>((resolve) => {
    this.open = resolve;
  });
  readonly sent: unknown[] = [];
  readonly listeners: Record<string, (value?: unknown) => void> = {};
  constructor(
    readonly id: string,
    readonly options: object,
  ) {}
  /**
   * Keeps one listener per name. A stop function removes only its own listener, not one that has
   * replaced it. The fields below call this while the room is being built, so it has to be defined
   * before them.
   */
  #listen = (name: string) => (listener: (value?: unknown) => void) => {
    this.listeners[name] = listener;
    return () => {
      if (this.listeners[name] === listener) delete this.listeners[name];
    };
  };
  onMessage = (type: string, listener: (value: unknown) => void) => this.#listen(type)(listener);
  onState = this.#listen('state');
  onError = this.#listen('error');
  onClose = this.#listen('close');
  leave = vi.fn(async () => {
    this.readyState = 'closed';
  });
  drop = vi.fn();
  send = (_type: string, text: string) => {
    this.sent.push((TaggedTextReader.read(text) as { type: string }).type);
  };
  /**
   * The state is replaced before the room opens, because the model reads it directly on entering
   * and subscribes only afterwards. Once the model has stopped listening, a call here reaches
   * nobody.
   */
  tell = (state: MatchState) => {
    this.state = { toJSON: () => state };
    this.listeners.state?.(this.state);
    this.open();
  };
  ping = () =>
    this.listeners[Config.MESSAGE_TYPE_DEFAULT]!(
      TaggedTextWriter.write('ru.dravik.common.ServerMessage', {
        type: 'ASK',
        data: { type: 'PING' },
        id: 1,
      }),
    );
}

function startMatch() {
  const rooms: FakeRoom[] = [];
  const failures: Error[] = [];
  const enter = async (id: string, options: object, signal: AbortSignal) => {
    // A queued failure uses up one request and creates no room, so `rooms` counts only the
    // requests that got past this point.
    const failure = failures.shift();
    if (failure) throw failure;
    const room = new FakeRoom(id, options);
    rooms.push(room);
    await untilAborted(room.opened, signal);
    return room as unknown as GameRoom<MatchSchema>;
  };
  // Only the top-level properties are observable. To trigger the model's reactions, a test has to
  // replace `connectionState` as a whole.
  const input = observable(
    {
      client: { joinById: enter, create: enter } as unknown as RoomClient,
      token: 'a',
      userId: 7,
      serverClock: { toDevice: Number },
      connectionState: { type: 'CONNECTED', isSlow: false } as ConnectionState,
      currentLeague: '1' as const,
      setIsReconnect: () => {},
      isSlow: false,
      setIsConnectionSlow: (isSlow: boolean) => void (input.isSlow = isSlow),
      onLeave: vi.fn(),
    },
    {},
    { deep: false },
  );
  const match = new MatchModel(input);
  const join = async (id: string, state: MatchState = { isStarted: true }) => {
    const entry = match.join(id, '');
    // The request passes several awaits before its room exists, so without this pause
    // `rooms.at(-1)` would be missing or belong to an earlier table.
    await turns();
    rooms.at(-1)!.tell(state);
    await entry;
    return rooms.at(-1)!;
  };
  return { match, input, rooms, failures, join };
}

test('a table that is left before it has opened does not disturb the next one', async () => {
  const { match, input, rooms, join } = startMatch();
  const first = match.join('a', '').catch(({ message }) => message);
  await turns();
  expect([match.isInMatch, match.roomId]).toEqual([true, undefined]);
  void match.leave(MatchLeaveReason.USER);
  const b = await join('b', { pinCode: '1234' });
  // The first table answers when the user is already at the second one. Its PIN code must not
  // appear there.
  rooms[0]!.tell({ pinCode: '9' });
  expect(await first).toBe(CALLED_OFF);
  expect([match.roomId, match.values.pinCode]).toEqual(['b', '1234']);

  // Both calls share one departure, so the room is left once. `onLeave` has run twice because
  // leaving the unopened table counted too.
  await Promise.all([match.leave(MatchLeaveReason.USER), match.leave(MatchLeaveReason.DEFAULT)]);
  expect(b.leave).toHaveBeenCalledTimes(1);
  expect(input.onLeave).toHaveBeenCalledTimes(2);
  expect([match.isInMatch, match.values.pinCode]).toEqual([false, '1234']);
  await vi.advanceTimersByTimeAsync(SURFACE_TIME);
  expect(match.values.pinCode).toBe('');
});

test('a message that cannot be sent reaches its table later, but never another one', async () => {
  const { match, rooms, join } = startMatch();
  await join('a');
  changeAppState('background');
  match.send({ type: 'CONFIRM' });
  void match.leave(MatchLeaveReason.USER);
  changeAppState('active');
  const b = await join('b');
  expect(b.sent).toEqual([]);
  changeAppState('background');
  match.send({ type: 'CONFIRM' });
  changeAppState('active');
  await turns();
  // The old room still looks open, but the message waits, because the model has been reconnecting
  // since the app returned.
  expect([b.sent, match.isReconnect]).toEqual([[], true]);
  rooms.at(-1)!.tell({});
  await turns();
  expect(rooms.at(-1)!.sent).toEqual(['CONFIRM']);
});

test('the app tries to get back to a lost table until it succeeds or the server refuses', async () => {
  const { match, input, rooms, failures, join } = startMatch();
  const setOnline = (type: ConnectionState['type']) =>
    runInAction(() => (input.connectionState = { type, isSlow: false } as ConnectionState));
  const first = await join('a', { pinCode: '1234' });
  setOnline('DISCONNECTED');
  match.send({ type: 'CONFIRM' });
  // Five minutes offline lead to no request and no departure.
  await vi.advanceTimersByTimeAsync(300_000);
  expect([rooms.length, match.isInMatch, match.isReconnect, match.values.pinCode]).toEqual([
    1,
    true,
    true,
    '1234',
  ]);

  // Neither code counts as a refusal, so each costs a pause of one second. The attempts come at 0,
  // 1000 and 2000 ms, and the third one gets a room.
  failures.push(new RoomError(0, 'a proxy has answered'), new RoomError(429, 'Too Many Requests'));
  setOnline('CONNECTED');
  await vi.advanceTimersByTimeAsync(1999);
  expect([rooms.length, first.drop.mock.calls.length]).toEqual([1, 0]);
  await vi.advanceTimersByTimeAsync(1);
  expect(rooms[1]).toMatchObject({ id: 'a', options: { isReconnect: true, pinCode: '1234' } });
  first.tell({ pinCode: 'late' });
  rooms[1]!.tell({ pinCode: '1234' });
  await turns();
  expect([match.isReconnect, match.values.pinCode, rooms[1]!.sent]).toEqual([false, '1234', ['CONFIRM']]);
  // The old connection is dropped, not left, and only once the new one has its state.
  expect([first.drop.mock.calls.length, first.leave.mock.calls.length]).toEqual([1, 0]);

  changeAppState('background');
  rooms[1]!.listeners.close!();
  await vi.advanceTimersByTimeAsync(10_000);
  expect(rooms, 'not while the app is in the background').toHaveLength(2);
  // Any code other than 0 and 429 is a refusal and ends the attempts.
  failures.push(new RoomError(4212, 'gone'));
  changeAppState('active');
  await turns();
  expect(input.onLeave).toHaveBeenLastCalledWith({ type: 'SERVER', e: 'Room not found' });
  expect(match.isInMatch).toBe(false);
});

test('a user who continues on another device is told so, and in another tab they keep their seat', async () => {
  const { match, input, rooms, failures, join } = startMatch();
  const first = await join('a');
  failures.push(new RoomError(4216, '4216.elsewhere'));
  first.listeners.close!();
  await turns();
  expect(input.onLeave).toHaveBeenLastCalledWith({ type: 'SERVER', e: 't' });
  await join('a');
  void match.leave(MatchLeaveReason.OTHER_TAB);
  // Checked without waiting, since `leave` reaches `drop` before its first await.
  const { drop, leave } = rooms.at(-1)!;
  expect([drop.mock.calls.length, leave.mock.calls.length]).toEqual([1, 0]);
});

test('a server counts as slow after 4 seconds without a ping, as silent after 5, and as lost after 8', async () => {
  const { match, input, rooms, join } = startMatch();
  const room = await join('a');
  await vi.advanceTimersByTimeAsync(3999);
  room.ping();
  expect(room.sent).toEqual(['REPLY']);
  // The ping has restarted the count, so this is again one millisecond short of the limit.
  await vi.advanceTimersByTimeAsync(3999);
  expect(input.isSlow).toBe(false);
  await vi.advanceTimersByTimeAsync(1);
  expect([input.isSlow, match.pingHandler.isSilent, match.isReconnect]).toEqual([true, false, false]);
  // Now 8 seconds have passed since the ping, and the model has requested a second room by itself.
  await vi.advanceTimersByTimeAsync(4000);
  expect([match.pingHandler.isSilent, match.isReconnect, match.isInMatch, rooms.length]).toEqual([
    true,
    true,
    true,
    2,
  ]);
  changeAppState('background');
  await vi.advanceTimersByTimeAsync(60_000);
  changeAppState('active');
  expect(match.pingHandler.isSilent, 'the time in the background does not count').toBe(false);
  await vi.advanceTimersByTimeAsync(5000);
  expect(match.pingHandler.isSilent).toBe(true);
  rooms.at(-1)!.tell({});
  await turns();
  expect(match.pingHandler.isSilent).toBe(false);
});
