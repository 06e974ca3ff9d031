import { Bid } from '../../model/Bid';
import type { RoundSnapshot } from '../../model/RoundSnapshot';
import { getAverage } from '../../utils/ArrayUtils';
import * as StatePlayerUtils from '../../utils/StatePlayerUtils';
import * as StateResultUtils from '../../utils/StateResultUtils';
import type { SolveOptions } from '../bs/BridgeService';
import { dealHidden } from '../dealHidden';
import { listDrops } from '../listDrops';
import { asContract } from './ContractForecast';
import * as TradeTools from './TradeTools';

/** Number of random layouts of the talon and the hidden hands. */
const LAYOUTS = 20;
/** If a hand expects to take more tricks than this, `isMisere` refuses it without solving any layouts. */
const MAX_HAND_TRICKS = 1.2;
/**
 * `isMisere` only accepts a misère that takes fewer tricks than this on average. Each trick costs as much as
 * a misère without tricks gains.
 */
const MAX_AVERAGE_TRICKS = 0.5;

/**
 * Whether the current player should bid a misère: solves it for several random layouts of the other cards.
 */
export async function isMisere(round: RoundSnapshot, options: SolveOptions): Promise<boolean> {
  const hand = StatePlayerUtils.getDeal(round, round.current);
  if (TradeTools.calcHandWeight(hand, false).drop_mean > MAX_HAND_TRICKS) return false;
  const bid = Bid.createMisere(round.current);
  const tasks = dealHidden(round, LAYOUTS).map((layout) => {
    const twelve = [...hand, ...layout.talon].sort((a, b) => a - b);
    return { round: asContract(layout, bid, listDrops(bid, twelve).dropFiltered[0]) };
  });
  const results = await StateResultUtils.calcMany(tasks, options);
  const tricks = results.filter(({ isUnsolved }) => !isUnsolved).map(({ contract }) => contract);
  return tricks.length > 0 && getAverage(tricks) < MAX_AVERAGE_TRICKS;
}
