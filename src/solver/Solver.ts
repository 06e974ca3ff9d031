import { longCard, parsePosition } from './Position';
import { search } from './Search';

/**
 * Solves a position given as text (see `parsePosition`). Throws if the text is malformed. Returns JSON with
 * these fields:
 *
 * - `arg`: the given text
 * - `m_best`: the best card of the seat to act, or -1 if there are no cards
 * - `m_playerTricks`: how many of the remaining tricks the player takes
 * - `m_e`: how many of them the others take
 */
export function solveText(text: string): string {
  const { card, tricks, left } = search(parsePosition(text));
  return JSON.stringify({
    arg: text,
    m_best: card < 0 ? -1 : longCard(card),
    m_playerTricks: tricks,
    m_e: left - tricks,
  });
}
