import { computed } from 'mobx';
import type { OfferChoice } from '../../core/model/OfferProvider';
import type { Turn } from '../../core/model/Turn';
import { LanguageTranslations } from '../../modules/locale/LanguageTranslations';
import type { GlyphName, IconFamily } from '../components/IconConfig';
import { doAndClose } from './doAndClose';
import type { MenuItem, MenuSection } from './MenuSection';

export interface SideMenuDependencies {
  /** The last trick, while it may be looked at. */
  readonly lastTurn: Turn | undefined;
  /** What the user may propose now. */
  readonly offerList: readonly OfferChoice[];
  readonly isReplay: boolean;
  readonly canTakeBack: boolean;
  readonly closeMenu: () => void;
  readonly navHome: () => void;
  readonly navSettings: () => void;
  readonly showRoundLog: () => void;
  readonly showTurnInfo: (turn: Turn) => void;
  readonly takeBack: () => void;
  /** Without it problems cannot be reported. */
  readonly showReport?: (() => void) | undefined;
  readonly stopReplay: () => void;
  readonly makeOffer: (offer: OfferChoice) => void;
}

/** The menu of an offline game. */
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
    const items = [
      {
        title: texts.DRAWER_ITEM_TO_MAIN_MENU,
        icon: { family: 'IONICONS', name: 'md-log-out-sharp' },
        callback: table.navHome,
      } as const,
      this.#entry(texts.DRAWER_ITEM_SETTINGS, 'IONICONS', 'md-settings-sharp', table.navSettings),
      this.#entry(texts.DRAWER_ITEM_INFO, 'MATERIALICONS', 'info-outline', table.showRoundLog),
      lastTurn &&
        this.#entry(texts.DRAWER_ITEM_LAST_TURN, 'MATERIALCOMMUNITYICONS', 'cards-playing-outline', () =>
          table.showTurnInfo(lastTurn),
        ),
      table.canTakeBack &&
        this.#entry(texts.DRAWER_ITEM_TAKE_MOVE_BACK, 'IONICONS', 'play-back', table.takeBack),
      table.showReport && this.#entry(texts.DRAWER_ITEM_REPORT, 'IONICONS', 'bug-sharp', table.showReport),
      table.isReplay &&
        this.#entry(
          texts.DRAWER_ITEM_STOP_REPLAY,
          'MATERIALCOMMUNITYICONS',
          'stop-circle-outline',
          table.stopReplay,
        ),
    ];
    return { title: texts.DRAWER_HEADER_GAME, items: items.filter((item) => !!item) };
  }

  @computed private get offersSection(): MenuSection {
    const { offerList, makeOffer } = this.#dependencies;
    return {
      title: LanguageTranslations.DRAWER_HEADER_OFFERS,
      items: offerList.map((offer) =>
        this.#entry(
          offer.contracts ? LanguageTranslations.DRAWER_ITEM_OFFER_CUSTOM : offer.title,
          'MATERIALCOMMUNITYICONS',
          'cards-outline',
          () => makeOffer(offer),
        ),
      ),
    };
  }

  #entry(title: string, family: IconFamily, name: GlyphName, act: () => void): MenuItem {
    return { title, icon: { family, name }, callback: doAndClose(this.#dependencies.closeMenu, act) };
  }
}
