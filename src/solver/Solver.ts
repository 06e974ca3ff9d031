import { longCard, parsePosition } from './Position';
import { search } from './Search';

/**
 * Solves a position given as text (see `parsePosition`), and throws if that is malformed. The answer is JSON
 * with the given text (`arg`), the best card of the seat to act (`m_best`, -1 if there are no cards), and how
 * many of the remaining tricks the player takes (`m_playerTricks`) and the others (`m_e`).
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
