import { computed } from 'mobx';
import { LanguageTranslations } from '../../modules/locale/LanguageTranslations';
import { doAndClose } from '../sidemenu/doAndClose';
import type { MenuSection } from '../sidemenu/MenuSection';

interface TutorialSideMenuInput {
  readonly closeMenu: () => void;
  readonly quitTutorial: () => void;
  readonly replayTutorial: () => void;
}

/** The menu at the tutorial's table. */
export class TutorialSideMenuModel {
  readonly #input: TutorialSideMenuInput;

  constructor(input: TutorialSideMenuInput) {
    this.#input = input;
  }

  @computed get menu(): readonly MenuSection[] {
    const { closeMenu, quitTutorial, replayTutorial } = this.#input;
    const texts = LanguageTranslations;
    return [
      {
        title: texts.DRAWER_HEADER_TUTORIAL,
        items: [
          {
            title: texts.DRAWER_TUTORIAL_QUIT,
            icon: { family: 'IONICONS', name: 'md-log-out-sharp' },
            callback: doAndClose(closeMenu, quitTutorial),
          },
          {
            title: texts.DRAWER_TUTORIAL_REPLAY,
            icon: { family: 'IONICONS', name: 'md-refresh-circle-outline' },
            callback: doAndClose(closeMenu, replayTutorial),
          },
        ],
      },
    ];
  }
}
