import { Bid } from '../../src/core/model/Bid';
import { BidReply } from '../../src/core/model/BidReply';
import { Drop } from '../../src/core/model/Drop';
import type { Offer } from '../../src/core/model/Offer';
import type { Round } from '../../src/core/model/Round';
import * as PlayerUtils from '../../src/core/utils/PlayerUtils';
import { Signal } from '../../src/core/utils/Signal';
import * as StatePlayerUtils from '../../src/core/utils/StatePlayerUtils';
import * as StateTradeUtils from '../../src/core/utils/StateTradeUtils';
import type { IPlayerProvider } from '../../src/modules/round/provider/IPlayerProvider';
import { RulesGuard } from '../../src/modules/round/provider/RulesGuard';

/**
 * Answers for all seats of a deal, within the rules and mostly at random. `bids` says how likely they are to
 * bid and to whist, from 0 to 1.
 */
export function randomSeats(table: { readonly round: Round }, random: () => number, bids = 0.5) {
  const isLikely = (chance: number) => random() < chance;
  const guard = new RulesGuard({
    get state() {
      return table.round;
    },
  });
  const offers = new Signal<Offer>();
  const seats = {
    provideBid: async () => {
      const { round } = table;
      const next = StateTradeUtils.createNextBid(round);
      const isPass = PlayerUtils.isDummy(round.current, round) || !isLikely(bids);
      return guard.forceBid ?? (isPass ? Bid.createPass(round.current) : next);
    },
    provideDrop: async () => {
      const { round } = table;
      return Drop.create(StatePlayerUtils.getHandCards(round, round.current).slice(0, 2));
    },
    provideBidFinal: async () => guard.forceBidFinal ?? StateTradeUtils.getHighestBid(table.round),
    provideBidReply: async () =>
      guard.forceBidReply ?? BidReply.create(isLikely(bids) ? 'whist' : 'pass', table.round.current),
    providePhaseOpen: async () => guard.forcePhaseOpen ?? isLikely(0.5),
    provideMove: async () => {
      const { availableMoves, current } = table.round;
      return { card: availableMoves[Math.floor(random() * availableMoves.length)], owner: current };
    },
    provideConfirm: async () => {},
    provideOfferResponse: async (offer) =>
      offer.pendingBy.map((player) => ({ player, agree: isLikely(0.5) })),
    offerSignal: offers,
  } satisfies IPlayerProvider;
  return { ...seats, makeOffer: offers.emit };
}
