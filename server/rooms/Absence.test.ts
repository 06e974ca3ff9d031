import { expect, test } from 'vitest';
import type { PlayerRecord } from '../data/PlayersApi';
import { TestClock } from '../support/TestClock';
import { Absence } from './Absence';
import { Seat } from './Seat';

const MINUTE = 60_000;

interface Leaver {
  readonly after: number;
  readonly isConsented?: boolean;
}

interface Circumstances {
  readonly isStarted?: boolean;
  readonly margin?: number;
  /** All have gone so many ms before the server started. */
  readonly leftBefore?: number;
}

/** What becomes of a table of three in fifteen hours, one of whom leaves each time, as "minute: event". */
function wait(
  leavers: readonly Leaver[],
  { isStarted = false, margin = 0, leftBefore }: Circumstances,
): string[] {
  const clock = new TestClock();
  const start = clock.now();
  const events: string[] = [];
  const tell = (event: string) => events.push(`${(clock.now() - start) / MINUTE}: ${event}`);
  const seats = (['South', 'West', 'North'] as const).map((side) => new Seat(side));
  const absence = new Absence(
    {
      seats,
      isStarted,
      rules: { longMissingMargin: margin },
      onAbsent(seat) {
        tell(seat.side);
        if (isStarted) seat.replace();
        else seat.free();
      },
      onAbandoned: () => tell('end'),
    },
    clock,
  );
  seats.forEach((seat, index) => void seat.sit({ id: index + 1 } as PlayerRecord));
  if (leftBefore) for (const seat of seats) seat.leave(start - leftBefore, false);
  absence.watch();
  for (let time = 0; time <= 15 * 60 * MINUTE; time += MINUTE / 6) {
    leavers.forEach(({ after, isConsented = false }, index) => {
      if (after * MINUTE !== time) return;
      seats[index]!.leave(clock.now(), isConsented);
      absence.watch();
    });
    clock.wind(MINUTE / 6);
  }
  return events;
}

test.each([
  ['before the start a seat is free after half a minute', [{ after: 1 }], {}, ['1.5: South']],
  ['and sooner after a goodbye', [{ after: 1, isConsented: true }], {}, [`${1 + 1 / 6}: South`]],
  [
    'a table without people ends',
    [{ after: 1 }, { after: 1 }, { after: 2 }],
    {},
    ['1.5: South', '1.5: West', '2.5: North', '3: end'],
  ],
  ['in a game a bot comes', [{ after: 1 }], { isStarted: true, margin: 5 * MINUTE }, ['6: South']],
  ['or nobody, if the rules say so', [{ after: 1 }], { isStarted: true }, []],
  [
    'a game that all have left stands still, and ends after twelve hours',
    [{ after: 1 }, { after: 2 }, { after: 3 }],
    { isStarted: true, margin: 5 * MINUTE },
    ['723: end'],
  ],
] as const)('%s', (_, leavers, table, events) => {
  expect(wait(leavers, table)).toEqual(events);
});

test.each([
  ['for the rest of twelve hours', 2, '600: end'],
  ['but for an hour at least', 20, '60: end'],
])('a paused game waits on after a restart: %s', (_, hoursBefore, end) => {
  const events = wait([], { isStarted: true, margin: MINUTE, leftBefore: hoursBefore * 60 * MINUTE });
  expect(events).toEqual([end]);
});
