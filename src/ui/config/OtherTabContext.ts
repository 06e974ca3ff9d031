import { bind } from '../../core/utils/bind';
import { LanguageTranslations } from '../../modules/locale/LanguageTranslations';
import type { TabHolder } from '../../modules/persistence/TabHolder';
import type { OverlayContext } from './OverlayContext';

interface OtherTabDependencies extends Pick<OverlayContext, 'alert'> {
  readonly holder: Pick<TabHolder, 'isElsewhere' | 'takeOver'>;
  /** The position of the current deal in the offline game, from 0. `undefined` until the games are loaded. */
  readonly roundNum: number | undefined;
}

/**
 * Warns the user if another browser tab has the game. Then nothing is saved here, unless they choose to
 * continue in this tab. If they only close the warning and play on, it comes again with each new deal.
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
        // The texts are getters, because the language may not be loaded yet when this appears.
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
          // The Back button closes the alert and leaves the game to the other tab.
          androidCloseOnBack: true,
          onClose: () => {
            this.#isAsking = false;
          },
        });
      },
    );
  }
}
