import { Player } from '../../core/model/Player';
import { clamp } from '../../core/utils/NumberUtils';

/**
 * Shares out the tricks that remain of an all-pass deal, in proportion to what each of the three hands is thought to
 * take. What rounding leaves goes to the greatest.
 */
export function shareTricks(remainTricks: number, estimates: readonly number[]): readonly number[] {
  const sum = estimates.reduce((total, estimate) => total + estimate, 0);
  // Nobody is thought to take any, but somebody must.
  if (sum === 0) return shareTricks(remainTricks, [1, 1, 1]);
  const shares = estimates.map((estimate) => Math.round((estimate * remainTricks) / sum));
  const rest = remainTricks - shares.reduce((total, share) => total + share, 0);
  const greatest = estimates.indexOf(Math.max(...estimates));
  return shares.map((share, player) => (player === greatest ? share + rest : share));
}

/** The declarer's tricks, and to the defenders what is left; an odd one goes to the second after him. */
export function shareWithDefenders(
  remainTricks: number,
  declarer: Player,
  estimate: number,
): readonly number[] {
  const own = clamp(Math.round(estimate), 0, remainTricks);
  const rest = remainTricks - own;
  return Player.ALL.map((player) => {
    if (player === declarer) return own;
    return player === Player.after(declarer) ? Math.floor(rest / 2) : Math.ceil(rest / 2);
  });
}
