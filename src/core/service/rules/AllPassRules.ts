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

/** What a finished deal does to a series of all-pass deals; `none` leaves it as it is. */
type Effect = 'longer' | 'over' | 'none';

/** Each deal of a long game is asked for with all that came after it: it is read once. */
const effects = new WeakMap<
  RoundStateSerialized,
  { readonly convention: Convention; readonly effect: Effect }
>();

/** What a series of all-pass deals makes of the coming one. */
export class AllPassRules {
  constructor(private readonly game: AllPassRulesInput) {}

  /** The place that the coming deal would take in the series, from 1. */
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

  /** Past deals are judged by the rules of today. */
  #findEffect(round: Round): Effect {
    // One that holds the place of a broken deal counts for nothing.
    if (round.trade.some((bid) => !bid.is_active)) return 'none';
    if (round.trade.every((bid) => bid.is_pass)) return 'longer';
    return this.#endsSeries(round) ? 'over' : 'none';
  }

  /** What the scores of an all-pass deal are multiplied by. */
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

  /** The tricks with which the trade of the coming deal opens. */
  get startContract(): number {
    const { pass_exit, pass_soft_exit, numPlayers } = this.game.convention;
    /** The place in a cycle of so many deals, once the series starts over. */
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

  /** Whether a finished deal counts for the series as one that was played. */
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
