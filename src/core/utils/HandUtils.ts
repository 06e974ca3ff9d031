import { Card } from '../model/Card';
import type { HandState } from '../model/HandState';

/** The cards of the deck that a seat cannot hold, in deck order. */
export const getCardsOut = (hand: HandState): Card[] => Card.CARDS.filter((card) => hand.isCardOut(card));
