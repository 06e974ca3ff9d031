import type { Texts } from '../Language';

/** The wheel of fortune. */
export const rewardWheelTexts = {
  WOF_TAB_HEADER: { en: 'Wheel of Fortune', ru: 'Колесо Удачи' },
  WOF_REWARD_ENERGY_1: { en: 'One energy', ru: 'Одна энергия' },
  WOF_REWARD_ENERGY_2: { en: 'Two energy', ru: 'Две энергии' },
  WOF_REWARD_ENERGY_UNLIMITED: { en: 'Unlimited energy 24 hours', ru: 'Безлимитная энергия 24 часа' },
} satisfies Texts;
