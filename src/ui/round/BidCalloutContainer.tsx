import { observer } from 'mobx-react-lite';
import { RoundPhase } from '../../core/model/RoundPhase';
import type { Side } from '../../modules/game/Side';
import type { RoundStateHelper } from '../../modules/round/RoundStateHelper';
import { BidItemView } from './BidItemView';
import { BidReplyItemView } from './BidReplyItemView';
import type { CalloutContainerModel } from './CalloutContainerModel';
import { CalloutLayer, type CalloutSurroundings } from './CalloutLayer';

interface BidCalloutContainerProps extends CalloutSurroundings {
  readonly callouts: CalloutContainerModel;
  readonly round: Pick<RoundStateHelper, 'trade' | 'trade_reply' | 'phase' | 'current_bid'>;
}

/** The players' speech bubbles: their bids and, later, the contract and the defenders' replies. */
export const BidCalloutContainer = observer(function BidCalloutContainer({
  callouts,
  round,
  display,
  table,
}: BidCalloutContainerProps) {
  const { showBids, numPlayers, bidLayoutModels } = callouts;
  return (
    <CalloutLayer
      numPlayers={numPlayers}
      layouts={bidLayoutModels}
      display={display}
      table={table}
      renderSeat={(side) => showBids && <SeatBid side={side} callouts={callouts} round={round} />}
    />
  );
});

interface SeatBidProps extends Pick<BidCalloutContainerProps, 'callouts' | 'round'> {
  readonly side: Side;
}

const SeatBid = observer(function SeatBid({ side, callouts, round }: SeatBidProps) {
  const { phase, current_bid, trade, trade_reply } = round;
  const isDeclarer = current_bid.owner !== undefined && callouts.playerToSide(current_bid.owner) === side;
  // The bidding wheel already shows the user's own bid.
  const isForceHide = callouts.isTradeDialogShow && side === 'South';
  const seat = { side, name: callouts.nameOf(side), isForceHide };
  if (phase < RoundPhase.TRADE_REPLY_CYCLE_START || isDeclarer) {
    const contract = isDeclarer ? current_bid : undefined;
    return <BidItemView {...seat} bid={trade[side]} current_bid={contract} />;
  }
  return <BidReplyItemView {...seat} bidReply={trade_reply[side]} />;
});
