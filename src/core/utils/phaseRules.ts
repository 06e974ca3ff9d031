import { Player } from '../model/Player';
import type { Round } from '../model/Round';
import { RoundPhase } from '../model/RoundPhase';
import { otherLiveSeat } from './PlayerUtils';
import * as StateTradeUtils from './StateTradeUtils';
import { isPairPlay, trickSize } from './trickRules';

export function calcRoundPhase(round: Round): RoundPhase {
  if (round.remainTricks === 0 && !round.isLastTurnRequiresConfirm) return RoundPhase.COMPLETE;
  if (round.isGiveUp) return RoundPhase.COMPLETE;
  if (!StateTradeUtils.isTradeComplete(round)) return RoundPhase.TRADE_START;
  if (round.is_allpass) return round.isCompleteByOffer ? RoundPhase.COMPLETE : RoundPhase.PASSOUT;
  if (!round.is_talon_open) return RoundPhase.TRADE_CYCLE_COMPLETE;
  if (!round.is_drop_set) return RoundPhase.TRADE_CYCLE_COMPLETE_TALON_VERIFIED;
  if (!round.current_bid.is_active) return RoundPhase.TRADE_CYCLE_COMPLETE_DROP_COMMITED;
  if (!StateTradeUtils.isTradeReplyComplete(round)) return RoundPhase.TRADE_REPLY_CYCLE_START;
  if (StateTradeUtils.isBothPass(round)) return RoundPhase.COMPLETE;
  if (!round.is_whist_kind_set) return RoundPhase.TRADE_REPLY_PHASE_SELECT;
  if (round.isCompleteByOffer) return RoundPhase.COMPLETE;
  if (round.is_misere) return RoundPhase.MISERE;
  return round.is_phase_open ? RoundPhase.WHIST_OPEN : RoundPhase.WHIST_CLOSED;
}

/** The seat that has to act now. */
export function calcCurrent(round: Round): Player {
  switch (round.phase) {
    case RoundPhase.TRADE_START:
      return nextBidder(round);
    case RoundPhase.TRADE_CYCLE_COMPLETE:
    case RoundPhase.TRADE_CYCLE_COMPLETE_TALON_VERIFIED:
    case RoundPhase.TRADE_CYCLE_COMPLETE_DROP_COMMITED:
      return StateTradeUtils.getHighestBid(round).owner ?? round.first_round;
    case RoundPhase.TRADE_REPLY_CYCLE_START:
    case RoundPhase.TRADE_REPLY_PHASE_SELECT:
      return nextReplier(round);
    default:
      return nextMover(round);
  }
}

function nextBidder(round: Round): Player {
  if (!round.trade[round.first_round].is_active) return round.first_round;
  const highest = StateTradeUtils.getHighestBid(round).owner ?? round.first_round;
  const next = Player.after(highest);
  return round.trade[next].is_pass ? Player.after(next) : next;
}

/**
 * Returns the seat that has to answer the contract. The first defender begins. If the second one half-whists,
 * the first is asked again and may now whist. In that case the second answers again, too. If only one of them
 * whists in the end, that defender chooses between open and closed whist.
 */
function nextReplier(round: Round): Player {
  const declarer = round.player ?? 0;
  const [first, second] = StateTradeUtils.defenders(round);
  const reply = round.trade_reply[second].value();
  switch (round.trade_reply[first].value()) {
    case 'not_set':
      return first;
    case 'pass':
      if (reply === 'halfwhist') return first;
      return reply === 'not_set' || reply === 'whist' ? second : declarer;
    case 'whist':
      if (reply === 'pass') return first;
      return reply === 'not_set' || reply === 'halfwhist' ? second : declarer;
    default:
      return reply === 'not_set' ? second : declarer;
  }
}

function nextMover(round: Round): Player {
  const trick = round.turn_history.at(-1);
  if (!trick) return round.first_round;
  if (trick.moves.length === trickSize(round)) {
    // If the talon is turned up in all-pass play, the first hand leads to the first three tricks.
    const leadsAgain = round.is_allpass && round.convention.pass_show_talon && round.turn < 3;
    return leadsAgain ? round.first_round : trick.take!;
  }
  if (isPairPlay(round)) return trick.first === 0 ? otherLiveSeat(round) : 0;
  return Player.after(trick.first, trick.moves.length);
}

/** Whether the defenders' cards lie face up. */
export function calcIsCardsOpen(round: Round): boolean {
  if (round.is_phase_open === undefined) return false;
  const isBeforeOwnLead = round.turns.length === 0 && round.current === round.player;
  const hasDeclarerOffer = round.hasActiveOffer && round.activeOffer?.owner === round.player;
  if (isBeforeOwnLead && !round.convention.first_move_open && !hasDeclarerOffer) return false;
  return round.is_phase_open;
}

/**
 * Whether the talon has been shown. In all-pass play, this is only true after the first two tricks, if at
 * all.
 */
export function calcIsTalonOpened(round: Round): boolean {
  if (round.is_allpass) return round.convention.pass_show_talon && round.turn > 1;
  return round.is_phase_talon_show ?? false;
}
