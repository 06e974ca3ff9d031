import { computed } from 'mobx';
import type { Card } from '../../core/model/Card';
import { Player } from '../../core/model/Player';
import type { RoundState } from '../../core/model/RoundState';
import type { UserAction } from '../../core/model/UserAction';
import type { Side } from '../../modules/game/Side';

interface TakeBackInput {
  readonly round: RoundState;
  /** What the deal waits for. */
  readonly userEnabledFor: UserAction;
  /** The setting "show hint". */
  readonly isHintAllowed: boolean;
  readonly sideToPlayer: (side: Side) => Player;
  /** Brings the table in line with the deal. */
  readonly actualizeClient: (isTakenBack: boolean) => Promise<void>;
  readonly animateCardIn: (card: Card, fromPlayer: Player) => Promise<void>;
  /** The deal counts as one with help. */
  readonly markHint: () => void;
}

/** Gives the user the last card of his own hand back, and all cards that were played after it. */
export class TakeBackModel {
  readonly #input: TakeBackInput;

  constructor(input: TakeBackInput) {
    this.#input = input;
  }

  /** How many cards lie on top of the user's last one; -1 where he has played none. */
  @computed get takeBackIndex(): number {
    const { round, sideToPlayer } = this.#input;
    const user = sideToPlayer('South');
    if (user === Player.TALON) return -1;
    const owners = round.turn_history.flatMap(({ moves }) => moves.map(({ owner }) => owner));
    return owners.reverse().indexOf(user);
  }

  @computed get canTakeBack(): boolean {
    const { isHintAllowed, userEnabledFor } = this.#input;
    return isHintAllowed && this.takeBackIndex >= 0 && userEnabledFor.type === 'MOVE';
  }

  readonly takeBack = async (): Promise<void> => {
    const { round, actualizeClient, animateCardIn, markHint } = this.#input;
    for (let count = this.takeBackIndex; count >= 0; count--) round.popCard();
    await actualizeClient(true);
    if (round.is_allpass_talon_phase) void animateCardIn(round.talon[round.turn], Player.TALON);
    markHint();
  };
}
