import type { Card } from '../../core/model/Card';
import { bind } from '../../core/utils/bind';
import { LanguageTranslations } from '../../modules/locale/LanguageTranslations';
import { CardTooFar } from './display/CardTooFar';
import type { CardFailure } from './display/MakeMoveModel';
import { illegalMoveText } from './illegalMoveText';

interface CardNoticesInput {
  /** The cards of the trick in progress. */
  readonly tableCards: readonly Card[];
  /** Makes these cards blink in the hands. An empty list stops it. */
  readonly animateHighlight: (cards: readonly Card[]) => void;
  readonly showToast: (text: string, until: 'NEXT_STEP') => void;
  readonly hideToast: () => void;
  /**
   * Called if the user tries an illegal card again without having played another one. The notice about the
   * first attempt isn't repeated.
   */
  readonly onRepeatedFailure: (failure: CardFailure) => void;
}

/** How long the playable cards blink after the user has tried another one, in ms. */
const HIGHLIGHT_TIME = 3000;

/** Shows a notice that says why a card went back to the user's hand. It disappears when a card is played. */
export class CardNotices {
  readonly #input: CardNoticesInput;
  /** The notice that a card wasn't dragged far enough has been shown. It isn't repeated. */
  #isTooFarTold = false;
  /** The notice about an illegal card has been shown since the last card was played. */
  #isIllegalTold = false;
  #highlight: ReturnType<typeof setTimeout> | undefined;

  constructor(input: CardNoticesInput) {
    this.#input = input;
    bind(
      () => input.tableCards.length,
      () => {
        input.animateHighlight([]);
        this.#isIllegalTold = false;
        input.hideToast();
      },
    );
  }

  readonly onCardFailure = (failure: CardFailure): void => {
    const { animateHighlight, onRepeatedFailure } = this.#input;
    if (failure instanceof CardTooFar) {
      if (!this.#isTooFarTold) this.#tell(LanguageTranslations.TUTORIAL_CARD_FAR_TABLE);
      this.#isTooFarTold = true;
      return;
    }
    const { availableMoves } = failure;
    if (this.#isIllegalTold) onRepeatedFailure(failure);
    else this.#tell(illegalMoveText(failure));
    this.#isIllegalTold = true;
    animateHighlight(availableMoves);
    clearTimeout(this.#highlight);
    this.#highlight = setTimeout(() => animateHighlight([]), HIGHLIGHT_TIME);
  };

  /** Replaces the previous notice, because two of them would cover the table. */
  #tell(text: string): void {
    const { showToast, hideToast } = this.#input;
    hideToast();
    showToast(text, 'NEXT_STEP');
  }
}
