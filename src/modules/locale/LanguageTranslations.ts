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
  /** English until the settings are known. */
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
 * Every text of the game under its key, in the current language. Whoever reads a text while rendering, or in
 * a derived value, follows a change of `locale`; a text that is kept as a plain value keeps its language.
 */
export const LanguageTranslations = new TextTable() as TextTable & { readonly [Key in TextKey]: string };
