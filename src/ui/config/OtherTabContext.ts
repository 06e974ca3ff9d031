import { bind } from '../../core/utils/bind';
import { LanguageTranslations } from '../../modules/locale/LanguageTranslations';
import type { TabHolder } from '../../modules/persistence/TabHolder';
import type { OverlayContext } from './OverlayContext';

interface OtherTabDependencies extends Pick<OverlayContext, 'alert'> {
  readonly holder: Pick<TabHolder, 'isElsewhere' | 'takeOver'>;
}

/** Nothing is saved while another tab of the browser holds the game: the user is told, and can go on here. */
export class OtherTabContext {
  constructor({ alert, holder }: OtherTabDependencies) {
    bind(
      () => holder.isElsewhere,
      (isElsewhere) => {
        if (!isElsewhere) return;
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
        });
      },
    );
  }
}
