import { ConventionName } from '../../core/model/ConventionName';
import { LanguageTranslations } from '../../modules/locale/LanguageTranslations';
import * as TextUtils from '../../modules/locale/TextUtils';
import type { SettingsDataProvider } from '../../modules/settings/SettingsDataProvider';
import type { AlertConfig } from '../overlay/AlertConfig';

/** Asks whether to reset the rules to those of the convention, except the pool and the number of players. */
export function conventionDefaults({ name, resetConvention }: SettingsDataProvider): AlertConfig {
  const texts = LanguageTranslations;
  return {
    title: texts.ALERT_CONVENTION_DEFAULTS_HEADER,
    text: TextUtils.interpolate(texts.ALERT_CONVENTION_DEFAULTS_TEXT, {
      convention: ConventionName.toLang(name) ?? '',
    }),
    cancelButton: { label: texts.BUTTON_CANCEL },
    okButton: { label: texts.BUTTON_CONTINUE, callback: resetConvention },
  };
}
