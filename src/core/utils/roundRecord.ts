import { Card } from '../model/Card';
import { Player } from '../model/Player';
import type { Round } from '../model/Round';
import type { RoundStateSerialized } from '../object/RoundStateSerialized';
import { AppError } from './AppError';

type Test = (value: unknown) => boolean;

const isCount: Test = (value) => Number.isInteger(value) && (value as number) >= 0;
const isSeat: Test = (value) => Player.ALL.includes(value as Player);
const isCard: Test = (value) => Card.CARDS.includes(value as Card);
const isText: Test = (value) => typeof value === 'string';
const isChoice: Test = (value) => typeof value === 'boolean';
const isObject: Test = (value) => typeof value === 'object' && value !== null;

const optional =
  (test: Test): Test =>
  (value) =>
    value == null || test(value);

const list =
  (test: Test, length?: number): Test =>
  (value) =>
    Array.isArray(value) && value.every(test) && value.length === (length ?? value.length);

interface RecordField<T> {
  /** Returns the field's value for the record of a deal. */
  readonly write: (round: Round) => T;
  /** Checks the field's value in a record that comes from a file or a message. */
  readonly test: Test;
}

/** All fields of a deal's record, in the order in which they are written. */
const FIELDS: {
  readonly [Name in keyof Required<RoundStateSerialized>]: RecordField<RoundStateSerialized[Name]>;
} = {
  current_bid: { write: (round) => round.current_bid.serialize(), test: optional(isText) },
  deal: {
    write: (round) => [round.player0, round.player1, round.player2, round.talon],
    test: list(list(isCard), 4),
  },
  drop: {
    write: (round) => round.drop?.serialize() ?? null,
    test: optional(list((card) => isCard(card) || card === Card.HIDDEN)),
  },
  // `validateCreated` checks whether this number is a seat.
  first_round: { write: (round) => round.first_round, test: isCount },
  is_phase_open: { write: (round) => round.is_phase_open ?? null, test: optional(isChoice) },
  is_phase_talon_show: { write: (round) => round.is_phase_talon_show ?? null, test: optional(isChoice) },
  player: { write: (round) => round.current_bid.owner ?? null, test: optional(isSeat) },
  start_bid: { write: (round) => round.start_bid.serialize(), test: isText },
  trade: { write: (round) => round.trade.map((bid) => bid.serialize()), test: list(optional(isText)) },
  trade_highest: {
    write: (round) => round.trade_highest.map((bid) => bid.serialize()),
    test: list(optional(isText)),
  },
  trade_reply: {
    write: (round) => round.trade_reply.map((reply) => reply.serialize()),
    test: list(optional(isText)),
  },
  turns: { write: (round) => round.turns, test: list(isCard) },
  hints: { write: (round) => round.hints, test: optional(list(isCount)) },
  is_complete_confirmed: { write: (round) => round.isCompleteConfirmed, test: optional(isChoice) },
  is_offer_confirmed: { write: (round) => round.is_offer_confirmed, test: optional(isChoice) },
  offers: {
    write: (round) => round.offers.map((offer) => offer.serialize()),
    test: optional(list(isObject)),
  },
  round_num: { write: (round) => round.roundNum, test: optional(isCount) },
  skip_round_tricks: { write: (round) => round.skipRoundTricks, test: optional(list(isCount)) },
};

const NAMES = Object.keys(FIELDS) as (keyof RoundStateSerialized)[];

/** Creates the record of a deal, which is stored and sent as JSON. */
export function serialize(round: Round): RoundStateSerialized {
  const record = NAMES.map((name) => [name, FIELDS[name].write(round)]);
  return Object.fromEntries(record) as unknown as RoundStateSerialized;
}

/** Throws unless the value really is the record of a deal: it may come from a file or a server. */
export function checkRecord(record: RoundStateSerialized): void {
  if (!isObject(record)) throw new AppError(422, 'this is not the record of a deal');
  const invalid = NAMES.find((name) => !FIELDS[name].test(record[name]));
  if (invalid) throw new AppError(422, `the record of a deal has an invalid "${invalid}"`);
}
