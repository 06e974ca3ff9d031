import { Card } from '../model/Card';
import { Player } from '../model/Player';
import type { RoundSnapshot } from '../model/RoundSnapshot';
import { MT } from '../utils/MersenneTwister';
import * as StatePlayerUtils from '../utils/StatePlayerUtils';
import * as StateUtils from '../utils/StateUtils';

const SEED = 1;

/**
 * Makes `count` copies of a deal in which nobody has played yet. In each copy, the cards that the current
 * player hasn't seen are dealt at random: the other hands, and the talon unless it has been shown. The same
 * deal always gives the same copies.
 */
export function dealHidden(round: RoundSnapshot, count: number): RoundSnapshot[] {
  const random = new MT(SEED).randomFloat;
  const { current, talon, is_phase_talon_show } = round;
  const shown = is_phase_talon_show ? talon : [];
  const seen = [...StatePlayerUtils.getDeal(round, current), ...shown];
  const hidden = Card.CARDS.filter((card) => !seen.includes(card));
  return Array.from({ length: count }, () => {
    const places = new Map(hidden.map((card) => [card, random()]));
    const shuffled = hidden.toSorted((a, b) => places.get(a)! - places.get(b)!);
    return StateUtils.evaluate(round, {
      ...StateUtils.changeDeal(Player.after(current), shuffled.slice(0, 10)),
      ...StateUtils.changeDeal(Player.after(current, 2), shuffled.slice(10, 20)),
      talon: [...shown, ...shuffled.slice(20)],
    });
  });
}
