import { LanguageTranslations } from '../../modules/locale/LanguageTranslations';
import type { RewardData } from '../../modules/persistence/data/RewardData';

/** A prize in the form in which it is stored. */
export type RewardEntry = RewardData['list'][number];

/** A section of the wheel, with its prize. */
export interface RewardItem {
  readonly type: RewardEntry;
  /** How likely the prize is compared with the others. Divided by `sumChances`, this is its probability. */
  readonly chance: number;
  /** The name of the picture in `URI`. */
  readonly image: string;
  readonly title: string;
}

/** The sections of the wheel, clockwise. */
export const rewardConfig: readonly RewardItem[] = [
  {
    type: { id: 'ENERGY_1', value: { type: 'ENERGY', val: 1 } },
    chance: 55,
    image: 'reward_energy_0',
    get title() {
      return LanguageTranslations.WOF_REWARD_ENERGY_1;
    },
  },
  {
    type: { id: 'ENERGY_2', value: { type: 'ENERGY', val: 2 } },
    chance: 45,
    image: 'reward_energy_1',
    get title() {
      return LanguageTranslations.WOF_REWARD_ENERGY_2;
    },
  },
  {
    // `hours` is in seconds, despite its name.
    type: { id: 'ENERGY_UNLIMITED_1', value: { type: 'ENERGY_UNLIMITED', hours: 86_400 } },
    chance: 10,
    image: 'reward_energy_2',
    get title() {
      return LanguageTranslations.WOF_REWARD_ENERGY_UNLIMITED;
    },
  },
];

export const sumChances = rewardConfig.reduce((sum, { chance }) => sum + chance, 0);
