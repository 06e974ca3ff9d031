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

/** Throws when the record is broken; whether the deal obeys the rules is for `validateCreated` to tell. */
export function deserialize(record: RoundStateSerialized, convention: Convention): RoundState {
  return new RoundState(read(record, convention));
}

/** The same, for those who only look at it. */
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

/** What a copy may hold in place of the deal's own; each latest bid belongs to its seat. */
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

/** The change that deals a seat other cards. */
export const changeDeal = (player: Player, cards: readonly Card[]): RoundChanges => ({
  [`player${player}`]: cards,
});

/** A copy with some of its cards or bids replaced. It knows what the record of the deal tells, no more. */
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

/** The deal as its record tells it: a position that holds no more is its own copy. */
export function copy(round: Round): RoundSnapshot {
  const isPlain =
    round.isValidMove &&
    !round.isDummy &&
    !round.isLastTurnRequiresConfirm &&
    round.deal_cards_out.every((cards) => cards.length === 0);
  return isPlain && round instanceof RoundSnapshot ? round : evaluate(round, {});
}

/** A copy with one more card tried: its `isValidMove` tells whether the card was legal. */
export function evaluateMove(round: Round, card: Card): RoundSnapshot {
  return copy(round).appendCard(card);
}

/** The same deal before the first bid, under the rules of the given one as they are from now on. */
export function initial(round: Round): RoundState {
  return new RoundState({
    ...RoundFields.initial(round.fields),
    get convention() {
      return round.convention;
    },
  });
}

/** Stands for the absence of a deal. */
export const dummyState = new RoundState({
  convention: Convention.createDefault('Sochi'),
  first_round: 0,
  isDummy: true,
});
