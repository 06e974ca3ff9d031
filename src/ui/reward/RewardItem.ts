import { LanguageTranslations } from '../../modules/locale/LanguageTranslations';
import type { RewardData } from '../../modules/persistence/data/RewardData';

/** A prize as it is won and stored. */
export type RewardEntry = RewardData['list'][number];

/** A field of the wheel. */
export interface RewardItem {
  readonly type: RewardEntry;
  /** Its weight among all. */
  readonly chance: number;
  /** The key of its picture. */
  readonly image: string;
  readonly title: string;
}

/** The fields in their order on the wheel, clockwise. */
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
    type: { id: 'ENERGY_UNLIMITED_1', value: { type: 'ENERGY_UNLIMITED', hours: 86_400 } },
    chance: 10,
    image: 'reward_energy_2',
    get title() {
      return LanguageTranslations.WOF_REWARD_ENERGY_UNLIMITED;
    },
  },
];

export const sumChances = rewardConfig.reduce((sum, { chance }) => sum + chance, 0);
