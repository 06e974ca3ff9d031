/** The scores of all sides after a deal, in the order of the sides. */
export interface RoundedScores {
  /** The exact scores, in twelfths. */
  readonly exact: readonly number[];
  /** The scores as shown, in whole numbers. */
  readonly shown: readonly number[];
}

/**
 * Fractions of a score are halves, thirds or quarters. As twelfths they add up without floating-point errors.
 */
const TWELFTHS = 12;

/**
 * Rounds the scores of all sides to whole numbers. `previous` is the result for the deal before this one.
 *
 * Exact scores are fractions, because points are shared among all players. Players see only rounded scores,
 * and they add them up. So two conditions have to hold:
 *
 * 1. The scores of all sides add up to zero: what one side wins, the others lose.
 * 2. What a deal has changed is shown as exactly as possible. The change shown is always the difference
 *    between a side's new and old score as shown, so it also contains what rounding has done to the old one.
 *
 * Rounding each score to the nearest number breaks both. Here West has made six spades. Then South gives up
 * six spades, which costs South 40 and brings each of the others 20:
 *
 *                    South    West    East
 *     exact before    −2⅔      5⅓     −2⅔
 *     shown before    −3       6      −3
 *     exact now      −42⅔     25⅓     17⅓
 *     nearest        −43      25      17      adds up to −1, and West seems to have won 19
 *     shown now      −43      26      17
 *
 * Therefore each fraction is rounded either up or down. Condition 1 tells how many are rounded up, and
 * condition 2 tells which: those whose change would be furthest too low if they were rounded down.
 */
export function roundScores(scores: readonly number[], previous?: RoundedScores): RoundedScores {
  const exact = scores.map((score) => Math.round(score * TWELFTHS));
  const sides = exact.map((score, i) => {
    const down = Math.floor(score / TWELFTHS);
    const change = score - (previous?.exact[i] ?? 0);
    const changeIfDown = (down - (previous?.shown[i] ?? 0)) * TWELFTHS;
    const missing = change - changeIfDown;
    // If two sides need rounding up equally, the one whose score has changed more gets the less exact result.
    // That is usually the declarer, so defenders who have won the same amount rarely see different changes.
    const size = Math.abs(change);
    const tieBreak = missing < TWELFTHS / 2 ? size : -size;
    return { down, isWhole: score % TWELFTHS === 0, missing, tieBreak };
  });
  const numUp = -sides.reduce((sum, { down }) => sum + down, 0);
  const up = sides
    .filter(({ isWhole }) => !isWhole)
    .toSorted((a, b) => b.missing - a.missing || b.tieBreak - a.tieBreak)
    .slice(0, numUp);
  return { exact, shown: sides.map((side) => side.down + (up.includes(side) ? 1 : 0)) };
}
