import type { OfferChoice } from '../../core/model/OfferProvider';
import { LanguageTranslations } from '../../modules/locale/LanguageTranslations';
import type { GlyphName, IconFamily } from '../components/IconConfig';
import type { MenuItem, MenuSection } from './MenuSection';

/** Delay before a chosen entry acts, in ms. By then the drawer is already closing. */
const CLOSE_TIME = 200;

interface MenuDrawer {
  readonly closeMenu: () => void;
}

export interface OffersInput extends MenuDrawer {
  /** The offers that the user can make now. */
  readonly offerList: readonly OfferChoice[];
  readonly makeOffer: (offer: OfferChoice) => void;
}

/** Returns a function that creates menu entries. They close the menu first and act a moment later. */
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
