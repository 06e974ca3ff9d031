import { noop } from '../../src/core/utils/CallbackUtils';
import { ANSWER } from '../limits';
import type { Clock } from './Clock';
import type { Seat } from './Seat';

export interface PatienceTable {
  readonly seats: readonly Seat[];
  readonly isStarted: boolean;
  readonly rules: {
    readonly createdBy: number;
    readonly league: string;
    /** With 0 nobody leaves his seat to a bot. */
    readonly longMissingMargin: number;
  };
  /** The others have waited for them for too long. */
  onLost(seats: readonly Seat[]): void;
  /** A bot plays for the user until he says that he is there. */
  replace(seat: Seat): void;
  /** The game begins without those who are not ready. */
  begin(): void;
}

interface Wait {
  /** What is left of the others' patience, in ms, and what has passed of it. */
  left: number;
  passed: number;
  readonly isOn: (isLong: boolean) => boolean;
  readonly end: () => void;
}

/** So often it is looked whether anybody waits, in ms. */
const STEP = 5000;
/** Who waits for so long and goes, in ms, may have given up. Whoever is late for the others has as much once more. */
const LONG = 60_000;
/** Each answer gives back so much, in ms: who takes three minutes for one card does so only once. */
const THOUGHT = 30_000;

const isHere = ({ user, isInRoom, isBotReplaced }: Seat): boolean =>
  user !== undefined && isInRoom && !isBotReplaced;

/** So long do the others wait for who is away or does nothing, in ms. */
export const patienceOf = ({ longMissingMargin }: { readonly longMissingMargin: number }): number =>
  Math.max(longMissingMargin, ANSWER);

/** How long the others wait for who is there and does nothing. Only the time counts in which somebody does wait. */
export class Patience {
  /** Ends the wait for the next deal. */
  stop = noop;
  readonly #waits = new Set<Wait>();
  /** What is left of it for each, in ms. */
  readonly #left = new Map<Seat, number>();
  #callOff = noop;

  constructor(
    private readonly table: PatienceTable,
    private readonly clock: Clock,
  ) {}

  /** For an answer, as `DealTable` tells. */
  waitFor(seat: Seat, isAsked: () => boolean, end: () => void, isWaiting = isHere): () => void {
    const { table } = this;
    const { rules } = table;
    const hasBots = rules.longMissingMargin > 0;
    const others = table.seats.filter((other) => other !== seat);
    const wait: Wait = {
      left: this.#left.get(seat) ?? patienceOf(rules),
      passed: 0,
      isOn(isLong) {
        if (!isAsked()) return false;
        if (!others.some(isWaiting)) return isLong && seat.isInRoom;
        // Where no bot comes, nobody need play on when somebody has gone.
        return hasBots || isLong || others.every(({ user, isInRoom }) => !user || isInRoom);
      },
      end() {
        table.onLost([seat]);
        if (!hasBots || !others.some(isWaiting)) return;
        end();
        table.replace(seat);
      },
    };
    const stop = this.#count(wait);
    return () => {
      stop();
      this.#left.set(seat, Math.min(wait.left + THOUGHT, patienceOf(rules)));
    };
  }

  /** For those who are not ready for the next deal, or the first one. */
  waitForNext(): void {
    this.stop();
    const { table } = this;
    const { createdBy, league, longMissingMargin } = table.rules;
    if (table.isStarted) {
      const isAsked = ({ user, isReady }: Seat) => user !== undefined && !isReady;
      const isWaiting = (seat: Seat) => isHere(seat) && seat.isReady;
      const stops = table.seats.map((seat) => this.waitFor(seat, () => isAsked(seat), noop, isWaiting));
      this.stop = () => {
        for (const stop of stops) stop();
      };
    } else if (longMissingMargin > 0 && league !== '2') {
      // In the prestige league a game costs who is not there. However often the others change, the host waits only once.
      const isHost = (seat: Seat) => isHere(seat) && seat.isReady && seat.user!.id === createdBy;
      const isOn = () => !table.isStarted && table.seats.some(isHost);
      this.stop = this.#count({ left: patienceOf(table.rules), passed: 0, isOn, end: () => table.begin() });
    }
  }

  #count(wait: Wait): () => void {
    this.#waits.add(wait);
    if (this.#waits.size === 1) this.#callOff = this.clock.after(STEP, this.#look);
    return () => {
      this.#waits.delete(wait);
      if (this.#waits.size === 0) this.#callOff();
    };
  }

  readonly #look = (): void => {
    this.#callOff = this.clock.after(STEP, this.#look);
    const waits = [...this.#waits].filter(({ isOn, passed }) => isOn(passed >= LONG));
    for (const wait of waits) {
      wait.passed += STEP;
      wait.left -= STEP;
      if (wait.left > 0) continue;
      wait.left = LONG;
      wait.end();
    }
  };
}
