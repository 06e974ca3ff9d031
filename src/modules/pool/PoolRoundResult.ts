import { computed } from 'mobx';
import { BySide } from '../game/BySide';
import { settle } from './PoolRoundResultUtil';
import { NOTHING, type PoolAmounts, PoolSideResult } from './PoolSideResult';
import { ScoreSheet, type ScoreSheetInput } from './ScoreSheet';

interface PoolRoundInput extends Omit<ScoreSheetInput, 'poolBySide'> {
  readonly gameId: string | undefined;
  /** The deal above it on the sheet. */
  readonly previous?: PoolRoundResult | undefined;
  /** Of the scores, 0 to 2. */
  readonly decimalPlaces: number;
}

/** A finished deal on the score sheet. */
export class PoolRoundResult {
  /** What the sides write for it. */
  readonly #lines: BySide<PoolAmounts>;
  /** Each side's columns, summed up to this deal. */
  readonly totals: BySide<PoolAmounts>;

  constructor(private readonly input: PoolRoundInput) {
    const { sides, previous } = input;
    const before = BySide.create(sides, (side) => previous?.totals[side] ?? NOTHING);
    const poolBySide = BySide.create(sides, (side) => before[side]!.pool);
    this.#lines = new ScoreSheet({ ...input, poolBySide }).results;
    this.totals = BySide.create(sides, (side) => add(before[side]!, this.#lines[side]!));
  }

  get gameId(): string | undefined {
    return this.input.gameId;
  }

  /** How the sides stand after this deal. It adds up to nothing. */
  @computed get scores(): BySide<number> {
    const { convention, decimalPlaces } = this.input;
    return settle(this.totals, convention, decimalPlaces);
  }

  /** The line of each side. Its score is what the deal has changed in how the side stands, as both are shown. */
  @computed get results(): BySide<PoolSideResult> {
    const { sides, previous, decimalPlaces } = this.input;
    return BySide.create(sides, (side) => {
      const change = this.scores[side]! - (previous?.scores[side] ?? 0);
      return PoolSideResult.create({
        ...this.#lines[side],
        side,
        score: Number(change.toFixed(decimalPlaces)) + 0,
      });
    });
  }
}

const add = (one: PoolAmounts, other: PoolAmounts): PoolAmounts => ({
  pool: one.pool + other.pool,
  heap: one.heap + other.heap,
  whistNext: one.whistNext + other.whistNext,
  whistPrev: one.whistPrev + other.whistPrev,
  whistCross: one.whistCross + other.whistCross,
});
