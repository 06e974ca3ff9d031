import { bind } from '../../core/utils/bind';
import { LanguageTranslations } from '../../modules/locale/LanguageTranslations';
import type { TabHolder } from '../../modules/persistence/TabHolder';
import type { OverlayContext } from './OverlayContext';

interface OtherTabDependencies extends Pick<OverlayContext, 'alert'> {
  readonly holder: Pick<TabHolder, 'isElsewhere' | 'takeOver'>;
  /**
   * The position of the current deal in the offline game, from 0. `undefined` until the code of the games is
   * loaded.
   */
  readonly roundNum: number | undefined;
}

/**
 * Warns the user if the app is already in use in another browser tab. This tab saves nothing until they
 * choose to continue here. If they only close the warning, it appears again with each new offline deal.
 */
export class OtherTabContext {
  #isAsking = false;

  constructor(dependencies: OtherTabDependencies) {
    const { alert, holder } = dependencies;
    bind(
      () => holder.isElsewhere && (dependencies.roundNum ?? 0) + 1,
      (deal) => {
        if (!deal || this.#isAsking) return;
        this.#isAsking = true;
        // The texts are getters, because the alert may appear before the language is loaded.
        alert({
          get title() {
            return LanguageTranslations.ALERT_OTHER_TAB_HEADER;
          },
          get text() {
            return LanguageTranslations.ALERT_OTHER_TAB_TEXT;
          },
          okButton: {
            get label() {
              return LanguageTranslations.ALERT_OTHER_TAB_BUTTON;
            },
            callback: () => void holder.takeOver(),
          },
          // The Back button closes the alert. The other tab can then go on saving the game.
          androidCloseOnBack: true,
          onClose: () => {
            this.#isAsking = false;
          },
        });
      },
    );
  }
}
