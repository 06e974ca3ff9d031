import { longCard, parsePosition } from './Position';
import { search } from './Search';

/**
 * Solves one position, text in and text out. The reply echoes the position (`arg`) and holds the best card of
 * the player to move (`m_best`, -1 without cards), the tricks that the counted player still takes
 * (`m_playerTricks`) and those that fall to the others (`m_e`). Throws an error on a malformed text.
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
