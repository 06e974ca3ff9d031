import type { ValueOf } from '../../../common/json/JsonType';
import { date, int, list } from '../../../common/json/kinds';
import { record } from '../../../common/json/record';
import { names, union } from '../../../common/json/union';

/** A prize of the wheel of fortune. */
export const RewardID = names(['ENERGY_1', 'ENERGY_2', 'ENERGY_UNLIMITED_1']);
export type RewardID = ValueOf<typeof RewardID>;

/** What the user gets: energy, or unlimited energy for a while. Despite its name, `hours` is in seconds. */
export const RewardValue = union({ ENERGY: { val: int }, ENERGY_UNLIMITED: { hours: int } });
export type RewardValue = ValueOf<typeof RewardValue>;

/** The prizes that the user has won lately. */
export const RewardData = record({
  /** The prizes, oldest first. */
  list: list(record({ id: RewardID, value: RewardValue })),
  /** When the list of prizes expires, in ms since 1970. 0 if it is empty. */
  valid: date,
});
export type RewardData = ValueOf<typeof RewardData>;
