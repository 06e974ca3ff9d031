import { Card } from '../model/Card';
import { Player } from '../model/Player';
import type { Round } from '../model/Round';
import type { RoundStateSerialized } from '../object/RoundStateSerialized';
import { AppError } from './AppError';

/** The record of a deal. As JSON it is the text that files and messages hold. */
export function serialize(round: Round): RoundStateSerialized {
  return {
    current_bid: round.current_bid.serialize(),
    deal: [round.player0, round.player1, round.player2, round.talon],
    drop: round.drop?.serialize() ?? null,
    first_round: round.first_round,
    is_phase_open: round.is_phase_open ?? null,
    is_phase_talon_show: round.is_phase_talon_show ?? null,
    player: round.current_bid.owner ?? null,
    start_bid: round.start_bid.serialize(),
    trade: round.trade.map((bid) => bid.serialize()),
    trade_highest: round.trade_highest.map((bid) => bid.serialize()),
    trade_reply: round.trade_reply.map((reply) => reply.serialize()),
    turns: round.turns,
    hints: round.hints,
    is_complete_confirmed: round.isCompleteConfirmed,
    is_offer_confirmed: round.is_offer_confirmed,
    offers: round.offers.map((offer) => offer.serialize()),
    round_num: round.roundNum,
    skip_round_tricks: round.skipRoundTricks,
  };
}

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

const FORM: Record<keyof RoundStateSerialized, Test> = {
  current_bid: optional(isText),
  deal: list(list(isCard), 4),
  drop: optional(list((card) => isCard(card) || card === Card.HIDDEN)),
  // Whether it is a seat is for the rules to tell.
  first_round: isCount,
  is_phase_open: optional(isChoice),
  is_phase_talon_show: optional(isChoice),
  player: optional(isSeat),
  start_bid: isText,
  trade: list(optional(isText)),
  trade_highest: list(optional(isText)),
  trade_reply: list(optional(isText)),
  turns: list(isCard),
  hints: optional(list(isCount)),
  is_complete_confirmed: optional(isChoice),
  is_offer_confirmed: optional(isChoice),
  offers: optional(list(isObject)),
  round_num: optional(isCount),
  skip_round_tricks: optional(list(isCount)),
};

/** Refuses what is no record of a deal, whatever its type says: it may come from a file or a server. */
export function checkRecord(record: RoundStateSerialized): void {
  if (!isObject(record)) throw new AppError(422, 'there is no record of a deal');
  const fields = Object.keys(FORM) as (keyof RoundStateSerialized)[];
  const broken = fields.find((field) => !FORM[field](record[field]));
  if (broken) throw new AppError(422, `the record of a deal has a broken "${broken}"`);
}
