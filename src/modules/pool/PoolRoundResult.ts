import { computed } from 'mobx';
import { BySide } from '../game/BySide';
import { calcScore } from './PoolRoundResultUtil';
import { NO_POINTS, type PoolAmounts, PoolSideResult } from './PoolSideResult';
import { type RoundedScores, roundScores } from './roundScores';
import { ScoreSheet, type ScoreSheetInput } from './ScoreSheet';

interface PoolRoundInput extends Omit<ScoreSheetInput, 'poolBySide'> {
  readonly gameId: string | undefined;
  /** The result of the deal before this one. */
  readonly previous?: PoolRoundResult | undefined;
  /** The number of decimal places of the scores, 0 to 2. */
  readonly decimalPlaces: number;
}

/** The result of a finished deal: what the sides add to the score sheet, and their scores after it. */
export class PoolRoundResult {
  /** What each side adds to its columns for this deal. */
  readonly #lines: BySide<PoolAmounts>;
  /** The totals of each side's columns after this deal. */
  readonly totals: BySide<PoolAmounts>;
  /**
   * The scores after this deal, rounded to 0, 1 and 2 decimal places. All are whole numbers: with one decimal
   * place, 153 stands for 15.3. Each rounding is kept because the user may change the number of places during
   * a game.
   */
  private readonly roundedScores: readonly RoundedScores[];

  constructor(private readonly input: PoolRoundInput) {
    const { sides, previous, convention } = input;
    const before = BySide.create(sides, (side) => previous?.totals[side] ?? NO_POINTS);
    const poolBySide = BySide.create(sides, (side) => before[side]!.pool);
    this.#lines = new ScoreSheet({ ...input, poolBySide }).results;
    this.totals = BySide.create(sides, (side) => add(before[side]!, this.#lines[side]!));

    const scores = sides.map((side) => calcScore(this.totals, side, convention));
    this.roundedScores = [1, 10, 100].map((unitsPerWhist, decimalPlaces) =>
      roundScores(
        scores.map((score) => score * unitsPerWhist),
        previous?.roundedScores[decimalPlaces],
      ),
    );
  }

  get gameId(): string | undefined {
    return this.input.gameId;
  }

  /** Each side's score after this deal, as shown. */
  @computed get scores(): BySide<number> {
    const { sides, decimalPlaces } = this.input;
    const { shown } = this.roundedScores[decimalPlaces];
    return BySide.create(sides, (side) => shown[sides.indexOf(side)] / 10 ** decimalPlaces);
  }

  /**
   * What each side adds to its columns for this deal, and how much its score changes. The change is the
   * difference between the scores that are shown before and after the deal.
   */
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
