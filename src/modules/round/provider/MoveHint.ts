import type { Move } from '../../../core/model/Move';
import type { Offer } from '../../../core/model/Offer';
import type { RoundResult } from '../../../core/model/RoundResult';

/** A card to play, and how it was found. */
export interface MoveHint {
  readonly suggested: Move;
  /** The only legal card. */
  readonly forced?: Move;
  /** Candidates by rules of thumb, best first; an empty place stands for a card that is not legal. */
  readonly probe?: readonly (RoundResult | undefined)[];
  /** Cards of solved layouts. */
  readonly eval?: readonly RoundResult[];
  /** The same, weighed against each other. */
  readonly refine?: readonly RoundResult[];
  /** A settlement that the player would propose. */
  readonly offer?: Offer;
  readonly comment?: string;
}
