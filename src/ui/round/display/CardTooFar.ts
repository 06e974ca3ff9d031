/** The user probably wanted to play a card, but didn't drag it far enough or tapped it twice too slowly. */
export class CardTooFar extends Error {
  constructor() {
    super('card drop too far from table');
  }
}
