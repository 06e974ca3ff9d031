import { ArraySchema, defineTypes, MapSchema, Schema } from '@colyseus/schema';

/** A player's offer to end the deal early. It has the fields of `OfferSerialized`. */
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
// Never reorder fields, here or below: on the wire, a field is only its position in this list.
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
 * The deal that is being played at a table. `RoundFields` explains most fields without a comment, but here
 * they are stored differently: the keys of maps are the seats "0", "1" and "2", bids and replies are texts,
 * and a hand is a JSON list of cards. Cards that the user may not see are left out.
 */
export class RoundSchema extends Schema {
  /** Whether the whist is open, as an `OptionalBool`. */
  declare is_phase_open?: number | null;
  /** Whether the talon has been shown and the declarer has taken it, as an `OptionalBool`. */
  declare is_phase_talon_show?: number | null;
  declare turns: ArraySchema<number>;
  declare trade: MapSchema<string>;
  declare trade_highest: MapSchema<string>;
  declare trade_reply: MapSchema<string>;
  declare first_round?: number | null;
  declare current_bid?: string | null;
  declare start_bid?: string | null;
  /** The seat of the declarer; -1 while there is none. */
  declare player?: number | null;
  declare offers: ArraySchema<OfferSchema>;
  declare is_offer_confirmed?: boolean | null;
  declare round_num?: number | null;
  /** Whether somebody other than this user has to act next, a person or a bot. */
  declare isBotInControl?: boolean | null;
  /** The factor for the scores if this is an all-pass deal. */
  declare passMultiplier?: number | null;
  /** If this is an all-pass deal: its position in the current series of all-pass deals, starting at 1. */
  declare passRound?: number | null;
  declare isCompleteConfirmed?: boolean | null;
  /** For each side ("South" and so on), its seat in this deal. */
  declare players: MapSchema<number>;
  /** An unused field. It stays because the fields after it would change their position. */
  declare playerPrivacy: MapSchema<number>;
  /** The talon of an all-pass deal. In other deals it is in `talon`. */
  declare talon_all_pass?: string | null;
  declare is_talon_open?: boolean | null;
  declare player0?: string | null;
  declare player1?: string | null;
  declare player2?: string | null;
  declare talon?: string | null;
  /**
   * The dropped cards, or an empty list if the user may not see them. Only meaningful if `is_drop_set` is
   * true.
   */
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
