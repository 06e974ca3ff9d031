/**
 * The user dragged a card, but not far enough towards the trick, or tapped it twice, but not quickly enough.
 */
export class CardTooFar extends Error {
  constructor() {
    super('card drop too far from table');
  }
}
