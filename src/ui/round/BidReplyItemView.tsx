import { observer } from 'mobx-react-lite';
import type { BidReply } from '../../core/model/BidReply';
import { bidReplyToString } from '../../core/utils/LangUtils';
import type { Side } from '../../modules/game/Side';
import { SeatCallout } from './SeatCallout';

interface BidReplyItemViewProps {
  readonly side: Side;
  readonly name: string;
  readonly bidReply: BidReply | undefined;
  readonly isForceHide: boolean;
}

/** The speech bubble with a defender's reply to the contract. */
export const BidReplyItemView = observer(function BidReplyItemView({
  side,
  name,
  bidReply,
  isForceHide,
}: BidReplyItemViewProps) {
  const text = bidReply && bidReplyToString(bidReply);
  return <SeatCallout side={side} name={name} isVisible={!isForceHide && !!text} text={text} spoken={text} />;
});
