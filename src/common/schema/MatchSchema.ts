import { ArraySchema, defineTypes, MapSchema, Schema } from '@colyseus/schema';
import { PoolSchema } from './PoolSchema';
import { RoundSchema } from './RoundSchema';

/** The user in a seat of a match. */
export class MatchUserSchema extends Schema {
  declare rating: number;
  /** Games that count for the rating. */
  declare points: number;
  /** The place among the leaders; 0 for none. */
  declare place: number;
  declare username: string;
  /** The picture's address. */
  declare avatar: string;
  declare id: number;
  declare isOnline: boolean;
  declare isInRoom: boolean;
  /** When the user was last seen online, and in this room: milliseconds since 1970, 0 for never. */
  declare lastOnline: number;
  declare lastInRoom: number;

  constructor() {
    super();
    Object.assign(this, { rating: 0, points: 0, place: 0, username: '', avatar: '', id: 0 });
    Object.assign(this, { isOnline: false, isInRoom: false, lastOnline: 0, lastInRoom: 0 });
  }
}
// The order is part of the protocol, here and below: on the wire a field is its number.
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

/** The state of a match's room. */
export class MatchSchema extends Schema {
  /** Who sits at "South", "West", "North" and "East". */
  declare sides: MapSchema<MatchUserSchema>;
  /** The text of a list of user ids: who is ready for the next deal. */
  declare confirmedGameUsers?: string | null;
  /** The text of a `ConventionData`. */
  declare convention?: string | null;
  declare round: RoundSchema;
  declare pool: PoolSchema;
  /** Texts of `ChatMessage`, the oldest first. */
  declare chat: ArraySchema<string>;
  declare isStarted?: boolean | null;
  /** The text of a list of user ids: whose seats are in the hands of a bot. */
  declare botReplacedUsers?: string | null;
  /** The code of `GameSpecialsTools`. */
  declare gameSpecials?: number | null;
  /** What a private table asks for. */
  declare pinCode?: string | null;
  /** After so many milliseconds of absence a bot takes the seat; 0 for never. */
  declare longMissingMargin?: number | null;
  /** A `GameLeague`. */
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
