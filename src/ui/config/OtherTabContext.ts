import { bind } from '../../core/utils/bind';
import { LanguageTranslations } from '../../modules/locale/LanguageTranslations';
import type { TabHolder } from '../../modules/persistence/TabHolder';
import type { OverlayContext } from './OverlayContext';

interface OtherTabDependencies extends Pick<OverlayContext, 'alert'> {
  readonly holder: Pick<TabHolder, 'isElsewhere' | 'takeOver'>;
  /** The number of the offline deal at hand, from 0. */
  readonly roundNum: number | undefined;
}

/**
 * Nothing is saved while another tab of the browser holds the game: the user is told, and can go on here. Who plays on
 * without that is asked again with each new deal, before more is lost.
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
        // It may come before the settings have told the language.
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
          // Who goes back leaves the game to the other tab.
          androidCloseOnBack: true,
          onClose: () => {
            this.#isAsking = false;
          },
        });
      },
    );
  }
}
