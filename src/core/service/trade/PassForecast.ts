import { Bid } from '../../model/Bid';
import { CardSet } from '../../model/CardSet';
import { Player } from '../../model/Player';
import type { RoundSnapshot } from '../../model/RoundSnapshot';
import { getAverage } from '../../utils/ArrayUtils';
import * as StatePlayerUtils from '../../utils/StatePlayerUtils';
import * as StateResultUtils from '../../utils/StateResultUtils';
import * as StateTradeUtils from '../../utils/StateTradeUtils';
import type { SolveOptions } from '../bs/BridgeService';
import { dealHidden } from '../dealHidden';
import { listDrops } from '../listDrops';
import { AllPassPlayout } from '../probe/AllPassPlayout';
import { asContract, calcWhists } from './ContractForecast';
import * as ContractService from './ContractService';
import * as TradeTools from './TradeTools';

const LAYOUTS = 40;
/** `preventAllPass` doesn't suggest a bid for a hand that expects fewer tricks than this. */
const MIN_HAND_TRICKS = 3;

/**
 * For a player whose hand is too weak for a bid: if the others have passed, another pass would start an
 * all-pass deal. Returns a bid of the lowest possible number of tricks if it costs less on average than that
 * deal, otherwise `undefined`. `multiplier` is the factor for the scores of the all-pass deal.
 */
export async function preventAllPass(
  round: RoundSnapshot,
  multiplier: number,
  options: SolveOptions,
): Promise<Bid | undefined> {
  const { current: owner, start_bid, convention } = round;
  const isLast = StateTradeUtils.getPrevBid(round).is_pass && StateTradeUtils.getPrePrevBid(round).is_pass;
  const weight = TradeTools.calcHandWeight(StatePlayerUtils.getDeal(round, owner), true);
  if (!isLast || convention.numPlayers === 2 || weight.take_mean < MIN_HAND_TRICKS) return undefined;

  const layouts = dealHidden(round, LAYOUTS);
  const passTricks = countPassTricks(round, layouts);
  const passWhists = -TradeTools.getWhistsLostForAllpass(passTricks, multiplier, convention);
  const results = await StateResultUtils.calcMany(
    layouts.map((layout) => ({ round: playLowest(layout) })),
    options,
  );
  const whists = results
    .filter(({ isUnsolved }) => !isUnsolved)
    .map(({ contract }) => calcWhists(contract, start_bid.bc, convention));
  if (whists.length === 0 || getAverage(whists) <= passWhists) return undefined;
  return new Bid({ bc: start_bid.bc, bs: ContractService.getTrump(weight), owner });
}

/**
 * Returns the layout as if the current player had become declarer with a contract of the lowest possible
 * number of tricks. The trumps are the best suit that the player has together with the talon.
 */
function playLowest(layout: RoundSnapshot): RoundSnapshot {
  const { current: owner, talon, start_bid } = layout;
  const twelve = [...StatePlayerUtils.getDeal(layout, owner), ...talon].sort((a, b) => a - b);
  const bs = ContractService.getTrump(TradeTools.calcHandWeight(twelve, true));
  const contract = new Bid({ bc: start_bid.bc, bs, owner });
  return asContract(layout, contract, listDrops(contract, twelve).dropFiltered[0]);
}

/** Average number of tricks that the current player takes in the all-pass deal if they pass, too. */
function countPassTricks(round: RoundSnapshot, layouts: readonly RoundSnapshot[]): number {
  const passed = round.with({
    trade: [Bid.createPass(0), Bid.createPass(1), Bid.createPass(2)],
    current_bid: new Bid({ is_pass: true }),
    is_phase_open: false,
  });
  const playout = new AllPassPlayout(passed, 0, () => 0);
  const tricks = layouts.map((layout) => {
    const hands = Player.ALL.map((player) => CardSet.of(StatePlayerUtils.getDeal(layout, player)));
    return playout.play({ hands, talon: layout.talon }, undefined, round.current);
  });
  return getAverage(tricks);
}
