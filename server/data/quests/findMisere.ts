import type { QuestDifficulty } from '../../../src/common/data/QuestData';
import { RoundRecord } from '../../../src/common/data/RoundRecord';
import { Bid } from '../../../src/core/model/Bid';
import { BidReply } from '../../../src/core/model/BidReply';
import { Card } from '../../../src/core/model/Card';
import { CardSet } from '../../../src/core/model/CardSet';
import { Convention } from '../../../src/core/model/Convention';
import type { Drop } from '../../../src/core/model/Drop';
import type { Seats } from '../../../src/core/model/Player';
import { RoundState } from '../../../src/core/model/RoundState';
import { Suit } from '../../../src/core/model/Suit';
import { DropService } from '../../../src/core/service/DropService';
import * as TradeTools from '../../../src/core/service/trade/TradeTools';
import * as StateUtils from '../../../src/core/utils/StateUtils';
import { type Deal, shuffle } from '../../../src/modules/game/DealService';
import { random } from '../../../src/platform/random';
import { judgeMisere, type Pause } from './judgeMisere';

/** The difficulties of the quests, from easy to hard. New deals are found for each of them in turn. */
export const DIFFICULTIES = [3, 2.25, 1.5] as const;

/**
 * For each difficulty, the lowest and highest chance that defenders who play at random force as many tricks
 * as perfect defenders would.
 */
const LUCK_RANGES: Readonly<Record<(typeof DIFFICULTIES)[number], readonly [least: number, most: number]>> = {
  3: [0.05, 0.15],
  2.25: [0.01, 0.05],
  1.5: [0.0003, 0.01],
};

/**
 * Maximum number of tricks that the declarer expects to take. With a worse hand, nobody would bid a misère.
 */
const MAX_EXPECTED_TRICKS = 1;

/**
 * Maximum number of tricks that the defenders can force the declarer to take. With a worse hand, nobody would
 * have bid a misère.
 */
const MAX_FORCED_TRICKS = 4;

export interface Misere {
  /**
   * The deal as the text of a `RoundRecord`. Seat 0 leads to the first trick, and seat 1 or 2 is the
   * declarer.
   */
  readonly round: string;
  /** The number of tricks that the defenders can force the declarer to take. */
  readonly goal: number;
  readonly difficulty: QuestDifficulty;
}

/**
 * Searches for a misère that the defenders can defeat, and that is as difficult as requested. Deals cards
 * again and again until one fits.
 */
export async function findMisere(difficulty: keyof typeof LUCK_RANGES, pause: Pause): Promise<Misere> {
  const [least, most] = LUCK_RANGES[difficulty];
  for (;;) {
    await pause();
    const player = random() < 0.5 ? 1 : 2;
    const deal = dealMisere(player);
    const drop = new DropService(Suit.NO_TRUMP, [], true).calc_drop([...deal[player], ...deal[3]], true)[0]!;
    const round = playTrade(deal, player, drop);
    const hands = round.hands.map(({ hand }) => CardSet.of(hand)) as unknown as Seats<CardSet>;
    const { goal, luck } = await judgeMisere(hands, player, pause);
    if (goal > 0 && goal <= MAX_FORCED_TRICKS && luck >= least && luck < most) {
      return { round: RoundRecord.write(StateUtils.serialize(round)), goal, difficulty };
    }
  }
}

/** Deals cards until a certain seat has a hand that is good enough for a misère. */
function dealMisere(player: 1 | 2): Deal {
  for (;;) {
    const cards = shuffle([...Card.CARDS]);
    const deal = [cards.slice(0, 10), cards.slice(10, 20), cards.slice(20, 30), cards.slice(30)] as const;
    if (TradeTools.isCleanMisere(deal[player], MAX_EXPECTED_TRICKS)) return deal;
  }
}

/**
 * Returns the deal at the moment when the first card has to be led: after the bidding, the drop and the
 * replies.
 */
function playTrade([player0, player1, player2, talon]: Deal, player: 1 | 2, drop: Drop): RoundState {
  const convention = Convention.createDefault('Sochi');
  const round = new RoundState({ convention, first_round: 0, player0, player1, player2, talon });
  for (const seat of [0, 1, 2]) round.appendBid(Bid.create(seat === player ? 'misere' : 'pass', seat));
  round.setPhaseTalonShow(true);
  round.setDrop(drop);
  round.setCurrentBid(Bid.createMisere(player));
  for (const seat of [0, 1, 2]) if (seat !== player) round.appendBidReply(BidReply.create('whist', seat));
  round.setPhaseOpen(true);
  return round;
}
