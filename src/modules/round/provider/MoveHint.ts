import type { Move } from '../../../core/model/Move';
import type { Offer } from '../../../core/model/Offer';
import type { RoundResult } from '../../../core/model/RoundResult';

/** The card that a bot would play, and how it was found. */
export interface MoveHint {
  readonly suggested: Move;
  /** The only legal card, if there is just one. `suggested` is then the same card. */
  readonly forced?: Move;
  /** The cards that rules of thumb propose, best first. Illegal proposals are `undefined`. */
  readonly probe?: readonly (RoundResult | undefined)[];
  /** The best card in each solved layout of the hidden cards. */
  readonly eval?: readonly RoundResult[];
  /**
   * The cards of `probe` and `eval` after a comparison in the solved layouts. The first card that wasn't
   * rejected is the best. If there was nothing to compare, the same as `eval`.
   */
  readonly refine?: readonly RoundResult[];
  /** An offer to end the deal. If the bot may make offers, it makes this one instead of playing a card. */
  readonly offer?: Offer;
  readonly comment?: string;
}
