/*
 * Ties the JSON form of a deal to the serialized types of the core, so that the compiler reports a
 * field whose type differs. The `satisfies` clause also demands an entry for optional members,
 * which the annotation alone would let slip.
 */
import type { OfferSerialized } from '../../core/object/OfferSerialized';
import type { RoundStateSerialized } from '../../core/object/RoundStateSerialized';
import type { JsonType } from '../json/JsonType';
import { bool, int, list, nullable, text } from '../json/kinds';
import { optional, record } from '../json/record';

/**
 * Player lists such as `acceptedBy` must be present, even when empty.
 */
const OfferRecord: JsonType<OfferSerialized> = record({
  acceptedBy: list(int),
  contract: int,
  displayContract: int,
  isGiveUp: bool,
  owner: int,
  rejectedBy: list(int),
  requiredAccept: list(int),
  target: int,
  turn: int,
});

/**
 * The position tells the seat, so null must hold the place of one without a text. The list's
 * length isn't checked here.
 */
const bySeat = list(nullable(text));

/** A deal as JSON. Reading it only checks the types; `StateUtils.deserialize` checks the bids and cards. */
export const RoundRecord: JsonType<RoundStateSerialized> = record({
  current_bid: nullable(text),
  deal: list(list(int)),
  drop: nullable(list(int)),
  first_round: int,
  is_phase_open: nullable(bool),
  is_phase_talon_show: nullable(bool),
  player: nullable(int),
  start_bid: text,
  trade: bySeat,
  trade_highest: bySeat,
  trade_reply: bySeat,
  turns: list(int),
  hints: optional(list(int)),
  is_complete_confirmed: optional(bool),
  is_offer_confirmed: optional(bool),
  offers: optional(list(OfferRecord)),
  round_num: optional(int),
  skip_round_tricks: optional(list(int)),
} satisfies Record<keyof RoundStateSerialized, unknown>);
