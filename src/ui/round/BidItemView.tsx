import { observer } from 'mobx-react-lite';
import { Image, StyleSheet } from 'react-native';
import type { Bid } from '../../core/model/Bid';
import { Suit } from '../../core/model/Suit';
import { bidToString } from '../../core/utils/LangUtils';
import type { Side } from '../../modules/game/Side';
import { URI } from '../display/URI';
import { SeatCallout } from './SeatCallout';

interface BidItemViewProps {
  readonly side: Side;
  readonly name: string;
  /** The player's last bid. */
  readonly bid: Bid | undefined;
  /** The contract if this player is the declarer, otherwise `undefined`. */
  readonly current_bid: Bid | undefined;
  readonly isForceHide: boolean;
}

/** The speech bubble with a player's bid or contract. */
export const BidItemView = observer(function BidItemView({
  side,
  name,
  bid,
  current_bid,
  isForceHide,
}: BidItemViewProps) {
  const targBid = current_bid?.is_active ? current_bid : bid;
  const isActive = targBid?.is_active === true;
  const isOfSuit = isActive && !targBid.is_pass && !targBid.is_misere && targBid.bs !== Suit.NO_TRUMP;
  const spoken = targBid && bidToString(targBid);
  const picture = isOfSuit ? URI.get(`ico_suit${targBid.bs}`) : undefined;
  return (
    <SeatCallout
      side={side}
      name={name}
      isVisible={!isForceHide && isActive}
      spoken={spoken}
      text={isOfSuit ? String(targBid.bc) : spoken}
      icon={picture && <Image source={picture} style={styles.suit} resizeMode="contain" />}
    />
  );
});

const styles = StyleSheet.create({
  suit: { width: 24, height: 40 },
});
