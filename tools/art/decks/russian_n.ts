/*
 * Exports the ball deck in its layout with framed double figures.
 */
import { ball } from './russian';

export const deck = ball(true);
