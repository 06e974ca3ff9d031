/*
 * Checks what each side writes for a single deal under different conventions and house rules. No
 * cards are played: `write` turns the short notation of a case into the input of a `ScoreSheet`,
 * starting from the preset of the convention, and reduces the results to the columns that change.
 * The contract, the tricks and the replies are passed on as given, so a case has to make sure that
 * they fit together.
 */
import { expect, test } from 'vitest';
import { Bid } from '../../core/model/Bid';
import { BidReply } from '../../core/model/BidReply';
import { Convention } from '../../core/model/Convention';
import type { ConventionName } from '../../core/model/ConventionName';
import { getPreset } from '../../core/model/convention/ConventionConfig';
import type { ConventionOptions } from '../../core/model/convention/ConventionOptions';
import type { BySide } from '../game/BySide';
import { Side } from '../game/Side';
import * as RoundUtils from '../game/utils/RoundUtils';
import type { PoolAmounts } from './PoolSideResult';
import { ScoreSheet } from './ScoreSheet';

interface Deal {
  /** The contract and the declarer's seat, as in "007 0". */
  readonly bid: string;
  /**
   * Tricks by seat, beginning with seat 0. A fourth number stands for the player who sits out at a
   * table of four. `write` fills it with 0 if it is left out.
   */
  readonly tricks: readonly number[];
  /** The replies of the two defenders, in the order of their seats. */
  readonly replies?: string;
  /**
   * No tricks are counted in such a deal, so its price is fixed: a seven given up costs 12 in the
   * heap under Sochi, as much as three missing tricks at 4 each.
   */
  readonly isGiveUp?: boolean;
  /**
   * The factor for an all-pass deal, 1 if left out. With 2, six tricks cost 12 instead of 6 in the
   * heap under Sochi. Under Rostov the pool point becomes 2, but the whists for four and six
   * tricks stay at 4 * 5 = 20 and 6 * 5 = 30.
   */
  readonly multiplier?: number;
  /**
   * Options that replace those of the preset. With amnesty, for example, the lowest number of
   * tricks is taken off everybody's: 2, 3 and 5 become 0, 1 and 3.
   */
  readonly rules?: Partial<ConventionOptions>;
}

/**
 * A side that writes nothing still appears, with an empty object. A side that isn't at the table
 * is absent, such as West in a game of two.
 */
type Lines = BySide<Partial<PoolAmounts>>;

/** Returns what each side adds to the score sheet for a deal, with only the columns that change. */
function write(name: ConventionName, deal: Deal): Lines {
  const [text, declarer] = deal.bid.split(' ');
  const owner = declarer === undefined ? undefined : Number(declarer);
  // Splitting an empty text gives one empty string. Without the filter, a deal with no replies
  // would count as one in which both defenders passed.
  const replies = (deal.replies ?? '').split(' ').filter(Boolean);
  // The cards are always held by seats 0 to 2, whatever the number of players. If nobody is the
  // declarer, all three seats stay in the list, and their replies are undefined.
  const defenders = [0, 1, 2].filter((seat) => seat !== owner);
  const convention = new Convention({ ...getPreset(name), ...deal.rules });
  const sides = Side.ofTable(convention.numPlayers);
  // The flags follow from the replies: "passconfirm halfwhist" counts as both passing because
  // nobody says "whist", while "whist pass" sets neither flag.
  const sheet = new ScoreSheet({
    config: {
      current_bid: Bid.create(text, owner),
      tricks: [...deal.tricks, 0].slice(0, 4),
      is_giveup: deal.isGiveUp ?? false,
      is_both_pass: replies.length > 0 && !replies.includes('whist'),
      is_both_whist: replies.join() === 'whist,whist',
      bidReply: new Map(defenders.map((seat, i) => [seat, BidReply.create(replies[i], seat)])),
    },
    convention,
    passMultiplier: deal.multiplier ?? 1,
    sides,
    players: sides.map((side) => RoundUtils.toPlayer(side, convention.numPlayers, 0)),
    poolBySide: {},
  });
  return Object.fromEntries(
    Object.entries(sheet.results).map(([side, line]) => [
      side,
      Object.fromEntries(Object.entries(line).filter(([, amount]) => amount !== 0)),
    ]),
  );
}

/**
 * South is two tricks short of a seven, which costs 2 * 4 = 8 in the heap and gives each opponent
 * 8 whists. Tricks bring 4 whists each: if both defenders whist, West writes 8 + 3 * 4 = 20 and
 * East 8 + 2 * 4 = 16. If West whists alone, all five tricks are West's: 8 + 5 * 4 = 28, and East
 * keeps 8. Sharing splits the 20 for tricks, so both write 18.
 */
const failedSeven = { bid: '007 0', tricks: [5, 3, 2] };

// The amounts depend on the contract: 2 for a six, 4 for a seven, 6 for an eight, 8 for a nine and
// 10 for a ten or a misère. A six made thus adds 2 to the pool, and two tricks against it bring 2
// * 2 = 4 whists. A defender's missing trick costs half the amount, as in the eight with 6 / 2 =
// 3, but the full 8 against a nine. Leningrad doubles heap and whists.
test.each<[string, ConventionName, Deal, Lines]>([
  [
    'a six made against two whists',
    'Sochi',
    { bid: '006 0', tricks: [6, 2, 2], replies: 'whist whist' },
    { South: { pool: 2 }, West: { whistPrev: 4 }, East: { whistNext: 4 } },
  ],
  [
    'a defender takes too few tricks',
    'Sochi',
    { bid: '006 0', tricks: [7, 1, 2], replies: 'whist whist' },
    { South: { pool: 2 }, West: { whistPrev: 2, heap: 1 }, East: { whistNext: 4 } },
  ],
  [
    'with responsible whist, a defender who takes too few tricks pays twice as much',
    'Sochi',
    { bid: '006 0', tricks: [7, 1, 2], replies: 'whist whist', rules: { responsible: true } },
    { South: { pool: 2 }, West: { whistPrev: 2, heap: 2 }, East: { whistNext: 4 } },
  ],
  [
    'no trick against an eight: the second defender pays',
    'Sochi',
    { bid: '008 1', tricks: [0, 10, 0], replies: 'whist whist' },
    { South: { heap: 3 }, West: { pool: 6 }, East: {} },
  ],
  [
    'one trick against an eight is enough, whoever takes it',
    'Sochi',
    { bid: '008 1', tricks: [0, 9, 1], replies: 'whist whist' },
    { South: {}, West: { pool: 6 }, East: { whistPrev: 6 } },
  ],
  [
    'against a nine, the whole penalty always applies',
    'Sochi',
    { bid: '009 1', tricks: [0, 10, 0], replies: 'whist whist' },
    { South: { heap: 8 }, West: { pool: 8 }, East: {} },
  ],
  [
    'a defender who whists alone writes whists for the tricks of both',
    'Sochi',
    { bid: '007 0', tricks: [7, 2, 1], replies: 'whist pass' },
    { South: { pool: 4 }, West: { whistPrev: 12 }, East: {} },
  ],
  [
    'a defender who whists alone pays for the missing tricks of both',
    'Sochi',
    { bid: '006 0', tricks: [8, 1, 1], replies: 'whist pass' },
    { South: { pool: 2 }, West: { whistPrev: 4, heap: 2 }, East: {} },
  ],
  [
    'a seven failed against one whist',
    'Sochi',
    { ...failedSeven, replies: 'whist pass' },
    { South: { heap: 8 }, West: { whistPrev: 28 }, East: { whistNext: 8 } },
  ],
  [
    'a seven failed against one whist, if the defenders share their whists',
    'Sochi',
    { ...failedSeven, replies: 'whist pass', rules: { gentlemen: true } },
    { South: { heap: 8 }, West: { whistPrev: 18 }, East: { whistNext: 18 } },
  ],
  [
    'a seven failed against two whists',
    'Sochi',
    { ...failedSeven, replies: 'whist whist' },
    { South: { heap: 8 }, West: { whistPrev: 20 }, East: { whistNext: 16 } },
  ],
  [
    'a seven failed against two whists under Leningrad',
    'Leningrad',
    { ...failedSeven, replies: 'whist whist' },
    { South: { heap: 16 }, West: { whistPrev: 40 }, East: { whistNext: 32 } },
  ],
  [
    'the player who sits out gets whists for missing tricks, too',
    'Sochi',
    { ...failedSeven, replies: 'whist whist', rules: { numPlayers: 4 } },
    { South: { heap: 8 }, West: { whistPrev: 20 }, North: { whistCross: 16 }, East: { whistNext: 8 } },
  ],
  [
    'two players: the dummy writes nothing',
    'Sochi',
    { ...failedSeven, replies: 'pass whist', rules: { numPlayers: 2 } },
    { South: { heap: 8 }, North: { whistCross: 28 } },
  ],
  [
    'a checked ten brings no whists',
    'Sochi',
    { bid: '010 0', tricks: [9, 1, 0], replies: 'whist whist', rules: { check_10: true } },
    { South: { heap: 10 }, West: {}, East: {} },
  ],
  [
    'a misère made',
    'Sochi',
    { bid: 'misere 0', tricks: [0, 4, 6], replies: 'whist whist' },
    { South: { pool: 10 }, West: {}, East: {} },
  ],
  [
    'a misère failed',
    'Sochi',
    { bid: 'misere 0', tricks: [2, 4, 4], replies: 'whist whist' },
    { South: { heap: 20 }, West: {}, East: {} },
  ],
  [
    'a misère failed under Leningrad',
    'Leningrad',
    { bid: 'misere 0', tricks: [2, 4, 4], replies: 'whist whist' },
    { South: { heap: 40 }, West: {}, East: {} },
  ],
  [
    'a seven given up',
    'Sochi',
    { bid: '007 0', tricks: [0, 0, 0], isGiveUp: true },
    { South: { heap: 12 }, West: {}, East: {} },
  ],
  [
    'a seven given up under Leningrad',
    'Leningrad',
    { bid: '007 0', tricks: [0, 0, 0], isGiveUp: true },
    { South: { heap: 24 }, West: {}, East: {} },
  ],
  [
    'nobody whists',
    'Sochi',
    { bid: '009 0', tricks: [0, 0, 0], replies: 'pass pass' },
    { South: { pool: 8 }, West: {}, East: {} },
  ],
  [
    'half-whist',
    'Sochi',
    { bid: '006 0', tricks: [0, 0, 0], replies: 'passconfirm halfwhist' },
    { South: { pool: 2 }, West: {}, East: { whistNext: 4 } },
  ],
  [
    'all-pass',
    'Sochi',
    { bid: 'pass', tricks: [0, 4, 6] },
    { South: { pool: 1 }, West: { heap: 4 }, East: { heap: 6 } },
  ],
  [
    'all-pass with doubled scores',
    'Sochi',
    { bid: 'pass', tricks: [0, 4, 6], multiplier: 2 },
    { South: { pool: 2 }, West: { heap: 8 }, East: { heap: 12 } },
  ],
  [
    'all-pass under Leningrad',
    'Leningrad',
    { bid: 'pass', tricks: [0, 4, 6] },
    { South: { pool: 2 }, West: { heap: 8 }, East: { heap: 12 } },
  ],
  [
    'all-pass under Rostov, where only the pool is doubled',
    'Rostov',
    { bid: 'pass', tricks: [0, 4, 6], multiplier: 2 },
    { South: { pool: 2, whistNext: 20, whistPrev: 30 }, West: {}, East: {} },
  ],
  [
    'two with the fewest tricks share the whists',
    'Rostov',
    { bid: 'pass', tricks: [2, 2, 6] },
    { South: { whistPrev: 15 }, West: { whistNext: 15 }, East: {} },
  ],
  [
    'without amnesty',
    'Sochi',
    { bid: 'pass', tricks: [2, 3, 5] },
    { South: { heap: 2 }, West: { heap: 3 }, East: { heap: 5 } },
  ],
  [
    'with amnesty',
    'Sochi',
    { bid: 'pass', tricks: [2, 3, 5], rules: { pass_amnesty: true } },
    { South: {}, West: { heap: 1 }, East: { heap: 3 } },
  ],
  [
    'a trick that the talon takes counts for the player who sits out',
    'Sochi',
    { bid: 'pass', tricks: [1, 4, 4, 1], rules: { numPlayers: 4 } },
    { South: { heap: 1 }, West: { heap: 4 }, North: { heap: 4 }, East: { heap: 1 } },
  ],
  [
    'a player who sits out without a trick gets no pool, but there is no amnesty either',
    'Sochi',
    { bid: 'pass', tricks: [2, 3, 5, 0], rules: { numPlayers: 4, pass_amnesty: true } },
    { South: { heap: 2 }, West: { heap: 3 }, North: { heap: 5 }, East: {} },
  ],
])('%s', (_, name, deal, expected) => {
  expect(write(name, deal)).toEqual(expected);
});
