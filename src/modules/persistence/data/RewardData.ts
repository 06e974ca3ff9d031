import type { ValueOf } from '../../../common/json/JsonType';
import { date, int, list } from '../../../common/json/kinds';
import { record } from '../../../common/json/record';
import { names, union } from '../../../common/json/union';

/** A prize of the reward wheel. */
export const RewardID = names(['ENERGY_1', 'ENERGY_2', 'ENERGY_UNLIMITED_1']);
export type RewardID = ValueOf<typeof RewardID>;

/** What a prize gives: units of energy, or unlimited energy. `hours` counts seconds, whatever its name says. */
export const RewardValue = union({ ENERGY: { val: int }, ENERGY_UNLIMITED: { hours: int } });
export type RewardValue = ValueOf<typeof RewardValue>;

/** The prizes won since the list was last emptied. */
export const RewardData = record({
  /** The oldest first. */
  list: list(record({ id: RewardID, value: RewardValue })),
  /** When the list lapses; 0 while it is empty. */
  valid: date,
});
export type RewardData = ValueOf<typeof RewardData>;
