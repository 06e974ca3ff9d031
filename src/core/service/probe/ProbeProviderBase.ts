import { Card } from '../../model/Card';
import type { Player } from '../../model/Player';
import type { ProbeRule } from '../../model/ProbeRule';
import { RoundResult } from '../../model/RoundResult';
import type { RoundSnapshot } from '../../model/RoundSnapshot';
import type { Suit } from '../../model/Suit';
import * as StatePlayerUtils from '../../utils/StatePlayerUtils';
import * as StateTurnUtils from '../../utils/StateTurnUtils';
import { ProbeTools } from './ProbeTools';

/** A card that a rule of play proposes; none where the card would not be legal. */
export type Candidate = RoundResult | undefined;

/** Proposes cards for the player to move by rules of play, without solving anything. It serves one decision. */
export abstract class ProbeProviderBase {
  readonly state: RoundSnapshot;
  readonly current: Player;
  /** The hand of the player to move, ascending. */
  readonly cards_player: readonly Card[];
  /** The suit to follow; none for who leads. */
  readonly moveSuit: Suit | undefined;
  readonly tools: ProbeTools;

  constructor(state: RoundSnapshot) {
    this.state = state;
    this.current = state.current;
    this.cards_player = StatePlayerUtils.getHand(state, this.current).hand;
    this.moveSuit = StateTurnUtils.getMoveSuit(state);
    this.tools = new ProbeTools(state, this.cards_player, this.moveSuit);
  }

  /** The candidates, best first. */
  abstract calc(): Candidate[];

  /** The player's cards of a suit, ascending. */
  protected ofSuit(suit: Suit): Card[] {
    return Card.ofSuit(this.cards_player, suit);
  }

  /** `reason` numbers the rule; an explicit one needs no other opinion. */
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
