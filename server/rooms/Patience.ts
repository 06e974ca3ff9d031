import * as limits from '../limits';
import type { Clock } from './Clock';
import type { Seat } from './Seat';

export interface PatienceTable {
  readonly seats: readonly Seat[];
  /** The users who are here. */
  readonly people: readonly number[];
  readonly isStarted: boolean;
  readonly rules: {
    readonly createdBy: number;
    readonly league: string;
    /** With 0 nobody leaves his seat to a bot. */
    readonly longMissingMargin: number;
  };
  /** A bot plays for the user until he does something. */
  replace(seat: Seat): void;
}

/** How long the others wait for who is there and does nothing. */
export class Patience {
  /** Since when the host, or between deals anybody, wants to begin: ms since 1970. */
  #beginning?: number | undefined;
  #callOff?: (() => void) | undefined;

  constructor(
    private readonly table: PatienceTable,
    private readonly clock: Clock,
  ) {}

  /** For an answer, as `DealTable` tells. */
  waitFor(seat: Seat, end: () => boolean): () => void {
    const { table, clock } = this;
    const { longMissingMargin: margin } = table.rules;
    if (margin === 0) return () => {};
    let callOff: () => void;
    const wait = () => {
      callOff = clock.after(Math.max(margin, seat.isSlow ? limits.SLOW_ANSWER : limits.ANSWER), () => {
        // Who plays with bots alone may take his time.
        const isAlone = table.people.every((user) => user === seat.user?.id);
        if (isAlone || !end()) wait();
        else table.replace(seat);
      });
    };
    wait();
    return () => callOff();
  }

  /** To be called when somebody is ready: the game, or its next deal, soon begins also without who is not. */
  watchBeginning(): void {
    const { clock } = this;
    const { isStarted, rules } = this.table;
    // In the prestige league he would lose by it.
    const isLimited = rules.longMissingMargin > 0 && (isStarted || rules.league !== '2');
    if (!isLimited || !this.#isWanted) return;
    this.#beginning ??= clock.now();
    this.#callOff?.();
    const end = this.#beginning + Math.max(rules.longMissingMargin, limits.ANSWER);
    this.#callOff = clock.after(Math.max(0, end - clock.now()), () => {
      if (!this.#isWanted) return;
      const idle = this.table.seats.filter(({ user, isInRoom, isReady }) => user && isInRoom && !isReady);
      for (const seat of idle) this.table.replace(seat);
    });
  }

  get #isWanted(): boolean {
    const { seats, isStarted, rules } = this.table;
    return seats.some(({ isReady, user }) => isReady && (isStarted || user?.id === rules.createdBy));
  }

  /** Nobody waits for the beginning any more. */
  begin(): void {
    this.#callOff?.();
    this.#beginning = undefined;
  }
}
