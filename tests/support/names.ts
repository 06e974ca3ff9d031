import type { Side } from '../../src/modules/game/Side';
import type { Language } from '../../src/modules/locale/Language';

/** The players' names in tests, on some development pages and in pictures. */
export const names = {
  en: { South: 'You', West: 'Anna', North: 'Boris', East: 'Clara' },
  ru: { South: 'Вы', West: 'Анна', North: 'Борис', East: 'Вера' },
} satisfies Record<Language, Record<Side, string>>;
