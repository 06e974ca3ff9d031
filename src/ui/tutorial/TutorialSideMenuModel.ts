import { computed } from 'mobx';
import { LanguageTranslations } from '../../modules/locale/LanguageTranslations';
import type { MenuSection } from '../sidemenu/MenuSection';
import { createEntry } from '../sidemenu/sharedEntries';

interface TutorialSideMenuInput {
  readonly closeMenu: () => void;
  readonly quitTutorial: () => void;
  readonly replayTutorial: () => void;
}

/** The menu at the table of the tutorial. */
export class TutorialSideMenuModel {
  readonly #input: TutorialSideMenuInput;

  constructor(input: TutorialSideMenuInput) {
    this.#input = input;
  }

  @computed get menu(): readonly MenuSection[] {
    const { quitTutorial, replayTutorial } = this.#input;
    const texts = LanguageTranslations;
    const entry = createEntry(this.#input);
    return [
      {
        title: texts.DRAWER_HEADER_TUTORIAL,
        items: [
          entry(texts.DRAWER_TUTORIAL_QUIT, 'IONICONS', 'md-log-out-sharp', quitTutorial),
          entry(texts.DRAWER_TUTORIAL_REPLAY, 'IONICONS', 'md-refresh-circle-outline', replayTutorial),
        ],
      },
    ];
  }
}
