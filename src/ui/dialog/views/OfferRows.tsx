import { observer } from 'mobx-react-lite';
import type { Offer } from '../../../core/model/Offer';
import { Player } from '../../../core/model/Player';
import { LanguageTranslations } from '../../../modules/locale/LanguageTranslations';
import * as TextUtils from '../../../modules/locale/TextUtils';
import type { RoundLogData } from '../../../modules/round/RoundLogData';
import { Colors } from '../../theme/Colors';
import { LogRow, LogText } from './LogRow';

interface OfferRowsProps {
  readonly offers: readonly Offer[];
  readonly data: Pick<RoundLogData, 'name' | 'playersOrder' | 'playerToSide'>;
}

/** The offers that were made during a trick, and how the others voted. */
export const OfferRows = observer(function OfferRows({ offers, data }: OfferRowsProps) {
  return offers.map((offer, index) => (
    <LogRow key={index} isGrey>
      {data.playersOrder.map((player) => (
        <LogText key={player} isSmall color={offer.isAccepted ? Colors.accent : Colors.muted}>
          {player === offer.owner ? getClaim(offer, data) : getVote(offer, player)}
        </LogText>
      ))}
    </LogRow>
  ));
});

function getClaim({ owner, target, displayContract: contract }: Offer, data: OfferRowsProps['data']): string {
  if (target === owner)
    return TextUtils.interpolate(LanguageTranslations.LABEL_OFFER_SELF_TEXT, { contract });
  const side = data.playerToSide(target);
  const name = (side && data.name[side]) ?? '';
  return TextUtils.interpolate(LanguageTranslations.LABEL_OFFER_OTHER_TEXT, {
    target: name.toUpperCase(),
    contract,
  });
}

function getVote(offer: Offer, player: Player): string {
  if (player === Player.TALON) return '';
  if (offer.acceptedBy.includes(player)) return LanguageTranslations.LABEL_OFFER_ACCEPT;
  return offer.rejectedBy.includes(player) ? LanguageTranslations.LABEL_OFFER_REJECT : '-';
}
