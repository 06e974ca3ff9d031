import type { Bid } from '../../core/model/Bid';
import type { BidReply } from '../../core/model/BidReply';
import { Player } from '../../core/model/Player';
import type { Round } from '../../core/model/Round';
import { RoundPhase } from '../../core/model/RoundPhase';
import * as StatePlayerUtils from '../../core/utils/StatePlayerUtils';
import * as StateTradeUtils from '../../core/utils/StateTradeUtils';

/** All that the score sheet wants to know of a finished deal. */
export interface ScoreSheetConfig {
  /** The contract; where the declarer gave up, his bid. */
  readonly current_bid: Bid;
  /** By seat; 3 has those that the talon's cards have taken. */
  readonly tricks: readonly number[];
  readonly is_giveup: boolean;
  readonly is_both_pass: boolean;
  readonly is_both_whist: boolean;
  readonly bidReply: ReadonlyMap<Player, BidReply>;
}

/** `players` are the seats of the game's sides, 3 for the one that sat the deal out. */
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
