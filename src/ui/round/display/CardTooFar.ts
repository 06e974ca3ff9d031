/** A card that may be played was dragged, but not as far as the table. */
export class CardTooFar extends Error {
  constructor() {
    super('card drop too far from table');
  }
}
