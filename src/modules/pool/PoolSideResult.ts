import type { Side } from '../game/Side';

/** Points in the columns that one side has on the score sheet. `ScoreSheet` explains the columns. */
export interface PoolAmounts {
  readonly pool: number;
  readonly heap: number;
  /** Whists against the side that plays after this one. */
  readonly whistNext: number;
  /** Whists against the side that plays before this one. */
  readonly whistPrev: number;
  /** Whists against the opposite side. */
  readonly whistCross: number;
}

export type PoolColumn = keyof PoolAmounts;

export const NO_POINTS: PoolAmounts = { pool: 0, heap: 0, whistNext: 0, whistPrev: 0, whistCross: 0 };

/** What one side adds to the score sheet for a deal. */
export interface PoolSideResult extends PoolAmounts {
  readonly side: Side;
  /** How much the side's score changes with this deal, in whists. */
  readonly score: number;
}

type Amounts = { readonly [Name in PoolColumn | 'score']?: number | null };

export const PoolSideResult = {
  /** Replaces missing values by 0, because results from the game server may lack some. */
  create: (line: Amounts & { readonly side: Side }): PoolSideResult => ({
    side: line.side,
    pool: line.pool ?? 0,
    heap: line.heap ?? 0,
    whistNext: line.whistNext ?? 0,
    whistPrev: line.whistPrev ?? 0,
    whistCross: line.whistCross ?? 0,
    score: line.score ?? 0,
  }),
};
