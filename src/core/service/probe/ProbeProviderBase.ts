import { Card } from '../../model/Card';
import type { Player } from '../../model/Player';
import type { ProbeRule } from '../../model/ProbeRule';
import { RoundResult } from '../../model/RoundResult';
import type { RoundSnapshot } from '../../model/RoundSnapshot';
import type { Suit } from '../../model/Suit';
import * as StatePlayerUtils from '../../utils/StatePlayerUtils';
import * as StateTurnUtils from '../../utils/StateTurnUtils';
import { ProbeTools } from './ProbeTools';

/** A card that a rule of thumb proposes, or `undefined` if there is none or it would be illegal. */
export type Candidate = RoundResult | undefined;

/** Proposes cards for the current player of one position by rules of thumb, without the solver. */
export abstract class ProbeProviderBase {
  readonly state: RoundSnapshot;
  readonly current: Player;
  /** The current player's hand, from low to high. */
  readonly cards_player: readonly Card[];
  /** The suit to follow, or `undefined` if the player may lead any suit. */
  readonly moveSuit: Suit | undefined;
  readonly tools: ProbeTools;

  constructor(state: RoundSnapshot) {
    this.state = state;
    this.current = state.current;
    this.cards_player = StatePlayerUtils.getHand(state, this.current).hand;
    this.moveSuit = StateTurnUtils.getMoveSuit(state);
    this.tools = new ProbeTools(state, this.cards_player, this.moveSuit);
  }

  /** Returns the proposed cards, best first. */
  abstract calc(): Candidate[];

  /** The current player's cards of a suit, from low to high. */
  protected ofSuit(suit: Suit): Card[] {
    return Card.ofSuit(this.cards_player, suit);
  }

  /**
   * Proposes a card. `reason` is the number of the rule of thumb that found it or, for `FORECAST`, its rating
   * by `AllPassSolver`. If `isExplicit` is set for any proposed card, the solver isn't asked, and the first
   * proposed card is played.
   */
  protected cardToMove(
    card: Card | undefined,
    reason: number,
    comment: ProbeRule,
    isExplicit = false,
    contract = 0,
  ): Candidate {
    if (card === undefined || !this.state.appendCard(card).isValidEvaluated) return undefined;
    return new RoundResult({
      state: this.state,
      card,
      contract,
      origin: { type: 'PROBE', reason, comment, isExplicit },
    });
  }
}
