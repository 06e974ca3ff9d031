import type { ValueOf } from '../../../common/json/JsonType';
import { date, int } from '../../../common/json/kinds';
import { record } from '../../../common/json/record';

/** The user's energy. Starting an offline game costs one unit. */
export const EnergyData = record({
  /** When the countdown to the next free unit of energy started, in ms since 1970. */
  countdownStarted: date,
  /** Units of energy that return by themselves after a while. */
  freeEnergy: int,
  /** Units of energy that the user has won. They are spent first. */
  rewardedEnergy: int,
  /** When the user's unlimited energy ends, in ms since 1970. Until then, games cost nothing. */
  unlimitedEnergyExpire: date,
});
export type EnergyData = ValueOf<typeof EnergyData>;
