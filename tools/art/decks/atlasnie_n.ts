/*
 * Exports the deck that `satin` builds when called with `true`.
 */
import { satin } from './atlasnie';

export const deck = satin(true);
