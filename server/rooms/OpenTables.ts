import { refuseEntry } from '../../src/common/refusals';
import * as limits from '../limits';
import { THIS_MACHINE } from '../network';
import type { Table } from './Table';

/** The tables that there are, and which of them make room for new ones. */
export class OpenTables {
  readonly #tables = new Set<Table>();

  add(table: Table): void {
    this.#tables.add(table);
  }

  delete(table: Table): void {
    this.#tables.delete(table);
  }

  /** For one more table of a user. Refused where others would have to leave theirs. */
  makeRoom(user: number): void {
    const own = this.#listOf(user);
    if (own.length >= limits.TABLES_OF_USER) {
      // Others may have left the game to bots.
      const isAlone = ({ seats }: Table) =>
        seats.every((seat) => !seat.user || seat.user.id === user || seat.isBotReplaced);
      const [oldest] = own.filter(isAlone).sort((a, b) => a.created - b.created);
      if (!oldest) throw refuseEntry('tables');
      // With another device he may still be there, and would escape what he is about to lose.
      oldest.leave(user, true);
      this.#end(oldest);
    }
    if (this.#tables.size >= limits.TABLES) {
      const first = this.#findFirstToEnd();
      if (!first) throw refuseEntry('full');
      this.#end(first);
    }
  }

  /**
   * All deals of a game stay in memory until it ends. Where there are too many, the longer games of those who have most end with
   * the deal in play: nobody who plays without end has the long evening of others end. Games that stand still let no
   * others become as long.
   */
  isTooLong({ network, game: { numDeals } }: Table): boolean {
    const tables = [...this.#tables];
    const sumOf = (some: readonly Table[]) => some.reduce((all, { game }) => all + game.numDeals, 0);
    const sum = sumOf(tables);
    const isOverShare = () =>
      numDeals > limits.DEALS_OF_ALL_GAMES / tables.length &&
      sumOf(tables.filter((table) => table.network === network)) > limits.DEALS_OF_NETWORK;
    return numDeals >= limits.DEALS_OF_GAME || (sum > limits.DEALS_OF_ALL_GAMES && isOverShare());
  }

  /** Without those that he has left to others: whoever sits down at all of them would keep him from opening one. */
  #listOf(user: number): Table[] {
    const isLeft = ({ seats }: Table) =>
      seats.some((seat) => seat.user) && !seats.some((seat) => seat.user?.id === user);
    return [...this.#tables].filter((table) => table.rules.createdBy === user && !isLeft(table));
  }

  /**
   * A host who looks for his friends keeps his only table longest. But nobody fills the server from a few networks, and has the
   * games of others end that pause: of such a network tables end first, also when one person sits there with bots.
   */
  #findFirstToEnd(): Table | undefined {
    const tables = [...this.#tables];
    const isKnown = ({ network }: Table) => network !== undefined && network !== THIS_MACHINE;
    const countOfNetwork = countBy(tables, ({ network }) => network);
    const crowd = tables.filter(
      (table) =>
        isKnown(table) && table.people.length < 2 && countOfNetwork(table) > limits.TABLES_OF_NETWORK,
    );
    const ending = crowd.length > 0 ? crowd : tables.filter(({ people }) => people.length === 0);
    const countOfHost = countBy(ending, ({ rules }) => rules.createdBy);
    return ending.sort(
      (a, b) =>
        a.people.length - b.people.length ||
        countOfHost(b) - countOfHost(a) ||
        a.game.numDeals - b.game.numDeals,
    )[0];
  }

  #end(table: Table): void {
    this.#tables.delete(table);
    table.onAbandoned();
  }
}

/** How many of the tables have the same key as this one. */
function countBy(tables: readonly Table[], keyOf: (table: Table) => unknown): (table: Table) => number {
  const counts = new Map<unknown, number>();
  for (const table of tables) counts.set(keyOf(table), (counts.get(keyOf(table)) ?? 0) + 1);
  return (table) => counts.get(keyOf(table))!;
}
