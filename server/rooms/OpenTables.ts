import { refuseEntry } from '../../src/common/refusals';
import * as limits from '../limits';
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
      const isAlone = ({ seats }: Table) => seats.every((seat) => !seat.user || seat.user.id === user);
      const [oldest] = own.filter(isAlone).sort((a, b) => a.created - b.created);
      if (!oldest) throw refuseEntry('tables');
      this.#end(oldest);
    }
    if (this.#tables.size >= limits.TABLES) {
      const [first] = this.#listDeserted();
      if (!first) throw refuseEntry('full');
      this.#end(first);
    }
  }

  #listOf(user: number): Table[] {
    return [...this.#tables].filter(({ rules }) => rules.createdBy === user);
  }

  /** The first one to end comes first. A host who looks for his friends keeps his only table longest. */
  #listDeserted(): Table[] {
    const deserted = [...this.#tables].filter(({ people }) => people.length === 0);
    const counts = new Map<number, number>();
    for (const { rules } of deserted) counts.set(rules.createdBy, (counts.get(rules.createdBy) ?? 0) + 1);
    const countOf = ({ rules }: Table) => counts.get(rules.createdBy)!;
    const dealsOf = ({ runner }: Table) => runner.game.roundNum;
    return deserted.sort((a, b) => countOf(b) - countOf(a) || dealsOf(a) - dealsOf(b));
  }

  #end(table: Table): void {
    this.#tables.delete(table);
    table.onAbandoned();
  }
}
