import { Player } from '../../core/model/Player';
import { clamp } from '../../core/utils/NumberUtils';

/**
 * Shares out the remaining tricks of an all-pass deal in proportion to what each hand is expected to take. If
 * rounding makes the sum too high or too low, the hand with the highest estimate makes up for it.
 */
export function shareTricks(remainTricks: number, estimates: readonly number[]): readonly number[] {
  const sum = estimates.reduce((total, estimate) => total + estimate, 0);
  // If no hand is expected to take a trick, the tricks are shared equally.
  if (sum === 0) return shareTricks(remainTricks, [1, 1, 1]);
  const shares = estimates.map((estimate) => Math.round((estimate * remainTricks) / sum));
  const rest = remainTricks - shares.reduce((total, share) => total + share, 0);
  const greatest = estimates.indexOf(Math.max(...estimates));
  return shares.map((share, player) => (player === greatest ? share + rest : share));
}

/**
 * Gives the declarer the estimated number of tricks and shares the rest equally between the defenders. If the
 * rest is odd, the second defender after the declarer gets the extra trick.
 */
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
