import type { Language } from '../../modules/locale/Language';
import { LanguageTranslations } from '../../modules/locale/LanguageTranslations';
import type { GlyphName } from './IconConfig';

const labels: Partial<Record<GlyphName, Record<Language, string>>> = {
  'arrow-up-circle': { en: 'Send', ru: 'Отправить' },
  bulb: { en: 'Hint', ru: 'Подсказка' },
  cards: { en: 'Cards', ru: 'Карты' },
  chat: { en: 'Chat', ru: 'Чат' },
  heart: { en: 'Energy', ru: 'Энергия' },
  'close-circle-outline': { en: 'Close', ru: 'Закрыть' },
  'info-outline': { en: 'Info', ru: 'Справка' },
  'ios-information-circle': { en: 'Info', ru: 'Справка' },
  'ios-refresh': { en: 'Reset', ru: 'Сбросить' },
  'md-arrow-forward': { en: 'Next', ru: 'Дальше' },
  'md-checkmark-sharp': { en: 'Confirm', ru: 'Подтвердить' },
  'md-chevron-back': { en: 'Back', ru: 'Назад' },
  'md-chevron-down': { en: 'Down', ru: 'Вниз' },
  'md-chevron-forward': { en: 'Next', ru: 'Дальше' },
  'md-chevron-up': { en: 'Up', ru: 'Вверх' },
  'md-close-outline': { en: 'Close', ru: 'Закрыть' },
  'md-close-sharp': { en: 'Close', ru: 'Закрыть' },
  'md-create-sharp': { en: 'Create', ru: 'Создать' },
  'md-document-sharp': { en: 'Log', ru: 'Журнал' },
  'md-filter-sharp': { en: 'Filter', ru: 'Отбор' },
  'md-log-out-sharp': { en: 'Leave', ru: 'Выйти' },
  'md-mail': { en: 'Write to us', ru: 'Написать нам' },
  'md-refresh': { en: 'Repeat', ru: 'Повторить' },
  'md-settings-sharp': { en: 'Settings', ru: 'Настройки' },
  'md-stats-chart-sharp': { en: 'Score sheet', ru: 'Пуля' },
  'md-trash': { en: 'Clear', ru: 'Очистить' },
  menu: { en: 'Menu', ru: 'Меню' },
};

/** Returns the name of a button that only shows an icon, for screen readers. */
export const iconLabel = (name: GlyphName): string | undefined => labels[name]?.[LanguageTranslations.locale];
