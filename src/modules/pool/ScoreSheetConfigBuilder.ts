import type { Bid } from '../../core/model/Bid';
import type { BidReply } from '../../core/model/BidReply';
import { Player } from '../../core/model/Player';
import type { Round } from '../../core/model/Round';
import { RoundPhase } from '../../core/model/RoundPhase';
import * as StatePlayerUtils from '../../core/utils/StatePlayerUtils';
import * as StateTradeUtils from '../../core/utils/StateTradeUtils';

/** The facts about a finished deal that its scores depend on. */
export interface ScoreSheetConfig {
  /** The contract or, if the declarer gave up, the highest bid. */
  readonly current_bid: Bid;
  /** The number of tricks of each seat. Index 3 has the tricks that were taken by a card from the talon. */
  readonly tricks: readonly number[];
  readonly is_giveup: boolean;
  readonly is_both_pass: boolean;
  readonly is_both_whist: boolean;
  readonly bidReply: ReadonlyMap<Player, BidReply>;
}

/**
 * Collects the facts about a finished deal. `players` has the seat of each side, or 3 for a side that sat the
 * deal out.
 */
export function build(round: Round, players: readonly Player[]): ScoreSheetConfig {
  if (round.phase !== RoundPhase.COMPLETE) {
    throw new Error(`Round phase should be COMPLETE and it is ${RoundPhase.toString(round.phase)}`);
  }
  const is_giveup = !round.is_allpass && round.isGiveUp;
  const isAnswered = !round.is_allpass && !is_giveup;
  const seated = players.filter((player) => player !== Player.TALON);
  return {
    current_bid: is_giveup ? StateTradeUtils.getHighestBid(round) : round.current_bid,
    tricks: round.tricks,
    is_giveup,
    is_both_pass: isAnswered && StateTradeUtils.isBothPass(round),
    is_both_whist: isAnswered && StateTradeUtils.isBothWhist(round),
    bidReply: new Map(seated.map((player) => [player, StatePlayerUtils.getBidReply(round, player)])),
  };
}
