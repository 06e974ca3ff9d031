import { Bid } from '../../../core/model/Bid';
import { BidReply } from '../../../core/model/BidReply';
import type { Move } from '../../../core/model/Move';
import type { Round } from '../../../core/model/Round';
import { RoundPhase } from '../../../core/model/RoundPhase';
import * as StatePlayerUtils from '../../../core/utils/StatePlayerUtils';
import * as StateTradeUtils from '../../../core/utils/StateTradeUtils';

interface RulesGuardInput {
  readonly state: Round;
}

/** Finds answers that the rules force on the seat to act. Each value is `undefined` if there is a choice. */
export class RulesGuard {
  readonly #input: RulesGuardInput;

  constructor(input: RulesGuardInput) {
    this.#input = input;
  }

  get state(): Round {
    return this.#input.state;
  }

  /** A player whose misère was outbid has to pass. */
  get forceBid(): Bid | undefined {
    const { state } = this;
    if (state.phase !== RoundPhase.TRADE_START) return undefined;
    const own = StatePlayerUtils.getBid(state, state.current);
    const isOutbid = own.is_misere && StateTradeUtils.isGreater(StateTradeUtils.getHighestBid(state), own);
    return isOutbid ? Bid.createPass(state.current) : undefined;
  }

  /** A declarer who bid a misère has to play it. */
  get forceBidFinal(): Bid | undefined {
    const { state } = this;
    const isMisere = StatePlayerUtils.getBid(state, state.current).is_misere;
    return state.phase > RoundPhase.TRADE_CYCLE_COMPLETE && isMisere
      ? Bid.createMisere(state.current)
      : undefined;
  }

  get forceBidReply(): BidReply | undefined {
    const { state } = this;
    const { current: owner, current_bid, convention, trade_reply } = state;
    if (state.phase !== RoundPhase.TRADE_REPLY_CYCLE_START) return undefined;

    const whist = new BidReply({ is_whist: true, owner });
    if (current_bid.is_misere || (current_bid.bc === 10 && convention.check_10)) return whist;
    const other = StateTradeUtils.defenders(state).find((player) => player !== owner)!;
    if (trade_reply[owner].is_halfwhist && trade_reply[other].is_whist) {
      return new BidReply({ is_pass: true, owner });
    }
    return state.is_stalingrad && convention.numPlayers !== 2 ? whist : undefined;
  }

  /** The kind of whist that the rules force: true for open, false for closed. */
  get forcePhaseOpen(): boolean | undefined {
    if (StateTradeUtils.isWhistOpenForced(this.state)) return true;
    return StateTradeUtils.isWhistClosedForced(this.state) ? false : undefined;
  }

  get forceMove(): Move | undefined {
    const { availableMoves, current } = this.state;
    return availableMoves.length === 1 ? { card: availableMoves[0], owner: current } : undefined;
  }
}
