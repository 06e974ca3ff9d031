import { Rating } from '../../src/common/types/Rating';
import type { Side } from '../../src/modules/game/Side';
import type { PlayerRecord } from '../data/PlayersApi';

/** What is kept of a seat, beside its user. */
const SAVED_FIELDS = [
  'isReady',
  'isInRoom',
  'lastInRoom',
  'lastOnline',
  'isLost',
  'owes',
  'hasSaidGoodbye',
  'sitsOut',
  'isBotReplaced',
  'hasBotPlayed',
  'played',
  'missed',
] as const;
export type SeatRecord = Pick<Seat, (typeof SAVED_FIELDS)[number]>;

/** One side of a table, with the user who has taken it. */
export class Seat {
  user?: PlayerRecord;
  /** The user wants the next deal. */
  isReady = false;
  isInRoom = false;
  isOnline = false;
  /** When the user was last seen, in this room and at all: ms since 1970, 0 while present. */
  lastInRoom = 0;
  lastOnline = 0;
  /** The game does not count on the user any more, until he comes back; if he owes for it, until he plays on. */
  isLost = false;
  /** He has left the others without a game. */
  owes = false;
  /** What he has used up of the others' patience, in ms. */
  usedPatience = 0;
  /** The user left, and did not only lose the connection. */
  hasSaidGoodbye = false;
  /** The deal is played without him. */
  sitsOut = false;
  /** The server has ended, and not the user's stay. */
  isCutOff = false;
  /** A bot stands in until the user comes back. */
  isBotReplaced = false;
  /** The deals that the user has finished, and those that a bot has. */
  played = 0;
  missed = 0;
  /** Or has done so in this deal. */
  hasBotPlayed = false;

  constructor(readonly side: Side) {}

  static isPro = ({ rating }: PlayerRecord): boolean => Rating.isPro(rating);

  /** The user takes the seat or comes back to it. */
  sit(user: PlayerRecord): void {
    if (this.user?.id !== user.id) {
      this.isReady = false;
      this.played = 0;
      this.missed = 0;
      this.owes = false;
      this.usedPatience = 0;
    }
    this.user = user;
    this.isInRoom = true;
    this.isOnline = true;
    this.lastInRoom = 0;
    this.lastOnline = 0;
    this.isCutOff = false;
    this.isBotReplaced = false;
    this.isLost = this.owes;
  }

  leave(now: number, hasSaidGoodbye: boolean): void {
    this.isInRoom = false;
    this.hasSaidGoodbye = hasSaidGoodbye;
    this.lastInRoom = now;
  }

  setOnline(isOnline: boolean, now: number): void {
    this.isOnline = isOnline;
    this.lastOnline = isOnline ? 0 : now;
  }

  free(): void {
    this.user = undefined;
    this.isReady = false;
  }

  toRecord = (): SeatRecord =>
    Object.fromEntries(SAVED_FIELDS.map((name) => [name, this[name]])) as SeatRecord;

  /** As the seat was when the server ended. Whoever was there has lost the connection. */
  restore(record: SeatRecord, user: PlayerRecord, now: number): void {
    Object.assign(this, record);
    this.user = user;
    this.isCutOff = record.isInRoom;
    // That is no fault of his, and staying away from then on is none either.
    this.isLost = true;
    if (record.isInRoom) this.leave(now, false);
    if (!record.lastOnline) this.setOnline(false, now);
  }

  /** The user's rating may have changed. */
  renew(user: PlayerRecord | undefined): void {
    if (user) this.user = user;
  }

  replace(): void {
    this.isBotReplaced = true;
    this.hasBotPlayed = true;
  }

  startDeal(sitsOut: boolean): void {
    this.sitsOut = sitsOut;
    this.isReady = false;
    this.hasBotPlayed = this.isBotReplaced;
  }

  countDeal(): void {
    if (!this.user) return;
    if (this.hasBotPlayed) this.missed++;
    else this.played++;
  }
}
