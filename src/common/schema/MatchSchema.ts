import { ArraySchema, defineTypes, MapSchema, Schema } from '@colyseus/schema';
import { PoolSchema } from './PoolSchema';
import { RoundSchema } from './RoundSchema';

// The state of an online table. The server keeps one copy for each connected app, with only what its user may
// see (`server/rooms/showTable.ts`). The room library sends the app the whole state at first, then only the
// fields that have changed.
//
// On the wire a field has no name, only its position in the list given to `defineTypes`. So never reorder or
// remove a field, and add new ones at the end. The classes only `declare` their fields: initialising them
// there would hide the accessors of `defineTypes`, which notice the changes.

/** A user who has a seat at the table. */
export class MatchUserSchema extends Schema {
  declare rating: number;
  /** Number of rated games that the user has played. */
  declare points: number;
  /** The user's place on the leaderboard, as a `RatingPlace`. */
  declare place: number;
  declare username: string;
  /** The URL of the user's picture. */
  declare avatar: string;
  declare id: number;
  /** Whether the user is connected to the server, at this table or elsewhere in the app. */
  declare isOnline: boolean;
  /** Whether the user is connected to this table. */
  declare isInRoom: boolean;
  /**
   * When the user was last online, and when they were last connected to this table, in ms since 1970. 0 means
   * that they still are.
   */
  declare lastOnline: number;
  declare lastInRoom: number;

  constructor() {
    super();
    Object.assign(this, { rating: 0, points: 0, place: 0, username: '', avatar: '', id: 0 });
    Object.assign(this, { isOnline: false, isInRoom: false, lastOnline: 0, lastInRoom: 0 });
  }
}
// Never reorder fields, here or below: on the wire, a field is only its position in this list.
defineTypes(MatchUserSchema, {
  rating: 'number',
  points: 'number',
  place: 'number',
  username: 'string',
  avatar: 'string',
  id: 'number',
  isOnline: 'boolean',
  isInRoom: 'boolean',
  lastOnline: 'number',
  lastInRoom: 'number',
});

/** The whole state of a table. */
export class MatchSchema extends Schema {
  /** The seated users by side: "South", "West", "North" and "East". */
  declare sides: MapSchema<MatchUserSchema>;
  /** Ids of the users who are ready for the next deal, as a JSON list. */
  declare confirmedGameUsers?: string | null;
  /** The rules, as the JSON of a `ConventionData`. */
  declare convention?: string | null;
  declare round: RoundSchema;
  declare pool: PoolSchema;
  /** Each entry is the JSON of a `ChatMessage`; oldest first. */
  declare chat: ArraySchema<string>;
  declare isStarted?: boolean | null;
  /** Ids of the users for whom a bot is playing, as a JSON list. */
  declare botReplacedUsers?: string | null;
  /** Whether the game is rated and how its cards are dealt, encoded as a number by `GameSpecialsTools`. */
  declare gameSpecials?: number | null;
  /** The code that players need to enter a private table. */
  declare pinCode?: string | null;
  /** How long a player may be away before a bot takes over, in ms. 0 means that bots never do. */
  declare longMissingMargin?: number | null;
  /** The league of the table: casual ("0"), amateur ("1") or prestige ("2"). */
  declare league?: string | null;

  constructor() {
    super();
    this.sides = new MapSchema();
    this.round = new RoundSchema();
    this.pool = new PoolSchema();
    this.chat = new ArraySchema();
  }
}
defineTypes(MatchSchema, {
  sides: { map: MatchUserSchema },
  confirmedGameUsers: 'string',
  convention: 'string',
  round: RoundSchema,
  pool: PoolSchema,
  chat: ['string'],
  isStarted: 'boolean',
  botReplacedUsers: 'string',
  gameSpecials: 'number',
  pinCode: 'string',
  longMissingMargin: 'number',
  league: 'string',
});
