import { Bid } from '../../src/core/model/Bid';
import { BidReply } from '../../src/core/model/BidReply';
import { Convention } from '../../src/core/model/Convention';
import type { ConventionName } from '../../src/core/model/ConventionName';
import { getPreset } from '../../src/core/model/convention/ConventionConfig';
import { BySide } from '../../src/modules/game/BySide';
import { Side } from '../../src/modules/game/Side';
import * as RoundUtils from '../../src/modules/game/utils/RoundUtils';
import { PoolRoundResult } from '../../src/modules/pool/PoolRoundResult';

interface ExampleDeal {
  /** The contract: "006" for six spades, "misere", or "pass" for all-pass. */
  readonly bid: string;
  readonly by?: Side;
  /** The defenders who whist. The others pass. */
  readonly whist?: readonly Side[];
  /** The number of tricks of each side, in playing order. */
  readonly tricks: readonly number[];
}

interface Example {
  readonly rules: ConventionName;
  readonly numPlayers: 2 | 3 | 4;
  readonly pool: number;
  readonly deals: readonly ExampleDeal[];
}

const threePlayers = {
  rules: 'Sochi',
  numPlayers: 3,
  pool: 10,
  deals: [
    { bid: '106', by: 'South', whist: ['West'], tricks: [6, 3, 1] },
    { bid: '307', by: 'West', whist: ['South', 'East'], tricks: [1, 7, 2] },
    { bid: 'pass', tricks: [2, 3, 5] },
    { bid: '208', by: 'East', whist: ['West'], tricks: [1, 1, 8] },
    { bid: '306', by: 'East', whist: ['South', 'West'], tricks: [3, 2, 5] },
    { bid: '207', by: 'South', whist: ['East'], tricks: [8, 1, 1] },
    { bid: '308', by: 'West', whist: ['South'], tricks: [1, 9, 0] },
    { bid: 'pass', tricks: [1, 4, 5] },
    { bid: '307', by: 'South', whist: ['West'], tricks: [7, 2, 1] },
    { bid: '406', by: 'East', whist: ['South', 'West'], tricks: [2, 2, 6] },
    { bid: '306', by: 'East', whist: ['West'], tricks: [1, 3, 6] },
  ],
} satisfies Example;

/** The example games in the articles on the score sheet. The keys are the names of their pictures. */
export const examples = {
  pool: { ...threePlayers, deals: threePlayers.deals.slice(0, 5) },
  pool_3: threePlayers,
  pool_4: {
    rules: 'Leningrad',
    numPlayers: 4,
    pool: 5,
    deals: [
      // With four players, one sits out each deal: first East, then South, West and North.
      { bid: '107', by: 'South', whist: ['North'], tricks: [7, 1, 2, 0] },
      { bid: 'pass', tricks: [1, 4, 2, 3] },
      { bid: '308', by: 'East', whist: ['South'], tricks: [1, 0, 1, 8] },
      { bid: '206', by: 'West', whist: ['South', 'East'], tricks: [2, 6, 0, 2] },
      { bid: '007', by: 'North', whist: ['South'], tricks: [2, 2, 6, 0] },
      { bid: '306', by: 'West', whist: ['North', 'East'], tricks: [0, 6, 2, 2] },
      { bid: '208', by: 'South', whist: ['East'], tricks: [8, 0, 1, 1] },
    ],
  },
  pool_2: {
    rules: 'Sochi',
    numPlayers: 2,
    pool: 10,
    deals: [
      { bid: '107', by: 'South', whist: ['North'], tricks: [7, 3] },
      { bid: 'pass', tricks: [4, 6] },
      { bid: '308', by: 'North', whist: ['South'], tricks: [3, 7] },
      { bid: 'misere', by: 'North', whist: ['South'], tricks: [10, 0] },
      { bid: '206', by: 'South', whist: ['North'], tricks: [6, 4] },
      { bid: '407', by: 'South', whist: ['North'], tricks: [8, 2] },
    ],
  },
} satisfies Record<string, Example>;

/** Computes the score sheet of a game. */
export function scoreExample({ rules, numPlayers, pool, deals }: Example) {
  const convention = new Convention({ ...getPreset(rules), numPlayers, pool });
  const sides = Side.ofTable(numPlayers);
  const results: PoolRoundResult[] = [];

  for (const [roundNum, { bid, by, whist = [], tricks }] of deals.entries()) {
    const players = sides.map((side) => RoundUtils.toPlayer(side, numPlayers, roundNum));
    const seat = (side: Side) => players[sides.indexOf(side)];
    const reply = (side: Side) =>
      BidReply.create(side === by ? undefined : whist.includes(side) ? 'whist' : 'pass', seat(side));
    results.push(
      new PoolRoundResult({
        gameId: undefined,
        config: {
          current_bid: Bid.create(bid, by && seat(by)),
          tricks: [0, 1, 2, 3].map((player) => tricks[players.indexOf(player)] ?? 0),
          is_giveup: false,
          is_both_pass: by !== undefined && bid !== 'misere' && whist.length === 0,
          is_both_whist: whist.length === 2,
          bidReply: new Map(sides.map((side) => [seat(side), reply(side)])),
        },
        convention,
        passMultiplier: 1,
        sides,
        players,
        previous: results.at(-1),
        decimalPlaces: 0,
      }),
    );
  }

  const { totals, scores } = results.at(-1)!;
  return {
    convention,
    sides,
    resultListBySide: BySide.create(sides, (side) => results.map((result) => result.results[side]!)),
    resultsBySide: totals,
    sumScoresBySide: scores,
  };
}
