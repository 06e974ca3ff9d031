import { Bid } from '../../model/Bid';
import type { Convention } from '../../model/Convention';
import type { Drop } from '../../model/Drop';
import { Player } from '../../model/Player';
import type { RoundSnapshot } from '../../model/RoundSnapshot';
import { getAverage } from '../../utils/ArrayUtils';
import * as StateResultUtils from '../../utils/StateResultUtils';
import * as StateTradeUtils from '../../utils/StateTradeUtils';
import * as StateUtils from '../../utils/StateUtils';
import type { SolveOptions } from '../bs/BridgeService';
import { dealHidden } from '../dealHidden';
import * as TradeTools from './TradeTools';

/** More tell hardly more. */
const LAYOUTS = 40;
const COUNTS = [6, 7, 8, 9, 10];
/** A contract above the estimate has to be made in this share of the layouts. */
const SURE = 0.95;

/**
 * The contract of a declarer who has laid his cards away: the one that brings him most whists on average when the
 * hidden hands are dealt anew many times. `estimate` is what the hand alone tells, and the answer where no layout can
 * be solved. Nothing lies below the trade.
 */
export async function chooseContract(
  round: RoundSnapshot,
  estimate: Bid,
  options: SolveOptions,
): Promise<Bid> {
  const { convention, drop, current: owner } = round;
  const highest = StateTradeUtils.getHighestBid(round);
  const layouts = dealHidden(round, LAYOUTS);
  const forecasts = await Promise.all(
    [...new Set([estimate.bs, highest.bs])].map(async (bs) => {
      const contract = new Bid({ bc: 10, bs, owner });
      const tasks = layouts.map((layout) => ({ round: asContract(layout, contract, drop!) }));
      const results = await StateResultUtils.calcMany(tasks, options);
      const tricks = results.filter(({ isUnsolved }) => !isUnsolved).map((result) => result.contract);
      return COUNTS.map((bc) => ({
        bid: new Bid({ bc, bs, owner }),
        chance: getAverage(tricks.map((taken) => (taken >= bc ? 1 : 0))),
        whists:
          tricks.length > 0
            ? getAverage(tricks.map((taken) => calcWhists(taken, bc, convention)))
            : -Infinity,
      }));
    }),
  );
  const [best] = forecasts
    .flat()
    .filter(({ bid, chance }) => bid.bc <= estimate.bc || chance >= SURE)
    .filter(({ bid, whists }) => whists > -Infinity && !StateTradeUtils.isGreater(highest, bid))
    .sort((a, b) => b.whists - a.whists);
  return best?.bid ?? estimate;
}

/** What a contract of `count` tricks brings, in whists, when it ends with `taken`. */
function calcWhists(taken: number, count: number, convention: Convention): number {
  if (taken < count) return -TradeTools.getWhistsLostForContract(taken, count, convention);
  const { contractFulfillToPool, poolToWhist, contractTrickToWhist } = convention;
  return contractFulfillToPool[count] * poolToWhist - (10 - taken) * contractTrickToWhist[count];
}

/** The deal before the first card, had the owner of the contract declared it. */
export function asContract(position: RoundSnapshot, contract: Bid, drop: Drop): RoundSnapshot {
  const [trade0, trade1, trade2] = Player.ALL.map((player) =>
    player === contract.owner ? contract : Bid.createPass(player),
  );
  const changes = { drop, current_bid: contract, trade0, trade1, trade2 };
  return StateUtils.evaluate(StateUtils.initial(position), changes).with({ is_phase_talon_show: true });
}
