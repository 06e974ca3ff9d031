import { action, computed, observableRef } from 'mobx';
import { Bid } from '../../core/model/Bid';
import type { Card } from '../../core/model/Card';
import { bidToString, prettyPrintList } from '../../core/utils/LangUtils';
import { LanguageTranslations, type TextKey } from '../../modules/locale/LanguageTranslations';
import * as TextUtils from '../../modules/locale/TextUtils';
import { CardTooFar } from '../round/display/CardTooFar';
import { cardName } from '../round/display/cardName';
import type { CardFailure } from '../round/display/MakeMoveModel';
import { type TutorialBlock, UNBLOCKED } from './TutorialBlock';

interface TutorialRoundHandlerInput {
  readonly tutorialWarning: (text: string) => void;
  readonly clearDropCards: () => void;
}

/**
 * Checks what the user does. If the lesson requires a certain answer, any other answer leads to a warning
 * that names the right one.
 */
export class TutorialRoundHandler {
  readonly #input: TutorialRoundHandlerInput;
  @observableRef accessor currentBlock = UNBLOCKED;

  constructor(input: TutorialRoundHandlerInput) {
    this.#input = input;
  }

  readonly setTutorialBlock = action((block: TutorialBlock): void => {
    this.currentBlock = block;
  });

  /**
   * The cards that the lesson allows in this trick or for the drop. `undefined` if it allows all legal cards.
   */
  @computed get availableMoves(): readonly Card[] | undefined {
    const { currentBlock } = this;
    if (currentBlock.type === 'DROP') return currentBlock.cards;
    return currentBlock.type === 'CARD' ? [currentBlock.card] : undefined;
  }

  readonly validateUserBid = async (bid: Bid): Promise<boolean> => {
    const { currentBlock } = this;
    if (currentBlock.type !== 'BID' || currentBlock.bid.serialize() === bid.serialize()) return true;
    this.#warn('TUTORIAL_REJECT_BID', { bid: bidToString(currentBlock.bid) ?? '' });
    return false;
  };

  readonly validateUserBidPass = (): Promise<boolean> => this.validateUserBid(Bid.createPass());

  readonly validateDrop = (dropCards: readonly Card[]): void => {
    const { currentBlock } = this;
    if (currentBlock.type !== 'DROP') return;
    const { cards } = currentBlock;
    if (dropCards.every((card) => cards.includes(card))) return;
    this.#input.clearDropCards();
    const [card1, card2] = cards.map(cardName);
    this.#warn('TUTORIAL_REJECT_DROP', { card1, card2 });
  };

  readonly onCardFailure = (failure: CardFailure): void => {
    if (failure instanceof CardTooFar) {
      this.#warn('TUTORIAL_CARD_FAR_TABLE');
      return;
    }
    const key = this.currentBlock.type === 'CARD' ? 'TUTORIAL_REJECT_CARD' : 'TUTORIAL_ILLEGAL_MOVE';
    this.#warn(key, { cards: prettyPrintList(failure.availableMoves).trim() });
  };

  #warn(key: TextKey, values: Readonly<Record<string, string>> = {}): void {
    this.#input.tutorialWarning(TextUtils.interpolate(LanguageTranslations[key], values));
  }
}
