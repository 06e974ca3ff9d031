import type { Card } from '../../core/model/Card';

/** A card that the user may not play now. */
export class IllegalMove extends Error {
  constructor(
    readonly move: Card,
    readonly availableMoves: readonly Card[],
  ) {
    super('illegal move');
  }
}
