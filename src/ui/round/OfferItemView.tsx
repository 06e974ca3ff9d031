/*
 * Turns a player's standing on an offer into the text, icon and spoken words of a `SeatCallout`.
 * For a give-up, the bubbles of everyone but the owner are left out first. Otherwise `contentOf`
 * picks the content from the offer's vote lists and its owner.
 */
import { observer } from 'mobx-react-lite';
import type { Offer } from '../../core/model/Offer';
import type { Player } from '../../core/model/Player';
import type { Side } from '../../modules/game/Side';
import { LanguageTranslations } from '../../modules/locale/LanguageTranslations';
import { Glyph } from '../components/Glyph';
import type { GlyphName } from '../components/IconConfig';
import { SeatCallout } from './SeatCallout';

interface OfferItemViewProps {
  readonly side: Side;
  readonly name: string;
  readonly offer: Offer;
  readonly player: Player;
}

interface CalloutContent {
  readonly text?: string;
  readonly icon?: { readonly name: GlyphName; readonly color: string };
  /** What a screen reader says instead of the text. */
  readonly spoken?: string;
}

const ICON_SIZE = 36;

/** The speech bubble with a player's offer or vote. */
export const OfferItemView = observer(function OfferItemView({
  side,
  name,
  offer,
  player,
}: OfferItemViewProps) {
  // Nobody votes on a give-up.
  if (offer.isGiveUp && offer.owner !== player) return null;
  // A thumb has no text, so it brings its own `spoken`. Without one, `SeatCallout` would leave out
  // the line for screen readers.
  const { text, icon, spoken = text } = contentOf(player, offer);
  return (
    <SeatCallout
      side={side}
      name={name}
      isVisible
      text={text}
      spoken={spoken}
      icon={icon && <Glyph family="MATERIALCOMMUNITYICONS" size={ICON_SIZE} {...icon} />}
    />
  );
});

/**
 * The first match wins, so the vote lists come before the owner check. The owner's contract or
 * give-up appears only while the owner is in none of the three lists.
 */
function contentOf(player: Player, offer: Offer): CalloutContent {
  if (offer.pendingBy.includes(player)) return { text: LanguageTranslations.OFFER_PENDING };
  if (offer.acceptedBy.includes(player)) {
    const spoken = LanguageTranslations.LABEL_OFFER_ACCEPT;
    return { icon: { name: 'thumb-up', color: '#009588' }, spoken };
  }
  if (offer.rejectedBy.includes(player)) {
    const spoken = LanguageTranslations.LABEL_OFFER_REJECT;
    return { icon: { name: 'thumb-down', color: '#F44336' }, spoken };
  }
  if (offer.owner !== player) return { text: LanguageTranslations.OFFER_NA };
  const text = offer.isGiveUp ? LanguageTranslations.OFFER_GIVEUP : String(offer.displayContract);
  return { text, icon: { name: 'message-processing', color: '#BDBDBD' } };
}
