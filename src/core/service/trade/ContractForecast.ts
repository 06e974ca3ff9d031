import { Bid } from '../../model/Bid';
import { Card } from '../../model/Card';
import type { Convention } from '../../model/Convention';
import type { Drop } from '../../model/Drop';
import { Player } from '../../model/Player';
import type { RoundSnapshot } from '../../model/RoundSnapshot';
import { Suit } from '../../model/Suit';
import { getAverage } from '../../utils/ArrayUtils';
import * as StatePlayerUtils from '../../utils/StatePlayerUtils';
import * as StateResultUtils from '../../utils/StateResultUtils';
import * as StateTradeUtils from '../../utils/StateTradeUtils';
import * as StateUtils from '../../utils/StateUtils';
import type { SolveOptions } from '../bs/BridgeService';
import { dealHidden } from '../dealHidden';
import { listDrops } from '../listDrops';
import * as TradeTools from './TradeTools';

/** Number of random layouts. More of them would hardly change the answer. */
const LAYOUTS = 40;
const TRICK_COUNTS = [6, 7, 8, 9, 10];
/** A contract counts as sure if it is made in at least this share of the layouts. */
const SURE_CHANCE = 0.95;

interface Forecast {
  readonly bid: Bid;
  /** The share of the layouts in which the contract is made, 0 to 1. */
  readonly chance: number;
  /** What the declarer gains on average, in whists. */
  readonly whists: number;
}

/**
 * Chooses the contract after the drop: of those that `findBest` considers, the one that gains the most whists
 * on average over many random layouts of the hidden hands. It is never lower than the declarer's last bid. If
 * no layout can be solved, returns `estimate`, the contract that the hand alone suggests.
 */
export async function chooseContract(
  round: RoundSnapshot,
  estimate: Bid,
  options: SolveOptions,
): Promise<Bid> {
  const suits = [estimate.bs, StateTradeUtils.getHighestBid(round).bs];
  // Even if the hand suggests playing without trumps, its longest suit may gain more as trumps.
  if (estimate.bs === Suit.NO_TRUMP) suits.push(findLongestSuit(round));
  return (await findBest(round, suits, estimate.bc, options))?.bid ?? estimate;
}

/**
 * Looks for a contract that costs a declarer less than giving up. Returns `undefined` if there is none. Can
 * be called before or after the drop.
 */
export async function avoidGivingUp(round: RoundSnapshot, options: SolveOptions): Promise<Bid | undefined> {
  const { bc } = StateTradeUtils.getHighestBid(round);
  const best = await findBest(round, [...Suit.ALL, Suit.NO_TRUMP], bc, options);
  const { contractTrickToHeap, heapToWhist } = round.convention;
  const price = 3 * contractTrickToHeap[bc] * heapToWhist;
  return best && best.whists > -price ? best.bid : undefined;
}

/**
 * Finds the best contract in the given suits. Contracts for more than `count` tricks are only considered if
 * they are sure to be made.
 */
async function findBest(
  round: RoundSnapshot,
  suits: readonly Suit[],
  count: number,
  options: SolveOptions,
): Promise<Forecast | undefined> {
  const highest = StateTradeUtils.getHighestBid(round);
  const layouts = dealHidden(round, LAYOUTS);
  const forecasts = await Promise.all(
    [...new Set(suits)].map((suit) => forecastSuit(round, layouts, suit, options)),
  );
  const [best] = forecasts
    .flat()
    .filter(({ bid, chance }) => bid.bc <= count || chance >= SURE_CHANCE)
    .filter(({ bid }) => !StateTradeUtils.isGreater(highest, bid))
    .sort((a, b) => b.whists - a.whists);
  return best;
}

/** Forecasts the contracts of six to ten tricks in one suit. The list is empty if no layout can be solved. */
async function forecastSuit(
  round: RoundSnapshot,
  layouts: readonly RoundSnapshot[],
  bs: Suit,
  options: SolveOptions,
): Promise<Forecast[]> {
  const { current: owner, convention } = round;
  const contract = new Bid({ bc: 10, bs, owner });
  const drop = round.drop ?? listDrops(contract, StatePlayerUtils.getHandCards(round, owner)).dropFiltered[0];
  const tasks = layouts.map((layout) => ({ round: asContract(layout, contract, drop) }));
  const results = await StateResultUtils.calcMany(tasks, options);
  const tricks = results.filter(({ isUnsolved }) => !isUnsolved).map((result) => result.contract);
  if (tricks.length === 0) return [];
  return TRICK_COUNTS.map((bc) => ({
    bid: new Bid({ bc, bs, owner }),
    chance: getAverage(tricks.map((taken) => (taken >= bc ? 1 : 0))),
    whists: getAverage(tricks.map((taken) => calcWhists(taken, bc, convention))),
  }));
}

/** Returns the longest suit of the current player's hand, or the first one if several are equally long. */
function findLongestSuit(round: RoundSnapshot): Suit {
  const hand = StatePlayerUtils.getHandCards(round, round.current);
  const lengths = Suit.ALL.map((suit) => Card.ofSuit(hand, suit).length);
  return lengths.indexOf(Math.max(...lengths));
}

/**
 * Calculates the declarer's gain for taking `taken` tricks in a contract of `count` tricks, in whists.
 * Negative for a loss.
 */
export function calcWhists(taken: number, count: number, convention: Convention): number {
  if (taken < count) return -TradeTools.getWhistsLostForContract(taken, count, convention);
  const { contractFulfillToPool, poolToWhist, contractTrickToWhist } = convention;
  return contractFulfillToPool[count] * poolToWhist - (10 - taken) * contractTrickToWhist[count];
}

/**
 * Returns the deal as if the owner of `contract` had won the bidding with it and made this drop. Nobody has
 * played a card yet.
 */
export function asContract(position: RoundSnapshot, contract: Bid, drop: Drop): RoundSnapshot {
  const [trade0, trade1, trade2] = Player.ALL.map((player) =>
    player === contract.owner ? contract : Bid.createPass(player),
  );
  const changes = { drop, current_bid: contract, trade0, trade1, trade2 };
  return StateUtils.evaluate(StateUtils.initial(position), changes).with({ is_phase_talon_show: true });
}
