import type { OfferChoice } from '../../core/model/OfferProvider';
import { LanguageTranslations } from '../../modules/locale/LanguageTranslations';
import type { GlyphName, IconFamily } from '../components/IconConfig';
import { doAndClose } from './doAndClose';
import type { MenuItem, MenuSection } from './MenuSection';

interface MenuDrawer {
  readonly closeMenu: () => void;
}

export interface OffersInput extends MenuDrawer {
  /** What the user may propose now. */
  readonly offerList: readonly OfferChoice[];
  readonly makeOffer: (offer: OfferChoice) => void;
}

/** Makes entries that close the menu before they act. */
export const createEntry =
  ({ closeMenu }: MenuDrawer) =>
  (title: string, family: IconFamily, name: GlyphName, act: () => void): MenuItem => ({
    title,
    icon: { family, name },
    callback: doAndClose(closeMenu, act),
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
