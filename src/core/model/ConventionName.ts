/*
 * Holds the list of preset names, derives the type from it and finds the label of a name.
 */
import { LanguageTranslations } from '../../modules/locale/LanguageTranslations';

const ALL = ['Sochi', 'Rostov', 'Leningrad'] as const;

/** The name of the preset that a convention is based on. */
export type ConventionName = (typeof ALL)[number];

export const ConventionName = {
  ALL: ALL as readonly ConventionName[],

  // Takes any string, so the compiler won't report a missing case when `ALL` gets a new name.
  toLang(name: string): string | undefined {
    switch (name) {
      case 'Sochi':
        return LanguageTranslations.CONVENTION_LABEL_SOCHI;
      case 'Rostov':
        return LanguageTranslations.CONVENTION_LABEL_ROSTOV;
      case 'Leningrad':
        return LanguageTranslations.CONVENTION_LABEL_LENINGRAD;
      default:
        return undefined;
    }
  },
};
