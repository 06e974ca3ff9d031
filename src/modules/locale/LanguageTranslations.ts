import { observableRef } from 'mobx';
import type { Language } from './Language';
import { accountTexts } from './texts/accountTexts';
import { alertTexts } from './texts/alertTexts';
import { buttonTexts } from './texts/buttonTexts';
import { dailyQuestTexts } from './texts/dailyQuestTexts';
import { hintTexts } from './texts/hintTexts';
import { lobbyTexts } from './texts/lobbyTexts';
import { navigationTexts } from './texts/navigationTexts';
import { optionTexts } from './texts/optionTexts';
import { rewardWheelTexts } from './texts/rewardWheelTexts';
import { settingsTexts } from './texts/settingsTexts';
import { statsTexts } from './texts/statsTexts';
import { tableTexts } from './texts/tableTexts';
import { tutorialTexts } from './texts/tutorialTexts';

const texts = {
  ...tableTexts,
  ...hintTexts,
  ...buttonTexts,
  ...settingsTexts,
  ...optionTexts,
  ...rewardWheelTexts,
  ...dailyQuestTexts,
  ...statsTexts,
  ...alertTexts,
  ...lobbyTexts,
  ...accountTexts,
  ...navigationTexts,
  ...tutorialTexts,
};

export type TextKey = keyof typeof texts;

class TextTable {
  /** The current language. English until the settings have been loaded. */
  @observableRef accessor locale: Language = 'en';
}

for (const key of Object.keys(texts) as TextKey[]) {
  Object.defineProperty(TextTable.prototype, key, {
    get(this: TextTable) {
      return texts[key][this.locale];
    },
  });
}

/**
 * All texts of the app by key, in the current language. Views and computed values that read a text are
 * updated when `locale` changes. A text that has been stored in a variable stays as it is.
 */
export const LanguageTranslations = new TextTable() as TextTable & { readonly [Key in TextKey]: string };
