import type { Card } from '../../../core/model/Card';
import type { IllegalMove } from '../../../modules/round/IllegalMove';
import { CardTooFar } from './CardTooFar';

/** Why a card goes back to the hand. */
export type CardFailure = CardTooFar | IllegalMove;

interface MakeMoveModelInput {
  /** Plays the card, or answers what else may be played. */
  readonly makeMove: (card: Card) => IllegalMove | undefined;
}

/** Makes moves of what the user does with a card. Each answers why it was not played. */
export class MakeMoveModel {
  readonly #input: MakeMoveModelInput;

  constructor(input: MakeMoveModelInput) {
    this.#input = input;
  }

  onDoubleTap(card: Card): CardFailure | undefined {
    return this.#input.makeMove(card);
  }

  /** `isMoved`: the card came to rest elsewhere than in the hand. */
  onDrop(card: Card, isMoved: boolean): CardFailure | undefined {
    return isMoved ? this.#input.makeMove(card) : new CardTooFar();
  }
}
