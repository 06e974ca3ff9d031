import type { Card } from '../../../core/model/Card';
import type { IllegalMove } from '../../../modules/round/IllegalMove';
import { CardTooFar } from './CardTooFar';

/** The reason why a card that the user tried to play wasn't played. */
export type CardFailure = CardTooFar | IllegalMove;

interface MakeMoveModelInput {
  /** Plays the card. Returns an `IllegalMove` if the rules don't allow it. */
  readonly makeMove: (card: Card) => IllegalMove | undefined;
}

/**
 * Plays the cards that the user double-taps or drags. The methods return the reason if a card can't be
 * played.
 */
export class MakeMoveModel {
  readonly #input: MakeMoveModelInput;

  constructor(input: MakeMoveModelInput) {
    this.#input = input;
  }

  onDoubleTap(card: Card): CardFailure | undefined {
    return this.#input.makeMove(card);
  }

  /** `isMoved` is false if the user let go too early, so that the card has returned to the hand. */
  onDrop(card: Card, isMoved: boolean): CardFailure | undefined {
    return isMoved ? this.#input.makeMove(card) : new CardTooFar();
  }
}
