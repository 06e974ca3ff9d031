import { expect, test } from 'vitest';
import type { GameLeague } from '../../src/common/data/GameLeague';
import { Convention } from '../../src/core/model/Convention';
import type { PlayerRecord } from '../data/PlayersApi';
import { noRoom } from '../support/noRoom';
import { TestClock } from '../support/TestClock';
import { Absence } from './Absence';
import { recordGame } from './recordGame';
import type { Seat } from './Seat';
import { Table, type TableDependencies } from './Table';

const dependencies = { clock: new TestClock() } as unknown as TableDependencies;

/** A table with a professional, an amateur and another professional, whose seat a bot has at the end. */
function finish(league: GameLeague, gameSpecials = 1, longMissingMargin = 0): Table {
  const convention = Convention.createDefault('Sochi');
  const rules = { convention, gameSpecials, league, pinCode: '', longMissingMargin, createdBy: 1 };
  const table = new Table(rules, dependencies, noRoom);
  [2100, 900, 2050].forEach((rating, index) => {
    table.seats[index]!.sit({ id: index + 1, rating } as PlayerRecord);
  });
  table.seats[2]!.replace();
  table.isGameComplete = true;
  return table;
}

test.each([
  ['in the casual league nobody', '0', 1, [undefined, undefined, undefined]],
  ['among amateurs no professional', '1', 1, [undefined, 0, undefined]],
  ['in the prestige league whoever was not there at the end', '2', 1, [0, undefined, -125]],
  ['in an unrated game nobody', '2', 0, [undefined, undefined, undefined]],
] as const)('what a game without deals changes in ratings: %s', (_, league, gameSpecials, deltas) => {
  const { seats } = recordGame(finish(league, gameSpecials));
  expect(seats.map(({ ratingDelta }) => ratingDelta)).toEqual(deltas);
});

test.each([
  ['where no bot comes only who left first', 0, [0, -125, 0]],
  ['where one would have come all who have gone', 60_000, [-125, -125, -125]],
])('who pays for a game of the prestige league that was broken off: %s', (_, margin, deltas) => {
  const clock = new TestClock();
  const table = finish('2', 1, margin);
  table.isGameComplete = false;
  const [anna, boris, clara] = table.seats as [Seat, Seat, Seat];
  const absence = new Absence(table, clock);
  const come = (seat: Seat) => {
    seat.sit(seat.user!);
    absence.onReturn(seat);
  };
  for (const seat of table.seats) seat.sit({ id: seat.user!.id, rating: 2100 } as PlayerRecord);
  for (const seat of [anna, boris, clara]) {
    seat.leave(clock.now(), true);
    clock.wind(1000);
    // The first comes back in time.
    if (seat === anna) come(anna);
  }
  anna.leave(clock.now(), true);
  // The second does when the others have given up.
  come(boris);
  boris.leave(clock.now(), true);
  expect(recordGame(table).seats.map(({ ratingDelta }) => ratingDelta)).toEqual(deltas);
});
