import type { Side } from '../../src/modules/game/Side';
import type { Language } from '../../src/modules/locale/Language';

/** Who sits at the tables of tests, development pages and pictures. */
export const names = {
  en: { South: 'You', West: 'Anna', North: 'Boris', East: 'Clara' },
  ru: { South: 'Вы', West: 'Анна', North: 'Борис', East: 'Вера' },
} satisfies Record<Language, Record<Side, string>>;
