/*
 * Checks `adjust` on single deals at tables of two to four sides. A case lists the pools before
 * the deal and what each side has earned, and the test expects one row of columns for each side.
 * The sequence of `Side.ofTable` ties the numbers together: in each list, the entry at index i
 * belongs to the side at index i.
 */
import { expect, test } from 'vitest';
import { Convention } from '../../core/model/Convention';
import type { ConventionName } from '../../core/model/ConventionName';
import { getPreset } from '../../core/model/convention/ConventionConfig';
import { Side } from '../game/Side';
import { adjust } from './AdjustmentModel';
import { NO_POINTS, type PoolAmounts } from './PoolSideResult';

/** Pool, heap, and the whists against the next, the previous and the opposite side. */
type Line = readonly [number, number, number, number, number];

/**
 * Turns named columns into a tuple, so that a case can show a whole side in one row. The sequence
 * must match `Line`.
 */
const toLine = ({ pool, heap, whistNext, whistPrev, whistCross }: PoolAmounts): Line => [
  pool,
  heap,
  whistNext,
  whistPrev,
  whistCross,
];

interface Case {
  readonly name?: ConventionName;
  readonly pools: readonly number[];
  /**
   * Only pool points are earned. The other columns start at 0, so any whists or heap points in
   * `lines` come from the sharing.
   */
  readonly gains: readonly number[];
  readonly lines: readonly Line[];
}

// In the last case the pools hold up to 11. South has an excess of 10 + 4 - 11 = 3 and West of 9 +
// 4 - 11 = 2. Neither has room for the other's points, so East gets 3 + 2 = 5.
test.each<[string, Case]>([
  [
    'the others share the excess, beginning with the fullest pool',
    {
      pools: [10, 9, 5],
      gains: [6, 0, 0],
      lines: [
        [1, 0, 20, 30, 0],
        [2, 0, 0, 0, 0],
        [3, 0, 0, 0, 0],
      ],
    },
  ],
  [
    'if all pools are full, the excess reduces the heap',
    {
      pools: [11, 11, 11],
      gains: [2, 0, 0],
      lines: [
        [0, -2, 0, 0, 0],
        [0, 0, 0, 0, 0],
        [0, 0, 0, 0, 0],
      ],
    },
  ],
  [
    'a pool that is just full has no excess',
    {
      pools: [9, 0, 0],
      gains: [2, 0, 0],
      lines: [
        [2, 0, 0, 0, 0],
        [0, 0, 0, 0, 0],
        [0, 0, 0, 0, 0],
      ],
    },
  ],
  [
    'of two equally full pools, that of the earlier side comes first',
    {
      pools: [11, 8, 8, 10],
      gains: [0, 0, 0, 2],
      lines: [
        [0, 0, 0, 0, 0],
        [1, 0, 0, 0, 0],
        [0, 0, 0, 0, 0],
        [1, 0, 0, 0, 10],
      ],
    },
  ],
  [
    'what the others have no room for reduces the heap',
    {
      pools: [11, 10],
      gains: [10, 0],
      lines: [
        [0, -9, 0, 0, 10],
        [1, 0, 0, 0, 0],
      ],
    },
  ],
  [
    'under Leningrad, pools have no limit',
    {
      name: 'Leningrad',
      pools: [11, 3, 3],
      gains: [2, 0, 0],
      lines: [
        [2, 0, 0, 0, 0],
        [0, 0, 0, 0, 0],
        [0, 0, 0, 0, 0],
      ],
    },
  ],
  [
    'if two sides have an excess, the third gets both',
    {
      pools: [10, 9, 5],
      gains: [4, 4, 0],
      lines: [
        [1, 0, 0, 30, 0],
        [2, 0, 20, 0, 0],
        [5, 0, 0, 0, 0],
      ],
    },
  ],
])('%s', (_, { name = 'Sochi', pools, gains, lines }) => {
  const sides = Side.ofTable(pools.length);
  const convention = new Convention({ ...getPreset(name), numPlayers: pools.length });
  const adjusted = adjust({
    sideResults: Object.fromEntries(sides.map((side, i) => [side, { ...NO_POINTS, pool: gains[i] }])),
    poolBySide: Object.fromEntries(sides.map((side, i) => [side, pools[i]])),
    convention,
    sides,
  });
  expect(Object.values(adjusted).map(toLine)).toEqual(lines);
});
