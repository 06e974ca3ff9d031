import type { OfferChoice } from '../../core/model/OfferProvider';
import { LanguageTranslations } from '../../modules/locale/LanguageTranslations';
import type { GlyphName, IconFamily } from '../components/IconConfig';
import type { MenuItem, MenuSection } from './MenuSection';

/**
 * Delay between the user's choice in the menu and its effect, in ms. In the meantime, the menu begins to
 * close.
 */
const CLOSE_TIME = 200;

interface MenuDrawer {
  readonly closeMenu: () => void;
}

export interface OffersInput extends MenuDrawer {
  /** The offers that the user can make now. */
  readonly offerList: readonly OfferChoice[];
  readonly makeOffer: (offer: OfferChoice) => void;
}

/**
 * Returns a function that creates menu entries. When the user chooses an entry, the menu closes, and `act` is
 * called a moment later.
 */
export const createEntry =
  ({ closeMenu }: MenuDrawer) =>
  (title: string, family: IconFamily, name: GlyphName, act: () => void): MenuItem => ({
    title,
    icon: { family, name },
    callback: () => {
      closeMenu();
      setTimeout(act, CLOSE_TIME);
    },
  });

export function createOffersSection(table: OffersInput): MenuSection {
  const entry = createEntry(table);
  return {
    title: LanguageTranslations.DRAWER_HEADER_OFFERS,
    items: table.offerList.map((offer) =>
      entry(
        offer.contracts ? LanguageTranslations.DRAWER_ITEM_OFFER_CUSTOM : offer.title,
        'MATERIALCOMMUNITYICONS',
        'cards-outline',
        () => table.makeOffer(offer),
      ),
    ),
  };
}
