import { Card } from '../model/Card';
import type { HandState } from '../model/HandState';

/** Lists all cards that a hand can't hold, in the order of the deck. */
export const getCardsOut = (hand: HandState): Card[] => Card.CARDS.filter((card) => hand.isCardOut(card));
