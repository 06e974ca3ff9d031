import type { ValueOf } from '../../../common/json/JsonType';
import { date, int } from '../../../common/json/kinds';
import { record } from '../../../common/json/record';

/** What is left for starting offline games. */
export const EnergyData = record({
  /** When the present wait for a free unit began. */
  countdownStarted: date,
  /** Units that come back by themselves. */
  freeEnergy: int,
  /** Units won, spent first. */
  rewardedEnergy: int,
  /** Until then a game costs nothing. */
  unlimitedEnergyExpire: date,
});
export type EnergyData = ValueOf<typeof EnergyData>;
