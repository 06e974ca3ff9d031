import type { Seat } from './Seat';

interface FinesTable {
  readonly seats: readonly Seat[];
  readonly rules: {
    /** With 0 no bot ever plays for people. */
    readonly longMissingMargin: number;
  };
}

/**
 * Who pays for a game that comes to nothing: who goes, or has the others wait for some minutes, while somebody else is there who
 * could play on. Who comes back and plays on with them owes nothing any more.
 */
export class Fines {
  constructor(private readonly table: FinesTable) {}

  /** The user has gone. He has some minutes to come back, and nobody to come back to where he leaves no game behind. */
  onLeave(seat: Seat): void {
    seat.isLost ||= !this.#couldGoOnWith(seat);
  }

  /** They have been away, or silent, for too long. Who has gone because of somebody else owes nothing. */
  onLost(seats: readonly Seat[]): void {
    const people = this.table.seats.filter(({ user }) => user);
    // Nobody has gone, but the line has broken between them all and the server.
    const isOutage = people.length > 1 && people.every((seat) => !seat.isInRoom && !seat.hasSaidGoodbye);
    for (const seat of [...seats].sort((a, b) => a.lastInRoom - b.lastInRoom)) {
      if (seat.isLost) continue;
      seat.owes = !isOutage && this.#couldGoOnWith(seat);
      seat.isLost = true;
    }
  }

  /** The user has answered, is ready for the next deal or has seen the last one end. */
  onPlay(seat: Seat): void {
    if (!this.#canPlay(seat, ({ isInRoom, sitsOut }) => isInRoom || sitsOut)) return;
    seat.owes = false;
    seat.isLost = false;
  }

  /** Two who are silent at the same time are no excuse for each other, but for who gives up on them. */
  #couldGoOnWith(seat: Seat): boolean {
    return this.#canPlay(seat, (other) => !other.isLost || (other.isInRoom && seat.isInRoom));
  }

  /**
   * Where bots take over he could play with any of the others, elsewhere only with all of them. Who has sat down alone with bots
   * has his rating at stake as well, and must not drop each game that he is about to lose.
   */
  #canPlay(seat: Seat, isThere: (other: Seat) => boolean): boolean {
    const others = this.table.seats.filter((other) => other.user && other !== seat);
    const areBotsEnough = this.table.rules.longMissingMargin > 0 && others.length > 0;
    return areBotsEnough ? others.some(isThere) : others.every(isThere);
  }
}
