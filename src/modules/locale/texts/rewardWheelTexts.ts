import type { Texts } from '../Language';

/** Texts for the wheel of fortune. */
export const rewardWheelTexts = {
  WOF_TAB_HEADER: { en: 'Wheel of Fortune', ru: 'Колесо Удачи' },
  WOF_REWARD_ENERGY_1: { en: 'One energy', ru: 'Одна энергия' },
  WOF_REWARD_ENERGY_2: { en: 'Two energy', ru: 'Две энергии' },
  WOF_REWARD_ENERGY_UNLIMITED: { en: 'Unlimited energy 24 hours', ru: 'Безлимитная энергия 24 часа' },
  REWARDS_ACTIVE_ICON_INFO: { en: 'Rewards - ${time}', ru: 'Награды - ${time}' },
  TOAST_REWARD_FAILED: {
    en: 'Your reward could not be saved on this device. Please try again.',
    ru: 'Не удалось сохранить награду на устройстве. Пожалуйста, попробуйте ещё раз.',
  },
} satisfies Texts;
