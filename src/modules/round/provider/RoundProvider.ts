import type { Card } from '../../../core/model/Card';
import type { Round } from '../../../core/model/Round';

interface RoundProviderInput {
  readonly round: Pick<Round, 'talon' | 'turn'>;
  /**
   * Asks a user who has nothing left to play whether to watch the rest of the deal or skip it. Resolves when
   * the deal can go on or has been ended.
   */
  readonly resolveRoundSkip?: () => Promise<void>;
}

/** Provides the talon cards to turn up, and lets the user skip the rest of the deal. */
export class RoundProvider {
  readonly #input: RoundProviderInput;

  constructor(input: RoundProviderInput) {
    this.#input = input;
  }

  /** Returns the whole talon or, for all-pass play, only the card whose suit the current trick follows. */
  readonly provideTalon = (all: boolean): readonly Card[] => {
    const { talon, turn } = this.#input.round;
    return all ? talon : [talon[turn]];
  };

  readonly resolveRoundSkip = async (): Promise<void> => this.#input.resolveRoundSkip?.();
}
