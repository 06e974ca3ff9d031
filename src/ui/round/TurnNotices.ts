import type { Card } from '../../core/model/Card';
import type { Player } from '../../core/model/Player';
import { RoundPhase } from '../../core/model/RoundPhase';
import type { UserAction } from '../../core/model/UserAction';
import { bind } from '../../core/utils/bind';
import { LanguageTranslations } from '../../modules/locale/LanguageTranslations';
import * as TextUtils from '../../modules/locale/TextUtils';
import { isTouchScreen } from '../../platform/window';

interface TurnNoticesInput {
  readonly round: { readonly roundNum: number };
  readonly phase: RoundPhase;
  readonly isReplay: boolean;
  /** What the deal needs from the user now, for example a bid or a card. */
  readonly enabledFor: UserAction;
  /** The seat that has to act now. */
  readonly current: Player;
  /**
   * The seat whose player has to act now. One defender may play both hands, so this may differ from
   * `current`.
   */
  readonly actor: Player;
  readonly userPlayer: Player;
  readonly playerToName: (player: Player) => string;
  /** The cards that the user has put aside for the drop so far. */
  readonly dropCards: readonly Card[];
  readonly showToast: (text: string, until?: 'NEXT_STEP') => void;
  readonly hideToast: () => void;
}

/** Says from which hand the user has to play. */
export function turnText({
  current,
  userPlayer,
  playerToName,
}: Pick<TurnNoticesInput, 'current' | 'userPlayer' | 'playerToName'>): string {
  if (current === userPlayer) return LanguageTranslations.HEADER_PHASE_WHIST_UNKNOWN;
  const partner = playerToName(current);
  return TextUtils.interpolate(LanguageTranslations.TOAST_ROUND_PROGRESS_PARTNER_HAND, { partner });
}

/**
 * Shows notices about what new players can't guess: how to drop cards, and that one defender may play both
 * hands.
 */
export class TurnNotices {
  readonly #input: TurnNoticesInput;
  #isPartnerTold = false;
  #isWhisterTold = false;
  /** The notice about the drop has been shown in this game. */
  #isDropTold = false;

  constructor(input: TurnNoticesInput) {
    this.#input = input;
    bind(
      () => input.phase === RoundPhase.TRADE_START && input.round.roundNum === 0 && !input.isReplay,
      (isNewGame) => {
        if (isNewGame) this.#isDropTold = false;
      },
    );
    bind(
      () => input.enabledFor.type === 'DROP',
      (isAsked) => isAsked && this.#tellDrop(),
    );
    bind(
      () => input.dropCards.length > 0,
      // Hide the notice about the drop as soon as the user puts a card aside, because it would cover that
      // card.
      (hasBegun) => hasBegun && input.hideToast(),
    );
    bind(
      () => input.enabledFor.type === 'MOVE' && input.current !== input.userPlayer,
      (isPartners) => isPartners && this.#tellPartner(),
    );
    bind(
      () => input.current === input.userPlayer && input.actor !== input.userPlayer,
      (isPlayedForUser) => isPlayedForUser && this.#tellWhister(),
    );
  }

  /**
   * Called when the user taps face-up cards that can't be played now. Once the user has been told about
   * playing a partner's hand, a notice says from which hand to play.
   */
  readonly onOtherHandTap = (): void => {
    const { enabledFor, showToast } = this.#input;
    if (enabledFor.type === 'MOVE' && this.#isPartnerTold) showToast(turnText(this.#input), 'NEXT_STEP');
  };

  #tellDrop(): void {
    const { TOAST_DROP_ADVICE, TOAST_DROP_ADVICE_DESK } = LanguageTranslations;
    const text = isTouchScreen() ? TOAST_DROP_ADVICE : TOAST_DROP_ADVICE_DESK;
    if (!this.#isDropTold) this.#input.showToast(text, 'NEXT_STEP');
    this.#isDropTold = true;
  }

  #tellPartner(): void {
    if (!this.#isPartnerTold) {
      const text = `${LanguageTranslations.TOAST_PARTNER_ADVICE} ${turnText(this.#input)}`;
      this.#input.showToast(text, 'NEXT_STEP');
    }
    this.#isPartnerTold = true;
  }

  #tellWhister(): void {
    const { actor, playerToName, showToast } = this.#input;
    const { TOAST_ROUND_PROGRESS_WHISTER_FOR_YOU: text } = LanguageTranslations;
    if (!this.#isWhisterTold) showToast(TextUtils.interpolate(text, { whister: playerToName(actor) }));
    this.#isWhisterTold = true;
  }
}
