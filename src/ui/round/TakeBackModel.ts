import { computed } from 'mobx';
import type { Card } from '../../core/model/Card';
import { Player } from '../../core/model/Player';
import type { RoundState } from '../../core/model/RoundState';
import type { UserAction } from '../../core/model/UserAction';
import type { Side } from '../../modules/game/Side';

interface TakeBackInput {
  readonly round: RoundState;
  /** What the deal needs from the user now, for example a bid or a card. */
  readonly userEnabledFor: UserAction;
  /** The setting "show hint" is on. */
  readonly isHintAllowed: boolean;
  readonly sideToPlayer: (side: Side) => Player;
  /** Makes the cards on the table match the deal. If `isTakenBack`, the trick flies back to the hands. */
  readonly actualizeClient: (isTakenBack: boolean) => Promise<void>;
  readonly animateCardIn: (card: Card, fromPlayer: Player) => Promise<void>;
  /** Called each time the user takes a card back. */
  readonly markHint: () => void;
}

/** Takes back the last card that the user played from their own hand, and all cards played after it. */
export class TakeBackModel {
  readonly #input: TakeBackInput;

  constructor(input: TakeBackInput) {
    this.#input = input;
  }

  /** The number of cards played after the user's last one, or -1 if the user hasn't played any. */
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
