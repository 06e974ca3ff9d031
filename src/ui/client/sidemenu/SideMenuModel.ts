import { computed } from 'mobx';
import type { Turn } from '../../../core/model/Turn';
import { noop } from '../../../core/utils/CallbackUtils';
import { LanguageTranslations } from '../../../modules/locale/LanguageTranslations';
import * as TextUtils from '../../../modules/locale/TextUtils';
import type { SettingsDataProvider } from '../../../modules/settings/SettingsDataProvider';
import type { MenuSection } from '../../sidemenu/MenuSection';
import { createEntry, createOffersSection, type OffersInput } from '../../sidemenu/sharedEntries';

export interface SideMenuInput extends OffersInput {
  /** The last complete trick, or `undefined` if there is none yet. */
  readonly lastTurn: Turn | undefined;
  /** Whether other users sit at the table, so that there is somebody to chat with. */
  readonly hasOtherUsers: boolean;
  /** The PIN code of a private table, or an empty text at a public one. */
  readonly pinCode: string;
  readonly settings: Pick<SettingsDataProvider, 'showChat' | 'update'>;
  readonly showTurnInfo: (turn: Turn) => void;
  readonly showRoundLog: () => void;
  readonly quitGame: () => void;
  readonly navSettings: () => void;
  readonly reportProblem: () => void;
}

const texts = LanguageTranslations;

/** The menu in the drawer of an online table. */
export class SideMenuModel {
  readonly #input: SideMenuInput;

  constructor(input: SideMenuInput) {
    this.#input = input;
  }

  @computed get menu(): readonly MenuSection[] {
    const sections = [this.gameSection, createOffersSection(this.#input), this.clientSection];
    return sections.filter(({ items }) => items.length > 0);
  }

  @computed private get gameSection(): MenuSection {
    const table = this.#input;
    const { lastTurn } = table;
    const entry = createEntry(table);
    const items = [
      entry(texts.DRAWER_ITEM_TO_MAIN_MENU_CLIENT, 'IONICONS', 'md-log-out-sharp', table.quitGame),
      entry(texts.DRAWER_ITEM_SETTINGS, 'IONICONS', 'md-settings-sharp', table.navSettings),
      entry(texts.DRAWER_ITEM_INFO, 'MATERIALICONS', 'info-outline', table.showRoundLog),
      lastTurn &&
        entry(texts.DRAWER_ITEM_LAST_TURN, 'MATERIALCOMMUNITYICONS', 'cards-playing-outline', () =>
          table.showTurnInfo(lastTurn),
        ),
    ];
    return { title: texts.DRAWER_HEADER_GAME, items: items.filter((item) => !!item) };
  }

  @computed private get clientSection(): MenuSection {
    const { pinCode, hasOtherUsers, settings, reportProblem } = this.#input;
    const { showChat } = settings;
    const entry = createEntry(this.#input);
    const items = [
      // This menu entry only shows the PIN code. Pressing it does nothing.
      pinCode !== '' && {
        title: TextUtils.interpolate(texts.DRAWER_ITEM_PIN_CODE, { value: pinCode }),
        icon: { family: 'MATERIALICONS', name: 'lock' } as const,
        callback: noop,
      },
      hasOtherUsers &&
        entry(
          showChat ? texts.DRAWER_ITEM_TOGGLE_CHAT_OFF : texts.DRAWER_ITEM_TOGGLE_CHAT_ON,
          'ENTYPO',
          'chat',
          () => settings.update({ showChat: !showChat }),
        ),
      entry(texts.DRAWER_ITEM_REPORT, 'IONICONS', 'bug-sharp', reportProblem),
    ];
    return { title: texts.DRAWER_HEADER_CLIENT, items: items.filter((item) => !!item) };
  }
}
