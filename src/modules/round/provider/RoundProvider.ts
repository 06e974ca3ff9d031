import type { Card } from '../../../core/model/Card';
import type { Round } from '../../../core/model/Round';

interface RoundProviderInput {
  readonly round: Pick<Round, 'talon' | 'turn'>;
  /** Asks the user, where he has no part in the play, whether to watch it; the end of the deal may come of it. */
  readonly resolveRoundSkip?: () => Promise<void>;
}

/** What the deal itself answers. */
export class RoundProvider {
  readonly #input: RoundProviderInput;

  constructor(input: RoundProviderInput) {
    this.#input = input;
  }

  /** The whole talon, or the card of it that rules the trick. */
  readonly provideTalon = (all: boolean): readonly Card[] => {
    const { talon, turn } = this.#input.round;
    return all ? talon : [talon[turn]];
  };

  readonly resolveRoundSkip = async (): Promise<void> => this.#input.resolveRoundSkip?.();
}
