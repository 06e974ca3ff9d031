/*
 * Exports the deck that lacquer builds when its flag is true.
 */
import { lacquer } from './palekh';

export const deck = lacquer(true);
