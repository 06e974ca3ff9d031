import type { ConventionName } from '../../src/core/model/ConventionName';

/** What the rooms need of the accounts. */
export interface PlayersApi {
  /** Whom a session belongs to; none when it has ended or never was. */
  ofToken(token: string): PlayerRecord | undefined;
  /** The same without what is known of him, for who asks hundreds of times in a row. */
  idOfToken(token: string): number | undefined;
  byId(id: number): PlayerRecord | undefined;
  /**
   * Keeps a game with its deals and changes the ratings, as a part of a larger step. Read the players anew for what has
   * become of them.
   */
  saveGame(game: GameRecord): void;
}

/** A user as the data server knows them at the moment. */
export interface PlayerRecord {
  readonly id: number;
  readonly username: string;
  /** For the user's own eyes. */
  readonly email: string;
  /** The picture's address on this server. */
  readonly avatar: string | null;
  readonly rating: number;
  readonly maxRating: number;
  /** Rated games. */
  readonly points: number;
  /** Among the players of the prestige league; 0 for all others. */
  readonly place: number;
  /** What the last seven days have changed; a rise is positive. */
  readonly ratingChange: number;
  /** Share of deals played to the end, of the last games with others, or -1. */
  readonly attendance: number;
  readonly isAdmin: boolean;
  /** Those in force. */
  readonly bans: readonly Ban[];
}

export interface Ban {
  readonly feature: 'chat';
  readonly reason: string;
  /** Milliseconds since 1970. */
  readonly until: number;
}

/** A game that has ended, or that everybody has left. */
export interface GameRecord {
  readonly isComplete: boolean;
  readonly conventionName: ConventionName;
  /** The bits of `ConventionSpecials`. */
  readonly conventionSpecials: number;
  /** The code of `GameSpecialsTools`. */
  readonly gameSpecials: number;
  readonly numPlayers: number;
  /** The people; a bot's seat is left out. */
  readonly seats: readonly SeatRecord[];
  readonly rounds: readonly RoundSummary[];
}

export interface SeatRecord {
  readonly side: 'South' | 'West' | 'North' | 'East';
  readonly user: number;
  /** The deals since the user took the seat. */
  readonly deals: number;
  /** How many of them the user has played to the end, with no bot in the seat. */
  readonly played: number;
  /** What a rated game changes in the user's rating; absent when it is not rated. */
  readonly ratingDelta?: number;
}

/** A finished deal; lists go by the players 0 to 2, bids and replies are in their text form. */
export interface RoundSummary {
  readonly num: number;
  readonly currentBid: string;
  readonly highestBids: readonly (string | null)[];
  readonly replies: readonly (string | null)[];
  readonly tricks: readonly number[];
  readonly scores: readonly number[];
}
