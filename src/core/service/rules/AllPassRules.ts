import { computed } from 'mobx';
import type { Convention } from '../../model/Convention';
import type { Round } from '../../model/Round';
import type { RoundStateSerialized } from '../../object/RoundStateSerialized';
import * as StateTradeUtils from '../../utils/StateTradeUtils';
import * as StateUtils from '../../utils/StateUtils';

interface AllPassRulesInput {
  readonly convention: Convention;
  /** The finished deals of the game, oldest first. */
  readonly roundHistory: readonly RoundStateSerialized[];
}

/** Whether a finished deal makes the series of all-pass deals longer, ends it, or doesn't affect it. */
type Effect = 'longer' | 'over' | 'none';

/** Caches the effects of finished deals, because each new deal looks back at earlier ones. */
const effects = new WeakMap<
  RoundStateSerialized,
  { readonly convention: Convention; readonly effect: Effect }
>();

/**
 * The rules for all-pass deals in a row: their scores may be multiplied, and the next bidding may have to
 * open with a higher bid. A contract that is played and made ends the series. Whether other deals end it
 * depends on the convention.
 */
export class AllPassRules {
  constructor(private readonly game: AllPassRulesInput) {}

  /**
   * If everybody passes in the next deal, this is its place in the series of all-pass deals. The first one is
   * 1.
   */
  @computed get passRound(): number {
    let count = 1;
    for (const record of this.game.roundHistory.toReversed()) {
      const effect = this.#effectOf(record);
      if (effect === 'longer') count++;
      else if (effect === 'over') break;
    }
    return count;
  }

  #effectOf(record: RoundStateSerialized): Effect {
    const { convention } = this.game;
    const known = effects.get(record);
    if (known?.convention === convention) return known.effect;
    const effect = this.#findEffect(StateUtils.deserializeSnapshot(record, convention));
    effects.set(record, { convention, effect });
    return effect;
  }

  /** Judges the deal by the current convention, even if it was played under another one. */
  #findEffect(round: Round): Effect {
    // A deal with missing bids replaces one whose record was broken. It doesn't affect the series.
    if (round.trade.some((bid) => !bid.is_active)) return 'none';
    if (round.trade.every((bid) => bid.is_pass)) return 'longer';
    return this.#endsSeries(round) ? 'over' : 'none';
  }

  /** The factor for the scores of the next deal if everybody passes. */
  get multiplier(): number {
    const { passRound } = this;
    switch (this.game.convention.pass_progression) {
      case 'PASS_PROGRESSION_1222':
        return Math.min(2, passRound);
      case 'PASS_PROGRESSION_1233':
        return Math.min(3, passRound);
      case 'PASS_PROGRESSION_1234':
        return passRound;
      case 'PASS_PROGRESSION_1244':
        return Math.min(4, 2 ** (passRound - 1));
      case 'PASS_PROGRESSION_1248':
        return 2 ** (passRound - 1);
      case 'PASS_PROGRESSION_123123':
        return ((passRound - 1) % 3) + 1;
      default:
        return 1;
    }
  }

  /** The lowest number of tricks that may be bid in the next deal. */
  get startContract(): number {
    const { pass_exit, pass_soft_exit, numPlayers } = this.game.convention;
    /**
     * The position in the series of all-pass deals, starting at 0. With `pass_soft_exit`, it returns to 0
     * after `cycle` deals.
     */
    const place = (cycle: number) => (pass_soft_exit ? (this.passRound - 1) % cycle : this.passRound - 1);
    switch (pass_exit) {
      case 'PASS_EXIT_6777':
        return 6 + Math.min(1, place(numPlayers + 1));
      case 'PASS_EXIT_6788':
        return 6 + Math.min(2, place(numPlayers + 2));
      case 'PASS_EXIT_678678':
        return 6 + ((this.passRound - 1) % 3);
      default:
        return 6;
    }
  }

  /**
   * Whether the deal counts as a played contract. It doesn't if the declarer gave up, if nobody whisted, in a
   * misère, or in a contract of ten with the option `check_10`. Such deals can only end a series of all-pass
   * deals with the option `pass_exit_on_nonwhist`.
   */
  isRoundPlayed(round: Round): boolean {
    const isTenChecked = round.current_bid.bc === 10 && this.game.convention.check_10;
    const isWhisted = round.trade_reply.some((reply) => reply.is_whist);
    return isWhisted && !round.isGiveUp && !round.is_misere && !isTenChecked;
  }

  #endsSeries(round: Round): boolean {
    const { pass_exit_on_nonwhist, pass_exit_on_lost } = this.game.convention;
    if (!this.isRoundPlayed(round) && !pass_exit_on_nonwhist) return false;

    const declarer = round.player ?? 0;
    const taken = round.tricks[declarer];
    const isMade = round.is_misere ? taken === 0 : taken >= round.current_bid.bc;
    const isWhisted = StateTradeUtils.defenders(round).some((player) => round.trade_reply[player].is_whist);
    return isMade || !isWhisted || pass_exit_on_lost;
  }
}
