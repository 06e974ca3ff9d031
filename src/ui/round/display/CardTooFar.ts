/** A card was dragged, but not as far as the table; or tapped twice, but not fast enough. */
export class CardTooFar extends Error {
  constructor() {
    super('card drop too far from table');
  }
}
