import { ConventionData } from '../../src/common/data/ConventionData';
import type { MatchSchema } from '../../src/common/schema/MatchSchema';
import { OptionalBool } from '../../src/common/types/OptionalBool';
import { Bid } from '../../src/core/model/Bid';
import { BidReply } from '../../src/core/model/BidReply';
import type { Card } from '../../src/core/model/Card';
import { Convention } from '../../src/core/model/Convention';
import { Drop } from '../../src/core/model/Drop';
import { Offer } from '../../src/core/model/Offer';
import type { Seats } from '../../src/core/model/Player';
import { RoundState } from '../../src/core/model/RoundState';

/**
 * Builds a deal from the state that the server has sent to one app, so it contains only what this app knows.
 */
export function readRound({ convention, round }: MatchSchema): RoundState {
  const cards = (text: string | null | undefined): readonly Card[] => JSON.parse(text || '[]');
  const drop = cards(round.drop);
  const bidOf = (bids: typeof round.trade, player: number) => Bid.create(bids.get(String(player)), player);
  const replyOf = (player: number) => BidReply.create(round.trade_reply.get(String(player)), player);
  const bySeat = <T>(read: (player: number) => T): Seats<T> => [read(0), read(1), read(2)];
  const rules = ConventionData.parse(convention!);
  return new RoundState({
    convention: new Convention({ ...Convention.createDefault(rules.name!), ...rules }),
    roundNum: round.round_num!,
    first_round: round.first_round!,
    start_bid: Bid.create(round.start_bid),
    player0: cards(round.player0),
    player1: cards(round.player1),
    player2: cards(round.player2),
    talon: [...cards(round.talon_all_pass), ...cards(round.talon)],
    drop: round.is_drop_set ? (drop.length > 0 ? Drop.create(drop) : Drop.createDummy()) : undefined,
    turns: [...round.turns],
    trade: bySeat((player) => bidOf(round.trade, player)),
    trade_highest: bySeat((player) => bidOf(round.trade_highest, player)),
    trade_reply: bySeat(replyOf),
    current_bid: Bid.create(round.current_bid, round.player === -1 ? undefined : round.player!),
    is_phase_open: OptionalBool.toOpt(round.is_phase_open),
    is_phase_talon_show: OptionalBool.toOpt(round.is_phase_talon_show),
    offers: round.offers.map((offer) => Offer.deserialize(offer.toJSON() as Offer)),
    is_offer_confirmed: round.is_offer_confirmed!,
    isCompleteConfirmed: round.isCompleteConfirmed!,
  });
}
