import { Offer } from '../model/Offer';
import type { Round } from '../model/Round';
import { RoundPhase } from '../model/RoundPhase';
import type { RoundResult } from '../model/RoundResult';
import { isDummy } from '../utils/PlayerUtils';
import * as StateOfferUtils from '../utils/StateOfferUtils';
import * as StateTradeUtils from '../utils/StateTradeUtils';

/** Number of tricks that must have been taken before a bot offers to end its own misère. */
const FIRST_MISERE_OFFER = 5;

/**
 * Creates an offer to end the deal if all solved results give the same number of tricks. Returns `undefined`
 * if they differ, if none is solved or, unless `force` is set, if a bot wouldn't make this offer now.
 */
export function calc(round: Round, results: readonly RoundResult[], force = false): Offer | undefined {
  const [contract, ...others] = new Set(
    results.filter(({ isUnsolved }) => !isUnsolved).map((result) => result.contract),
  );
  if (contract === undefined || others.length > 0) return undefined;

  const target = round.player ?? round.current;
  const offer = new Offer({
    turn: round.turn,
    contract,
    displayContract: contract + round.tricks[target],
    owner: round.current,
    target,
    requiredAccept: StateOfferUtils.getRequiredAccept(round),
  });
  return force || shouldBotOffer(round, offer) ? offer : undefined;
}

/** A bot makes at most one offer per seat and deal, and only if the deal can't end any better for it. */
function shouldBotOffer(round: Round, { contract }: Offer): boolean {
  const { current, turn, is_misere, remainTricks } = round;
  const isDeclarer = current === round.player;
  if (round.is_allpass || turn >= 9 || isDummy(current, round)) return false;
  if (StateOfferUtils.isPlayerMadeOffer(round, current)) return false;
  if (isDeclarer && is_misere && turn < FIRST_MISERE_OFFER) return false;
  // If both defenders play their own cards, a bot doesn't make an offer for both of them.
  if (!isDeclarer && (round.phase === RoundPhase.WHIST_CLOSED || StateTradeUtils.isBothWhist(round)))
    return false;
  return contract === (isDeclarer === is_misere ? 0 : remainTricks);
}
