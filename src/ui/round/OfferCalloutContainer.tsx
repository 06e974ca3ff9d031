import { observer } from 'mobx-react-lite';
import type { Player } from '../../core/model/Player';
import { RoundPhase } from '../../core/model/RoundPhase';
import type { Side } from '../../modules/game/Side';
import type { RoundStateHelper } from '../../modules/round/RoundStateHelper';
import type { CalloutContainerModel } from './CalloutContainerModel';
import { CalloutLayer, type CalloutSurroundings } from './CalloutLayer';
import { OfferItemView } from './OfferItemView';

interface OfferCalloutContainerProps extends CalloutSurroundings {
  readonly callouts: CalloutContainerModel;
  readonly round: Pick<RoundStateHelper, 'activeOffer' | 'phase'>;
  readonly sideToPlayer: (side: Side) => Player;
}

/** Beside each seat its part in an offer that is being settled. */
export const OfferCalloutContainer = observer(function OfferCalloutContainer({
  callouts,
  round,
  sideToPlayer,
  ...surroundings
}: OfferCalloutContainerProps) {
  const offer = round.phase === RoundPhase.COMPLETE ? undefined : round.activeOffer;
  return (
    <CalloutLayer
      {...surroundings}
      numPlayers={callouts.numPlayers}
      layouts={callouts.offerLayoutModels}
      renderSeat={(side) => offer && <OfferItemView side={side} offer={offer} player={sideToPlayer(side)} />}
    />
  );
});
