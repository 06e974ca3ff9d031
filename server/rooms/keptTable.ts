import { ConventionData } from '../../src/common/data/ConventionData';
import { Convention } from '../../src/core/model/Convention';
import type { RoundStateSerialized } from '../../src/core/object/RoundStateSerialized';
import * as ConventionUtils from '../../src/core/utils/ConventionUtils';
import * as StateUtils from '../../src/core/utils/StateUtils';
import { FINISHED_DEAL_PREFIX, type TableParts, type Tables } from '../data/Tables';
import * as limits from '../limits';
import type { DealMoment } from './Deal';
import type { SeatRecord } from './Seat';
import type { Table } from './Table';
import type { TableRules } from './TableRules';

/** The deal in play, or the last one while the next is waited for. */
export interface KeptDeal extends DealMoment {
  /** The game's id. */
  readonly game: string;
  readonly round: RoundStateSerialized;
  readonly isGameComplete?: boolean;
  /** None where an older server has written it. */
  readonly progress?: number;
}

/** Lines of the chat in one part. With each new line a part is written, and somebody may talk without end. */
const LINES_PER_PART = 20;

const chatParts = Array.from({ length: limits.KEPT_CHAT_LINES / LINES_PER_PART }, (_, index) =>
  index === 0 ? 'chat' : `chat ${index}`,
);

/** A table as a server before this one has left it. */
export class KeptTable {
  readonly rules: TableRules;
  readonly created: number;
  /** None where an older server has written it. */
  readonly network?: string;
  readonly seats: readonly (SeatRecord & { readonly user?: number })[];
  readonly chat: readonly string[];
  /** None before the start. */
  readonly deal?: KeptDeal;

  constructor(
    readonly id: string,
    parts: TableParts,
    private readonly tables: Tables,
  ) {
    const { created, address: network, convention, ...rules } = JSON.parse(parts.rules!);
    const { name, ...options } = ConventionData.parse(convention);
    this.rules = { ...rules, convention: new Convention({ ...Convention.createDefault(name!), ...options }) };
    this.created = created;
    this.network = network;
    this.seats = JSON.parse(parts.seats!);
    this.chat = chatParts.flatMap((part) => JSON.parse(parts[part] ?? '[]'));
    this.deal = parts.deal === undefined ? undefined : JSON.parse(parts.deal);
  }

  /** The finished deals, oldest first. */
  readHistory(): readonly RoundStateSerialized[] {
    const finished = this.tables.finishedDeals(this.id);
    return Object.keys(finished).map((_, num) => JSON.parse(finished[`${FINISHED_DEAL_PREFIX}${num}`]!));
  }
}

/** Writes a table down as it changes. */
export class TableKeeper {
  readonly #written = new Map<string, string>();
  /** So many finished deals are there. */
  finished = 0;

  constructor(
    private readonly id: string,
    private readonly table: Table,
    private readonly tables: Tables,
  ) {}

  /** To be called before anybody learns of a change. The task is done in the same step. */
  save(task?: () => void): void {
    const changed = this.#describe().filter(([part, text]) => this.#written.get(part) !== text);
    for (const [part, text] of changed)
      if (!part.startsWith(FINISHED_DEAL_PREFIX)) this.#written.set(part, text);
    if (changed.length > 0 || task) this.tables.save(this.id, Object.fromEntries(changed), task);
  }

  /** Nobody comes back to the table. */
  remove(task?: () => void): void {
    this.tables.remove(this.id, task);
  }

  #describe(): [part: string, text: string][] {
    const { created, network, rules, seats, chat, game, deal, isGameComplete } = this.table;
    const { runner, progress } = game;
    const convention = ConventionData.write(ConventionUtils.serializeConvention(rules.convention));
    const parts: [string, string][] = [
      ['rules', JSON.stringify({ ...rules, created, address: network, convention })],
      ['seats', JSON.stringify(seats.map((seat) => ({ ...seat.toRecord(), user: seat.user?.id })))],
      ...chatParts.map((part, index): [string, string] => [
        part,
        JSON.stringify(chat.lines.slice(index * LINES_PER_PART, (index + 1) * LINES_PER_PART)),
      ]),
    ];
    if (!deal) return parts;
    const round = StateUtils.serialize(deal.round);
    const kept: KeptDeal = { game: runner.game.id!, round, isGameComplete, progress, ...deal.moment };
    parts.push(['deal', JSON.stringify(kept)]);
    for (; this.finished < runner.roundHistory.length; this.finished++) {
      parts.push([
        `${FINISHED_DEAL_PREFIX}${this.finished}`,
        JSON.stringify(runner.roundHistory[this.finished]),
      ]);
    }
    return parts;
  }
}
