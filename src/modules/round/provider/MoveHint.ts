import type { Move } from '../../../core/model/Move';
import type { Offer } from '../../../core/model/Offer';
import type { RoundResult } from '../../../core/model/RoundResult';

/** The card that a bot would play, and how it was found. */
export interface MoveHint {
  readonly suggested: Move;
  /** Only set if there is just one legal card. It is then the same card as `suggested`. */
  readonly forced?: Move;
  /** The cards that rules of thumb propose, best first. Illegal proposals are `undefined`. */
  readonly probe?: readonly (RoundResult | undefined)[];
  /** The best card in each solved layout of the hidden cards. */
  readonly eval?: readonly RoundResult[];
  /**
   * The cards of `probe` and `eval` with the refiner's verdict on each. The best card is the first one that
   * wasn't rejected.
   */
  readonly refine?: readonly RoundResult[];
  /** An offer that the bot would rather make than play the card. */
  readonly offer?: Offer;
  readonly comment?: string;
}
