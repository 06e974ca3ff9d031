import type { Card } from '../../core/model/Card';

/** The user has chosen a card that may not be played now. */
export class IllegalMove extends Error {
  constructor(
    readonly move: Card,
    readonly availableMoves: readonly Card[],
  ) {
    super('illegal move');
  }
}
