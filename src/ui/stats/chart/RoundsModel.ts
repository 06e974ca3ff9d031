import { computed } from 'mobx';
import { Bid } from '../../../core/model/Bid';
import { BidType } from '../../../core/model/BidType';
import type { GameStats, RoundStats } from '../../../modules/persistence/data/GameStats';
import { once } from '../../../modules/utils/once';
import { RoundSpreadModel } from './RoundSpreadModel';

export interface GamesInput {
  readonly allStats: readonly GameStats[];
  /** Whether the statistics are only about the game in progress. Otherwise they are about all games. */
  readonly isCurrentGame?: boolean;
}

/** The deals that the statistics are about. */
export class RoundsModel {
  constructor(readonly input: GamesInput) {}

  @computed get rounds(): readonly RoundStats[] {
    return this.input.allStats.flatMap((game) => game.rounds);
  }

  @computed get roundsByContract(): ReadonlyMap<BidType, readonly RoundStats[]> {
    const byContract = new Map<BidType, RoundStats[]>(BidType.ALL.map((type) => [type, []]));
    for (const round of this.rounds) byContract.get(bidType(round.current_bid))!.push(round);
    return byContract;
  }

  @once get roundsSpreadAll(): RoundSpreadModel {
    return new RoundSpreadModel(this);
  }
}

const types = new Map<string, BidType>();

/**
 * Returns the type of a bid in text form, or "not_set" if it can't be read. Results are kept, because
 * thousands of deals share only a few different bids.
 */
export function bidType(bid = ''): BidType {
  const type = types.get(bid) ?? readType(bid);
  types.set(bid, type);
  return type;
}

function readType(bid: string): BidType {
  try {
    return Bid.create(bid).type;
  } catch {
    return 'not_set';
  }
}
