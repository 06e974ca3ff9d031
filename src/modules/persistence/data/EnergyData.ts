import type { ValueOf } from '../../../common/json/JsonType';
import { date, int } from '../../../common/json/kinds';
import { record } from '../../../common/json/record';

/** The user's energy. Starting an offline game costs one unit. */
export const EnergyData = record({
  /** When the user began to wait for the next free unit, in ms since 1970. */
  countdownStarted: date,
  /** Units of energy that return by themselves after a while. */
  freeEnergy: int,
  /** Units of energy that the user has won. They are spent first. */
  rewardedEnergy: int,
  /** Until this moment, in ms since 1970, games cost no energy. */
  unlimitedEnergyExpire: date,
});
export type EnergyData = ValueOf<typeof EnergyData>;
