import { random } from '../../src/platform/random';
import type { Clock } from './Clock';
import { patienceOf } from './Patience';
import type { Seat } from './Seat';

/** What the wait for people depends on, and what its end leads to. */
export interface AbsenceTable {
  readonly seats: readonly Seat[];
  readonly isStarted: boolean;
  readonly isGameComplete?: boolean;
  readonly rules: {
    readonly createdBy: number;
    /** After so many ms a bot takes a seat of the game; 0 for never. */
    readonly longMissingMargin: number;
  };
  /** Whoever has this seat has been away for too long. */
  onAbsent(seat: Seat): void;
  /** The others need not wait for these any more, whether bots have taken their seats or not. */
  onLost(seats: readonly Seat[]): void;
  /** So have all. */
  onAbandoned(): void;
}

const MINUTE = 60_000;
const HOUR = 60 * MINUTE;

/**
 * Before the start a seat is kept so long, in ms: the creator's, who may have gone to look for players, unless it is he alone
 * whom the others wait for; that of somebody else; and after a goodbye.
 */
const CREATOR_MARGIN = 12 * HOUR;
const HELD_UP_MARGIN = 15 * MINUTE;
const GATHERING_MARGIN = 5 * MINUTE;
const GOODBYE_MARGIN = 10_000;
/** A table that everybody has left stays so long, in ms: one without a game, and one in a game. */
const EMPTY_MARGIN = MINUTE;
const PAUSED_MARGIN = 12 * HOUR;
/** A paused game outlasts the server's start by so much, in ms. */
const RETURN_MARGIN = HOUR;
/** It stays up to so much longer, in ms: its deals are read and recorded then, and hundreds that end at once hold up all tables. */
const SPREAD = 10 * MINUTE;

/** How long a table waits for those who are away. It all follows from when each was last seen. */
export class Absence {
  /** Of the table or, if it is older, of the server: nobody has missed anything before. */
  readonly #start: number;
  /** By chance: who opens many tables at the same moment must not have them end so. */
  readonly #spread = random() * SPREAD;
  /** Since when all but the creator are there and ready, in ms since 1970. */
  #heldUpSince?: number | undefined;
  #callOff?: () => void;

  constructor(
    private readonly table: AbsenceTable,
    private readonly clock: Clock,
  ) {
    this.#start = clock.now();
  }

  /** To be called whenever somebody has come, gone or become ready, a deal has begun or a game has ended. */
  watch(): void {
    this.stop();
    this.#heldUpSince = this.#isHeldUp ? (this.#heldUpSince ?? this.clock.now()) : undefined;
    const at = Math.min(
      this.#endOfTable,
      ...this.table.seats.flatMap((seat) => [this.#endOfPatience(seat), this.#endOfSeat(seat)]),
    );
    if (at === Infinity) return;
    this.#callOff = this.clock.after(Math.max(0, at - this.clock.now()), this.#onTime);
  }

  stop(): void {
    this.#callOff?.();
    this.#callOff = undefined;
  }

  readonly #onTime = (): void => {
    const { table, clock } = this;
    const isOver = (end: number) => end <= clock.now();
    const lost = table.seats.filter((seat) => isOver(this.#endOfPatience(seat)));
    if (lost.length > 0) table.onLost(lost);
    for (const seat of table.seats) if (isOver(this.#endOfSeat(seat))) table.onAbsent(seat);
    if (isOver(this.#endOfTable)) table.onAbandoned();
    else this.watch();
  };

  get #isEmpty(): boolean {
    return !this.table.seats.some(({ user, isInRoom }) => user && isInRoom);
  }

  get #isHeldUp(): boolean {
    const { seats, rules } = this.table;
    const others = seats.filter(({ user }) => user && user.id !== rules.createdBy);
    return others.length > 0 && others.every(({ isInRoom, isReady }) => isInRoom && isReady);
  }

  /** When the game no longer counts on a seat's user, in ms since 1970. */
  readonly #endOfPatience = ({ user, isInRoom, isLost, lastInRoom, sitsOut }: Seat): number => {
    const { isStarted, rules } = this.table;
    if (!isStarted || !user || isInRoom || isLost) return Infinity;
    // Whoever goes meanwhile has not given up on him.
    return sitsOut && rules.longMissingMargin === 0 ? Infinity : lastInRoom + patienceOf(rules);
  };

  /** When the wait for a seat's user ends, in ms since 1970. */
  readonly #endOfSeat = (seat: Seat): number => {
    const { isStarted, rules } = this.table;
    if (!seat.user || seat.isInRoom || (isStarted && seat.isBotReplaced)) return Infinity;
    const since = Math.max(seat.lastInRoom, this.#start);
    if (!isStarted) {
      if (seat.hasSaidGoodbye) return since + GOODBYE_MARGIN;
      if (seat.user.id !== rules.createdBy) return since + GATHERING_MARGIN;
      if (this.#heldUpSince === undefined) return since + CREATOR_MARGIN;
      return Math.max(since, this.#heldUpSince) + HELD_UP_MARGIN;
    }
    // Nobody waits where nobody is: the game stands still until somebody comes back.
    if (rules.longMissingMargin === 0 || this.#isEmpty) return Infinity;
    return since + rules.longMissingMargin;
  };

  get #endOfTable(): number {
    const { seats, isStarted, isGameComplete } = this.table;
    if (!this.#isEmpty) return Infinity;
    // Before the start it waits for as long as a seat is kept.
    if (!isStarted && seats.some(({ user }) => user)) return Infinity;
    const emptySince = Math.max(...seats.map(({ lastInRoom }) => lastInRoom));
    if (!isStarted || isGameComplete) return Math.max(emptySince, this.#start) + EMPTY_MARGIN;
    return Math.max(emptySince + PAUSED_MARGIN, this.#start + RETURN_MARGIN) + this.#spread;
  }
}
