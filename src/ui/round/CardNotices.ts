import type { Card } from '../../core/model/Card';
import { bind } from '../../core/utils/bind';
import { LanguageTranslations } from '../../modules/locale/LanguageTranslations';
import { CardTooFar } from './display/CardTooFar';
import type { CardFailure } from './display/MakeMoveModel';
import { illegalMoveText } from './illegalMoveText';

interface CardNoticesInput {
  /** The trick. */
  readonly tableCards: readonly Card[];
  /** Lets cards blink; none ends it. */
  readonly animateHighlight: (cards: readonly Card[]) => void;
  readonly showToast: (text: string, until: 'NEXT_STEP') => void;
  readonly hideToast: () => void;
  /** Hears of a card that is refused without a notice. */
  readonly onRepeatedFailure: (failure: CardFailure) => void;
}

/** How long the cards that may be played blink after one that may not, in ms. */
const HIGHLIGHT_TIME = 3000;

/** Tells the user why a card went back to the hand, until the next one is played. */
export class CardNotices {
  readonly #input: CardNoticesInput;
  /** This was said once and for all. */
  #isTooFarTold = false;
  /** This was said for the cards that lie on the table now. */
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

  /** In place of the last notice: two would cover the table. */
  #tell(text: string): void {
    const { showToast, hideToast } = this.#input;
    hideToast();
    showToast(text, 'NEXT_STEP');
  }
}
