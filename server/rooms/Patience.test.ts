import { expect, test, vi } from 'vitest';
import type { PlayerRecord } from '../data/PlayersApi';
import { TestClock } from '../support/TestClock';
import { Patience } from './Patience';
import { Seat } from './Seat';

const MINUTE = 60_000;

/**
 * Creates a table of three players. `pass` lets some minutes go by and tells which players have been replaced
 * by bots.
 */
function startTable(rules = {}) {
  const clock = new TestClock();
  const seats = (['South', 'West', 'East'] as const).map((side, id) => {
    const seat = new Seat(side);
    seat.sit({ id } as PlayerRecord);
    return seat;
  }) as [Seat, Seat, Seat];
  const table = {
    seats,
    isStarted: true,
    rules: { createdBy: 0, league: '1', longMissingMargin: 20_000, ...rules },
    onLost: ([seat]: readonly Seat[]) => void (seat!.isLost = true),
    replace: (seat: Seat) => seat.replace(),
    begin() {
      for (const seat of seats) if (!seat.isReady) seat.replace();
    },
  };
  const pass = (minutes: number) => {
    for (let i = 0; i < minutes * 12; i++) clock.wind(5000);
    return seats.map(({ isBotReplaced }) => isBotReplaced);
  };
  return { seats, table, pass, patience: new Patience(table, clock) };
}

test('time counts only while others are waiting for an answer', () => {
  const { seats, patience, pass } = startTable();
  const [user, friend, idler] = seats;
  let isVoting = false;
  patience.waitFor(
    user,
    () => !isVoting,
    () => {},
  );
  pass(1);
  isVoting = true;
  pass(5);
  isVoting = false;
  pass(1);
  friend.leave(1, false);
  idler.replace();
  expect(pass(5)).toEqual([false, false, true]);
  friend.sit(friend.user!);
  expect(pass(0.9)).toEqual([false, false, true]);
  expect(pass(0.1)).toEqual([true, false, true]);
});

test.each([
  [40, 0, false],
  [90, 27, true],
])(
  '30 answers of %i seconds each: given up %i times, replaced by a bot: %s',
  (seconds, times, isReplaced) => {
    const { seats, table, patience, pass } = startTable();
    const onLost = vi.spyOn(table, 'onLost');
    for (let i = 0; i < 30; i++) {
      seats[0].isLost = false;
      const callOff = patience.waitFor(
        seats[0],
        () => true,
        () => {},
      );
      pass(seconds / 60);
      callOff();
      patience.onPlay(seats[0]);
    }
    expect(onLost).toHaveBeenCalledTimes(times);
    expect(seats[0].isBotReplaced).toBe(isReplaced);
  },
);

test.each([
  [
    'if only a guest is ready for the next deal, the others are replaced',
    {},
    true,
    1,
    3,
    [true, false, true],
  ],
  [
    'if only a guest is ready for the first deal, nobody is replaced',
    {},
    false,
    1,
    10,
    [false, false, false],
  ],
  [
    'if only the host is ready for the first deal, the others are replaced',
    {},
    false,
    0,
    3,
    [false, true, true],
  ],
  [
    'nobody is replaced before the time that the host has chosen',
    { longMissingMargin: 10 * MINUTE },
    true,
    0,
    9,
    [false, false, false],
  ],
  [
    'nobody is replaced if the host allows no bots',
    { longMissingMargin: 0 },
    false,
    0,
    60,
    [false, false, false],
  ],
  [
    'nobody is replaced before a game of the prestige league',
    { league: '2' },
    false,
    0,
    60,
    [false, false, false],
  ],
])('%s', (_, rules, isStarted, ready, minutes, replaced) => {
  const { seats, table, patience, pass } = startTable(rules);
  table.isStarted = isStarted;
  seats[ready]!.isReady = true;
  patience.waitForNext();
  expect(pass(minutes)).toEqual(replaced);
});
