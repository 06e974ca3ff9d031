import { Bid } from '../model/Bid';
import { BidReply } from '../model/BidReply';
import type { Card } from '../model/Card';
import { Convention } from '../model/Convention';
import { Drop } from '../model/Drop';
import { Offer } from '../model/Offer';
import type { Player } from '../model/Player';
import type { Round } from '../model/Round';
import { type RecordedFields, RoundFields, type RoundInit } from '../model/RoundFields';
import { RoundSnapshot } from '../model/RoundSnapshot';
import { RoundState } from '../model/RoundState';
import type { RoundStateSerialized } from '../object/RoundStateSerialized';
import { checkRecord } from './roundRecord';

export { serialize } from './roundRecord';

/** Creates a deal from its record. Throws if that is malformed; `validateCreated` checks the rules. */
export function deserialize(record: RoundStateSerialized, convention: Convention): RoundState {
  return new RoundState(read(record, convention));
}

/** Like `deserialize`, but for a deal that is only looked at and not played on. */
export const deserializeSnapshot = (record: RoundStateSerialized, convention: Convention): RoundSnapshot =>
  new RoundSnapshot(RoundFields.create(read(record, convention)));

function read(record: RoundStateSerialized, convention: Convention): RoundInit {
  checkRecord(record);
  const [player0, player1, player2, talon] = record.deal;
  const { trade, trade_highest, trade_reply } = record;
  return {
    convention,
    roundNum: record.round_num ?? undefined,
    player0,
    player1,
    player2,
    talon,
    first_round: record.first_round,
    start_bid: Bid.create(record.start_bid),
    turns: record.turns,
    is_phase_open: record.is_phase_open ?? undefined,
    is_phase_talon_show: record.is_phase_talon_show ?? undefined,
    drop: Drop.create(record.drop),
    trade: [Bid.create(trade[0], 0), Bid.create(trade[1], 1), Bid.create(trade[2], 2)],
    trade_highest: [
      Bid.create(trade_highest[0], 0),
      Bid.create(trade_highest[1], 1),
      Bid.create(trade_highest[2], 2),
    ],
    trade_reply: [
      BidReply.create(trade_reply[0], 0),
      BidReply.create(trade_reply[1], 1),
      BidReply.create(trade_reply[2], 2),
    ],
    current_bid: Bid.create(record.current_bid, record.player ?? undefined),
    offers: record.offers?.map(Offer.deserialize),
    hints: record.hints ?? undefined,
    skipRoundTricks: record.skip_round_tricks ?? undefined,
    isCompleteConfirmed: record.is_complete_confirmed ?? undefined,
    is_offer_confirmed: record.is_offer_confirmed ?? undefined,
  } satisfies { [Name in keyof RecordedFields]: RecordedFields[Name] | undefined };
}

/** Cards and bids to replace in a copy of a deal. `trade0` is the latest bid of seat 0, and so on. */
interface RoundChanges {
  readonly player0?: readonly Card[];
  readonly player1?: readonly Card[];
  readonly player2?: readonly Card[];
  readonly talon?: readonly Card[];
  readonly drop?: Drop;
  readonly current_bid?: Bid;
  readonly trade0?: Bid;
  readonly trade1?: Bid;
  readonly trade2?: Bid;
}

/** Returns the change that replaces the cards dealt to a seat, for use with `evaluate`. */
export const changeDeal = (player: Player, cards: readonly Card[]): RoundChanges => ({
  [`player${player}`]: cards,
});

/** Returns a copy with some cards or bids replaced. It only keeps the fields that would be stored. */
export function evaluate(round: Round, changes: RoundChanges): RoundSnapshot {
  const [bid0, bid1, bid2] = round.trade;
  return new RoundSnapshot({
    ...RoundFields.withoutTransient(round.fields),
    player0: changes.player0 ?? round.player0,
    player1: changes.player1 ?? round.player1,
    player2: changes.player2 ?? round.player2,
    talon: changes.talon ?? round.talon,
    drop: changes.drop ?? round.drop,
    current_bid: changes.current_bid ?? round.current_bid,
    trade: [changes.trade0 ?? bid0, changes.trade1 ?? bid1, changes.trade2 ?? bid2],
  });
}

/** Returns a copy that only keeps the stored fields. A snapshot without other data is returned as it is. */
export function copy(round: Round): RoundSnapshot {
  const isPlain =
    round.isValidMove &&
    !round.isDummy &&
    !round.isLastTurnRequiresConfirm &&
    round.deal_cards_out.every((cards) => cards.length === 0);
  return isPlain && round instanceof RoundSnapshot ? round : evaluate(round, {});
}

/** Tries a card on a copy of the deal, whose `isValidMove` tells whether the card was legal. */
export function evaluateMove(round: Round, card: Card): RoundSnapshot {
  return copy(round).appendCard(card);
}

/**
 * Returns the deal as it was before the first bid. If the convention of `round` changes, so does that of the
 * new deal.
 */
export function initial(round: Round): RoundState {
  return new RoundState({
    ...RoundFields.initial(round.fields),
    get convention() {
      return round.convention;
    },
  });
}

/** A placeholder where there is no deal. */
export const dummyState = new RoundState({
  convention: Convention.createDefault('Sochi'),
  first_round: 0,
  isDummy: true,
});
