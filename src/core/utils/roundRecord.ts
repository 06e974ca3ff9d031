import { Card } from '../model/Card';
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

const isCount = (value: unknown): value is number => Number.isInteger(value) && (value as number) >= 0;
const isSeat = (value: unknown): boolean => isCount(value) && value < 3;
const isCard = (value: unknown): boolean => Card.CARDS.includes(value as Card);

const isListOf = (value: unknown, isItem: (item: unknown) => boolean): boolean =>
  Array.isArray(value) && value.every(isItem);

/** Refuses what is no record of a deal, whatever its type says: it may come from a file or a server. */
export function checkRecord(record: RoundStateSerialized): void {
  const isHand = (value: unknown) => isListOf(value, isCard);
  const isDropped = (value: unknown) => isCard(value) || value === Card.HIDDEN;
  const checks: Partial<Record<keyof RoundStateSerialized, boolean>> = {
    deal: isListOf(record.deal, isHand) && record.deal.length === 4,
    drop: record.drop == null || isListOf(record.drop, isDropped),
    first_round: isCount(record.first_round),
    player: record.player == null || isSeat(record.player),
    trade: Array.isArray(record.trade),
    trade_highest: Array.isArray(record.trade_highest),
    trade_reply: Array.isArray(record.trade_reply),
    turns: isHand(record.turns),
    hints: record.hints == null || isListOf(record.hints, isCount),
    offers: record.offers == null || Array.isArray(record.offers),
    round_num: record.round_num == null || isCount(record.round_num),
    skip_round_tricks: record.skip_round_tricks == null || isListOf(record.skip_round_tricks, isCount),
  };
  const broken = Object.entries(checks).find(([, isGood]) => !isGood);
  if (broken) throw new AppError(422, `the record of a deal has a broken "${broken[0]}"`);
}
