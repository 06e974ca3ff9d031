import { Offer } from '../model/Offer';
import type { Round } from '../model/Round';
import { RoundPhase } from '../model/RoundPhase';
import type { RoundResult } from '../model/RoundResult';
import { isDummy } from '../utils/PlayerUtils';
import * as StateOfferUtils from '../utils/StateOfferUtils';
import * as StateTradeUtils from '../utils/StateTradeUtils';

/** A misère's declarer does not settle in the first tricks. */
const FIRST_MISERE_OFFER = 5;

/**
 * The settlement that the results of the position agree on; none when they differ. Unless forced, only what the
 * seat to act would offer.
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

/** Whether a bot makes the offer: once in a deal, and only when its side gets all that is left. */
function shouldBotOffer(round: Round, { contract }: Offer): boolean {
  const { current, turn, is_misere, remainTricks } = round;
  const isDeclarer = current === round.player;
  if (round.is_allpass || turn >= 9 || isDummy(current, round)) return false;
  if (StateOfferUtils.isPlayerMadeOffer(round, current)) return false;
  if (isDeclarer && is_misere && turn < FIRST_MISERE_OFFER) return false;
  // A defender does not speak for another who plays as well.
  if (!isDeclarer && (round.phase === RoundPhase.WHIST_CLOSED || StateTradeUtils.isBothWhist(round)))
    return false;
  return contract === (isDeclarer === is_misere ? 0 : remainTricks);
}
