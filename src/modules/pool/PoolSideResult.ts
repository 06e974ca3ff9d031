import type { Side } from '../game/Side';

/** What a side writes into its columns of the score sheet. */
export interface PoolAmounts {
  readonly pool: number;
  readonly heap: number;
  /** Whists on the side that plays after this one. */
  readonly whistNext: number;
  /** Whists on the side that plays before this one. */
  readonly whistPrev: number;
  /** Whists on the opposite side. */
  readonly whistCross: number;
}

export type PoolColumn = keyof PoolAmounts;

export const NO_POINTS: PoolAmounts = { pool: 0, heap: 0, whistNext: 0, whistPrev: 0, whistCross: 0 };

/** One side's line for a deal, or for several together. */
export interface PoolSideResult extends PoolAmounts {
  readonly side: Side;
  /** What the side wins or loses by it, in whists. */
  readonly score: number;
}

type Amounts = { readonly [Name in PoolColumn | 'score']?: number | null };

export const PoolSideResult = {
  /** A line in which only the given columns are written; a game server leaves the others out too. */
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
