import { ArraySchema, defineTypes, MapSchema, Schema } from '@colyseus/schema';

/** A settlement that a player offers; its fields are those of `OfferSerialized`. */
export class OfferSchema extends Schema {
  declare turn: number;
  declare isGiveUp: boolean;
  declare contract: number;
  declare displayContract: number;
  declare target: number;
  declare owner: number;
  declare requiredAccept: ArraySchema<number>;
  declare acceptedBy: ArraySchema<number>;
  declare rejectedBy: ArraySchema<number>;

  constructor() {
    super();
    this.requiredAccept = new ArraySchema();
    this.acceptedBy = new ArraySchema();
    this.rejectedBy = new ArraySchema();
  }
}
// The order is part of the protocol, here and below: on the wire a field is its number.
defineTypes(OfferSchema, {
  turn: 'number',
  isGiveUp: 'boolean',
  contract: 'number',
  displayContract: 'number',
  target: 'number',
  owner: 'number',
  requiredAccept: ['number'],
  acceptedBy: ['number'],
  rejectedBy: ['number'],
});

/**
 * The deal of a match. What is not said here means what it does in `RoundFields`; players are "0", "1" and "2" where
 * they are keys, bids and replies have their text forms, and a hand is the text of a list of cards.
 */
export class RoundSchema extends Schema {
  /** An `OptionalBool`, and so is the next one. */
  declare is_phase_open?: number | null;
  declare is_phase_talon_show?: number | null;
  declare turns: ArraySchema<number>;
  declare trade: MapSchema<string>;
  declare trade_highest: MapSchema<string>;
  declare trade_reply: MapSchema<string>;
  declare first_round?: number | null;
  declare current_bid?: string | null;
  declare start_bid?: string | null;
  /** Who plays the contract; -1 for nobody. */
  declare player?: number | null;
  declare offers: ArraySchema<OfferSchema>;
  declare is_offer_confirmed?: boolean | null;
  declare round_num?: number | null;
  declare isBotInControl?: boolean | null;
  /** What the scores of an all-pass deal are multiplied by, and the how many-th in a row it is. */
  declare passMultiplier?: number | null;
  declare passRound?: number | null;
  declare isCompleteConfirmed?: boolean | null;
  /** Who sits at which side. */
  declare players: MapSchema<number>;
  /** No client reads it. */
  declare playerPrivacy: MapSchema<number>;
  /** The talon of an all-pass deal; any other is in `talon`. */
  declare talon_all_pass?: string | null;
  declare is_talon_open?: boolean | null;
  declare player0?: string | null;
  declare player1?: string | null;
  declare player2?: string | null;
  declare talon?: string | null;
  /** It says something only once `is_drop_set` does. */
  declare drop?: string | null;
  declare is_drop_set?: boolean | null;

  constructor() {
    super();
    this.turns = new ArraySchema();
    this.trade = new MapSchema();
    this.trade_highest = new MapSchema();
    this.trade_reply = new MapSchema();
    this.offers = new ArraySchema();
    this.players = new MapSchema();
    this.playerPrivacy = new MapSchema();
  }
}
defineTypes(RoundSchema, {
  is_phase_open: 'number',
  is_phase_talon_show: 'number',
  turns: ['number'],
  trade: { map: 'string' },
  trade_highest: { map: 'string' },
  trade_reply: { map: 'string' },
  first_round: 'number',
  current_bid: 'string',
  start_bid: 'string',
  player: 'number',
  offers: [OfferSchema],
  is_offer_confirmed: 'boolean',
  round_num: 'number',
  isBotInControl: 'boolean',
  passMultiplier: 'number',
  passRound: 'number',
  isCompleteConfirmed: 'boolean',
  players: { map: 'number' },
  playerPrivacy: { map: 'number' },
  talon_all_pass: 'string',
  is_talon_open: 'boolean',
  player0: 'string',
  player1: 'string',
  player2: 'string',
  talon: 'string',
  drop: 'string',
  is_drop_set: 'boolean',
});
