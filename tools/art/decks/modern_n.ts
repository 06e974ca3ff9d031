/*
 * Exports the plain deck with small corner signs and double-headed court cards.
 */
import { plain } from './modern';

export const deck = plain(true);
