import { ArraySchema, defineTypes, MapSchema, Schema } from '@colyseus/schema';

// The state of the lobby, which each connected app receives. See `MatchSchema.ts` for how this works.

/** A player at a table, as shown in the lobby. */
export class LobbyMatchUserSchema extends Schema {
  declare id: number;
  declare rating: number;
  /** Number of rated games that the player has played. */
  declare points: number;
  /** The user's place on the leaderboard, as a `RatingPlace`. */
  declare place: number;
  /** Share of recent deals that the user played themselves, not a bot: 0 to 1, or -1 if unknown. */
  declare attendance: number;
  declare username: string;
  /** The URL of the user's picture. */
  declare avatar: string;

  constructor() {
    super();
    Object.assign(this, { id: 0, rating: 0, points: 0, place: 0, attendance: -1, username: '', avatar: '' });
  }
}
// Never reorder fields, here or below: on the wire, a field is only its position in this list.
defineTypes(LobbyMatchUserSchema, {
  id: 'number',
  rating: 'number',
  points: 'number',
  place: 'number',
  attendance: 'number',
  username: 'string',
  avatar: 'string',
});

/** A table in the lobby's list. */
export class LobbyMatchSchema extends Schema {
  /** When the table was opened, in ms since 1970. */
  declare created: number;
  /** The id of the user who opened the table. */
  declare createdBy: number;
  /** The preset on which the rules of the table are based, as a `ConventionName`. */
  declare convention: string;
  declare numPlayers: number;
  declare pool: number;
  /** Which of the rules in `ConventionSpecials` differ from the convention's defaults, as bits. */
  declare traits: number;
  declare isStarted: boolean;
  declare isComplete: boolean;
  /** Whether players need a PIN code to enter. */
  declare isPrivate: boolean;
  /** The league of the table: casual ("0"), amateur ("1") or prestige ("2"). */
  declare league: string;
  /** How much of the game has been played, 0 to 1. */
  declare matchProgress: number;
  /** Seated players who are connected to the server, at this table or elsewhere in the app. */
  declare onlineUsers: ArraySchema<LobbyMatchUserSchema>;
  /** Seated players who aren't connected to the server. */
  declare offlineUsers: ArraySchema<LobbyMatchUserSchema>;
  /** Seated players who are connected to this table. */
  declare insideUsers: ArraySchema<LobbyMatchUserSchema>;
  /** Ids of the players for whom a bot is playing. */
  declare botReplacedUsers: ArraySchema<number>;
  /** Whether the game is rated and how its cards are dealt, encoded as a number by `GameSpecialsTools`. */
  declare gameSpecials: number;
  /** Whether there is a free seat in a game that isn't over. */
  declare isAccessible: boolean;
  /** How long a player may be away before a bot takes over, in ms. 0 means that bots never do. */
  declare longMissingMargin: number;

  constructor() {
    super();
    this.onlineUsers = new ArraySchema();
    this.offlineUsers = new ArraySchema();
    this.insideUsers = new ArraySchema();
    this.botReplacedUsers = new ArraySchema();
  }
}
defineTypes(LobbyMatchSchema, {
  created: 'number',
  createdBy: 'number',
  convention: 'string',
  numPlayers: 'number',
  pool: 'number',
  traits: 'number',
  isStarted: 'boolean',
  isComplete: 'boolean',
  isPrivate: 'boolean',
  league: 'string',
  matchProgress: 'number',
  onlineUsers: [LobbyMatchUserSchema],
  offlineUsers: [LobbyMatchUserSchema],
  insideUsers: [LobbyMatchUserSchema],
  botReplacedUsers: ['number'],
  gameSpecials: 'number',
  isAccessible: 'boolean',
  longMissingMargin: 'number',
});

/** The whole state of the lobby. */
export class LobbySchema extends Schema {
  declare onlineUsers: number;
  /** The open tables by the id of their room. */
  declare matches: MapSchema<LobbyMatchSchema>;
  /** The version of the server. */
  declare version: string;

  constructor() {
    super();
    this.matches = new MapSchema();
  }
}
defineTypes(LobbySchema, { onlineUsers: 'number', matches: { map: LobbyMatchSchema }, version: 'string' });
