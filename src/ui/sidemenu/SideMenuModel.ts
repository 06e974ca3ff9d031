import { computed } from 'mobx';
import type { Turn } from '../../core/model/Turn';
import { LanguageTranslations } from '../../modules/locale/LanguageTranslations';
import type { MenuSection } from './MenuSection';
import { createEntry, createOffersSection, type OffersInput } from './sharedEntries';

export interface SideMenuDependencies extends OffersInput {
  /** The last complete trick, or `undefined` if there is none yet. */
  readonly lastTurn: Turn | undefined;
  readonly isReplay: boolean;
  readonly canTakeBack: boolean;
  readonly navHome: () => void;
  readonly navSettings: () => void;
  readonly showRoundLog: () => void;
  readonly showTurnInfo: (turn: Turn) => void;
  readonly takeBack: () => void;
  readonly showReport: () => void;
  readonly stopReplay: () => void;
}

/** The menu in the drawer of an offline game. */
export class SideMenuModel {
  readonly #dependencies: SideMenuDependencies;

  constructor(dependencies: SideMenuDependencies) {
    this.#dependencies = dependencies;
  }

  @computed get menu(): readonly MenuSection[] {
    return [this.gameSection, this.offersSection].filter(({ items }) => items.length > 0);
  }

  @computed private get gameSection(): MenuSection {
    const table = this.#dependencies;
    const { lastTurn } = table;
    const texts = LanguageTranslations;
    const entry = createEntry(table);
    const items = [
      {
        title: texts.DRAWER_ITEM_TO_MAIN_MENU,
        icon: { family: 'IONICONS', name: 'md-log-out-sharp' },
        callback: table.navHome,
      } as const,
      entry(texts.DRAWER_ITEM_SETTINGS, 'IONICONS', 'md-settings-sharp', table.navSettings),
      entry(texts.DRAWER_ITEM_INFO, 'MATERIALICONS', 'info-outline', table.showRoundLog),
      lastTurn &&
        entry(texts.DRAWER_ITEM_LAST_TURN, 'MATERIALCOMMUNITYICONS', 'cards-playing-outline', () =>
          table.showTurnInfo(lastTurn),
        ),
      table.canTakeBack && entry(texts.DRAWER_ITEM_TAKE_MOVE_BACK, 'IONICONS', 'play-back', table.takeBack),
      entry(texts.DRAWER_ITEM_REPORT, 'IONICONS', 'bug-sharp', table.showReport),
      table.isReplay &&
        entry(
          texts.DRAWER_ITEM_STOP_REPLAY,
          'MATERIALCOMMUNITYICONS',
          'stop-circle-outline',
          table.stopReplay,
        ),
    ];
    return { title: texts.DRAWER_HEADER_GAME, items: items.filter((item) => !!item) };
  }

  @computed private get offersSection(): MenuSection {
    return createOffersSection(this.#dependencies);
  }
}
