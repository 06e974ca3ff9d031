import type { ConventionName } from '../../src/core/model/ConventionName';

/** What the rooms can do with accounts: find out who a user is, and save games. */
export interface PlayersApi {
  /** Returns the user to whom a session belongs, or `undefined` if there is no such session. */
  ofToken(token: string): PlayerRecord | undefined;
  /**
   * Like `ofToken`, but returns only the user's id. It is faster if hundreds of sessions are checked in a
   * row.
   */
  idOfToken(token: string): number | undefined;
  byId(id: number): PlayerRecord | undefined;
  /**
   * Saves a game with its deals and changes the ratings. Call this within a transaction, and afterwards read
   * the players again to get their new ratings.
   */
  saveGame(game: GameRecord): void;
}

/** A copy of what is stored about a user. It doesn't show later changes. */
export interface PlayerRecord {
  readonly id: number;
  readonly username: string;
  /** The e-mail address, which no other user may see. */
  readonly email: string;
  /** Path of the user's picture on this server, or `null` if there is none. */
  readonly avatar: string | null;
  readonly rating: number;
  readonly maxRating: number;
  /** How many rated games the user has played. */
  readonly points: number;
  /** Place in the prestige league, or 0 for players outside it. */
  readonly place: number;
  /** How much the rating has risen in the last seven days. Always 0 outside the prestige league. */
  readonly ratingChange: number;
  /**
   * Share of finished deals in which no bot has played for the user, from 0 to 1, or -1 if there are no
   * deals. Only the latest games with other people count.
   */
  readonly attendance: number;
  readonly isAdmin: boolean;
  /** Bans that haven't expired. */
  readonly bans: readonly Ban[];
}

export interface Ban {
  readonly feature: 'chat';
  readonly reason: string;
  /** When the ban ends, in ms since 1970. */
  readonly until: number;
}

/** A game to be saved: it has ended, or its table closes before that. */
export interface GameRecord {
  readonly isComplete: boolean;
  readonly conventionName: ConventionName;
  /** Which of the rules in `ConventionSpecials` differ from the convention's defaults, as bits. */
  readonly conventionSpecials: number;
  /** Whether the game is rated, and how its cards are dealt: a number made by `GameSpecialsTools`. */
  readonly gameSpecials: number;
  readonly numPlayers: number;
  /** The seats that users have taken, even if bots have replaced them. */
  readonly seats: readonly SeatRecord[];
  readonly rounds: readonly RoundSummary[];
}

export interface SeatRecord {
  readonly side: 'South' | 'West' | 'North' | 'East';
  readonly user: number;
  /** Number of finished deals since the user took the seat. */
  readonly deals: number;
  /** In how many of these deals no bot has replaced the user. */
  readonly played: number;
  /**
   * How much the user gains or loses, or `undefined` if the game isn't rated for them. The rating may fall by
   * less, because it has a lower limit.
   */
  readonly ratingDelta?: number;
}

/** A finished deal. The lists are indexed by seat. Bids and replies are in their text form. */
export interface RoundSummary {
  readonly num: number;
  readonly currentBid: string;
  readonly highestBids: readonly (string | null)[];
  readonly replies: readonly (string | null)[];
  /** Entry 3 is the number of tricks that the talon has taken. */
  readonly tricks: readonly number[];
  readonly scores: readonly number[];
}
