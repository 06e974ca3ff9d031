import { ArraySchema, defineTypes, MapSchema, Schema } from '@colyseus/schema';

/** A player of a table, as the lobby tells of him. */
export class LobbyMatchUserSchema extends Schema {
  declare id: number;
  declare rating: number;
  /** Games that count for the rating. */
  declare points: number;
  /** The place among the leaders; 0 for none. */
  declare place: number;
  /** The share of games played to their end, 0 to 1; -1 when unknown. */
  declare attendance: number;
  declare username: string;
  /** The picture's address. */
  declare avatar: string;

  constructor() {
    super();
    Object.assign(this, { id: 0, rating: 0, points: 0, place: 0, attendance: -1, username: '', avatar: '' });
  }
}
// The order is part of the protocol, here and below: on the wire a field is its number.
defineTypes(LobbyMatchUserSchema, {
  id: 'number',
  rating: 'number',
  points: 'number',
  place: 'number',
  attendance: 'number',
  username: 'string',
  avatar: 'string',
});

/** A table of the lobby. */
export class LobbyMatchSchema extends Schema {
  /** Milliseconds since 1970. */
  declare created: number;
  /** A user's id. */
  declare createdBy: number;
  /** A `ConventionName`. */
  declare convention: string;
  declare numPlayers: number;
  declare pool: number;
  /** Where the rules differ from the convention's own: the bits of `ConventionSpecials`. */
  declare traits: number;
  declare isStarted: boolean;
  declare isComplete: boolean;
  /** Asks for a pin code. */
  declare isPrivate: boolean;
  /** A `GameLeague`. */
  declare league: string;
  /** 0 to 1. */
  declare matchProgress: number;
  /** The seated players who are online, then those who are not. */
  declare onlineUsers: ArraySchema<LobbyMatchUserSchema>;
  declare offlineUsers: ArraySchema<LobbyMatchUserSchema>;
  /** Who is in the match's room at this moment. */
  declare insideUsers: ArraySchema<LobbyMatchUserSchema>;
  /** Ids of the players whose seats are in the hands of a bot. */
  declare botReplacedUsers: ArraySchema<number>;
  /** The code of `GameSpecialsTools`. */
  declare gameSpecials: number;
  /** The table can be entered. */
  declare isAccessible: boolean;
  /** After so many milliseconds of absence a bot takes the seat; 0 for never. */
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

/** The state of the lobby's room. */
export class LobbySchema extends Schema {
  declare onlineUsers: number;
  /** The tables by the ids of their rooms. */
  declare matches: MapSchema<LobbyMatchSchema>;
  /** The server's version. */
  declare version: string;

  constructor() {
    super();
    this.matches = new MapSchema();
  }
}
defineTypes(LobbySchema, { onlineUsers: 'number', matches: { map: LobbyMatchSchema }, version: 'string' });
