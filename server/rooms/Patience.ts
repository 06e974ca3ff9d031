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
  /** A bot plays for the user until he says that he is there. */
  replace(seat: Seat): void;
  /** The next deal, or the first one, begins without those who are not ready. */
  goOn(): void;
}

/** So often it is looked whether anybody waits, in ms. */
const STEP = 5000;

const isHere = ({ user, isInRoom, isBotReplaced }: Seat) => user && isInRoom && !isBotReplaced;

/** How long the others wait for who is there and does nothing. Only the time counts in which somebody does wait. */
export class Patience {
  /** Ends the wait for the next deal. */
  stop = noop;

  constructor(
    private readonly table: PatienceTable,
    private readonly clock: Clock,
  ) {}

  /** For an answer, as `DealTable` tells. */
  waitFor(seat: Seat, isAsked: () => boolean, end: () => void): () => void {
    const isAwaited = () => isAsked() && this.table.seats.some((other) => other !== seat && isHere(other));
    const stop = this.#count(isAwaited, () => {
      stop();
      end();
      this.table.replace(seat);
    });
    return stop;
  }

  /** For those who are not ready for the next deal, or the first one, however often they change. */
  waitForNext(): void {
    const { table } = this;
    const { createdBy, league } = table.rules;
    // In the prestige league a game costs who is not there.
    const mayBegin = ({ user }: Seat) => table.isStarted || (user!.id === createdBy && league !== '2');
    const isAwaited = () => table.seats.some((seat) => isHere(seat) && seat.isReady && mayBegin(seat));
    this.stop();
    this.stop = this.#count(isAwaited, () => table.goOn());
  }

  #count(isAwaited: () => boolean, end: () => void): () => void {
    const { longMissingMargin: margin } = this.table.rules;
    if (margin === 0) return noop;
    let left = Math.max(margin, ANSWER);
    let callOff: () => void;
    const step = () => {
      callOff = this.clock.after(STEP, () => {
        step();
        if (!isAwaited()) return;
        left -= STEP;
        if (left <= 0) end();
      });
    };
    step();
    return () => callOff();
  }
}
