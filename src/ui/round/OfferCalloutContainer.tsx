import { observer } from 'mobx-react-lite';
import type { Player } from '../../core/model/Player';
import { RoundPhase } from '../../core/model/RoundPhase';
import type { UserAction } from '../../core/model/UserAction';
import type { Side } from '../../modules/game/Side';
import type { RoundStateHelper } from '../../modules/round/RoundStateHelper';
import type { CalloutContainerModel } from './CalloutContainerModel';
import { CalloutLayer, type CalloutSurroundings } from './CalloutLayer';
import { OfferItemView } from './OfferItemView';

interface OfferCalloutContainerProps extends CalloutSurroundings {
  readonly callouts: CalloutContainerModel;
  readonly round: Pick<RoundStateHelper, 'activeOffer' | 'phase'>;
  readonly sideToPlayer: (side: Side) => Player;
  readonly user: { readonly enabledFor: UserAction };
}

/**
 * The speech bubbles with an offer and the other players' votes on it. They are hidden while the user has to
 * vote: the panel says who offers what, and the user needs to see the trick.
 */
export const OfferCalloutContainer = observer(function OfferCalloutContainer({
  callouts,
  round,
  sideToPlayer,
  user,
  ...surroundings
}: OfferCalloutContainerProps) {
  const isShown = round.phase !== RoundPhase.COMPLETE && user.enabledFor.type !== 'OFFER_RESPONSE';
  const offer = isShown ? round.activeOffer : undefined;
  return (
    <CalloutLayer
      {...surroundings}
      numPlayers={callouts.numPlayers}
      layouts={callouts.offerLayoutModels}
      renderSeat={(side) =>
        offer && (
          <OfferItemView side={side} name={callouts.nameOf(side)} offer={offer} player={sideToPlayer(side)} />
        )
      }
    />
  );
});
