import { Bid } from '../../src/core/model/Bid';
import { BidReply, type BidReplyValue } from '../../src/core/model/BidReply';
import type { Convention } from '../../src/core/model/Convention';
import { Drop } from '../../src/core/model/Drop';
import { Offer } from '../../src/core/model/Offer';
import { Player } from '../../src/core/model/Player';
import { RoundPhase } from '../../src/core/model/RoundPhase';
import type { RoundState } from '../../src/core/model/RoundState';
import * as PlayerUtils from '../../src/core/utils/PlayerUtils';
import * as StateOfferUtils from '../../src/core/utils/StateOfferUtils';
import * as StatePlayerUtils from '../../src/core/utils/StatePlayerUtils';
import * as StateTradeUtils from '../../src/core/utils/StateTradeUtils';
import { dealAtRandom } from './dealAtRandom';

/** How likely the players are to make certain decisions, from 0 to 1. */
interface Habits {
  /** The chance that a player bids instead of passing. */
  readonly bid: number;
  readonly misere: number;
  /** The chance of an offer or a give-up, each time that one is possible. */
  readonly offer: number;
}

/** Plays a deal at random, but by the rules. Yields the deal after each step, always as the same object. */
export function playRandomDeal(
  convention: Convention,
  habits: Habits,
  random: () => number,
): Generator<RoundState, void> {
  const pick = <T>(items: readonly T[]): T => items[Math.floor(random() * items.length)];
  const roundNum = pick([0, 1]);
  const round = dealAtRandom(convention, random, roundNum, {
    first_round: convention.numPlayers === 2 ? roundNum : pick(Player.ALL),
    start_bid: Bid.create(pick(['006', '007', '008'])),
  });
  return playAtRandom(round, habits, random);
}

/** Like `playRandomDeal`, but with cards that have already been dealt. */
export function* playAtRandom(
  round: RoundState,
  habits: Habits,
  random: () => number,
): Generator<RoundState, void> {
  const { convention } = round;
  const isLikely = (chance: number) => random() < chance;
  const pick = <T>(items: readonly T[]): T => items[Math.floor(random() * items.length)];

  const bid = (): Bid => {
    const owner = round.current;
    const next = StateTradeUtils.createNextBid(round);
    if (PlayerUtils.isDummy(owner, round) || next.is_pass || !isLikely(habits.bid))
      return Bid.createPass(owner);
    const isMisereOpen = StateTradeUtils.isMisereAllowed(round) && next.bc < 9;
    return isMisereOpen && isLikely(habits.misere) ? Bid.createMisere(owner) : next;
  };

  const contract = (): Bid => {
    const owner = round.current;
    const highest = StatePlayerUtils.getPlayerHighestBid(round, owner);
    if (highest.is_misere) return Bid.createMisere(owner);
    const raised = new Bid({ bc: Math.min(10, highest.bc + 1), bs: 4, owner });
    return pick([highest, highest, raised]);
  };

  const reply = (): BidReplyValue => {
    const { current_bid, current: owner } = round;
    const isForced = round.is_stalingrad && convention.numPlayers !== 2;
    if (current_bid.is_misere || (current_bid.bc === 10 && convention.check_10)) return 'whist';
    if (StatePlayerUtils.getBidReply(round, owner).is_halfwhist) return 'pass';
    if (isForced) return 'whist';
    if (StateTradeUtils.isHalfWhistReply(round)) return pick(['passconfirm', 'whist']);
    return pick(
      StateTradeUtils.isHalfWhistAllowed(round) ? ['pass', 'halfwhist', 'whist'] : ['pass', 'whist'],
    );
  };

  const offer = (): Offer => {
    const owner = pick(StateOfferUtils.getRequiredAccept(round));
    const target = pick(StateOfferUtils.getRequiredAccept(round));
    const contract = Math.floor(random() * (round.remainTricks + 1));
    return new Offer({
      turn: round.turn,
      contract,
      displayContract: round.tricks[target] + contract,
      target,
      owner,
      requiredAccept: StateOfferUtils.getRequiredAccept(round),
    });
  };

  while (round.phase < RoundPhase.COMPLETE) {
    yield round;
    switch (round.phase) {
      case RoundPhase.TRADE_START:
        round.appendBid(bid());
        break;
      case RoundPhase.TRADE_CYCLE_COMPLETE:
        if (StateTradeUtils.isTradeCompleteAllPass(round)) {
          round.setCurrentBid(new Bid({ is_pass: true }));
          round.setPhaseOpen(false);
        } else {
          round.setPhaseTalonShow(true);
        }
        break;
      case RoundPhase.TRADE_CYCLE_COMPLETE_TALON_VERIFIED:
        if (convention.give_up && isLikely(habits.offer)) {
          round.appendOffer(Offer.createGiveUp(round.current));
          yield round;
          round.confirmOffer();
        } else {
          const hand = StatePlayerUtils.getHandCards(round, round.current);
          const first = pick(hand);
          round.setDrop(Drop.create([first, pick(hand.filter((card) => card !== first))]));
        }
        break;
      case RoundPhase.TRADE_CYCLE_COMPLETE_DROP_COMMITED:
        round.setCurrentBid(contract());
        break;
      case RoundPhase.TRADE_REPLY_CYCLE_START:
        round.appendBidReply(BidReply.create(reply(), round.current));
        break;
      case RoundPhase.TRADE_REPLY_PHASE_SELECT:
        round.setPhaseOpen(
          StateTradeUtils.isWhistOpenForced(round) ||
            (!StateTradeUtils.isWhistClosedForced(round) && isLikely(0.5)),
        );
        break;
      default:
        if (round.isLastTurnRequiresConfirm) {
          round.confirmLastTurn();
        } else if (isLikely(habits.offer)) {
          round.appendOffer(offer());
          yield round;
          for (const voter of round.activeOffer?.pendingBy ?? []) round.voteOffer(voter, isLikely(0.5));
          yield round;
          round.confirmOffer();
        } else if (isLikely(habits.offer / 2)) {
          round.setSkipRoundTricks(skipped());
        } else {
          round.appendMove(pick(round.availableMoves));
        }
    }
  }
  yield round;
  round.setCompleteConfirmed();
  yield round;

  /** Distributes the remaining tricks at random. In all-pass play, a dummy gets none. */
  function skipped(): number[] {
    const counts = [0, 0, 0];
    const live = Player.ALL.filter((player) => !round.is_allpass || !PlayerUtils.isDummy(player, round));
    for (let rest = round.remainTricks; rest > 0; rest--) counts[pick(live)]++;
    return counts;
  }
}
