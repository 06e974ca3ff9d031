import { computed } from 'mobx';
import { BySide } from '../game/BySide';
import type { Side } from '../game/Side';
import { calcScore, roundScore } from './PoolRoundResultUtil';
import { PoolSideResult } from './PoolSideResult';
import { ScoreSheet, type ScoreSheetInput } from './ScoreSheet';

interface PoolRoundInput extends ScoreSheetInput {
  readonly gameId: string | undefined;
  /** Of the scores, 0 to 2. */
  readonly decimalPlaces: number;
}

/** A finished deal on the score sheet. */
export class PoolRoundResult {
  readonly #sheet: ScoreSheet;

  constructor(private readonly input: PoolRoundInput) {
    this.#sheet = new ScoreSheet(input);
  }

  get gameId(): string | undefined {
    return this.input.gameId;
  }

  /** The line of each side. Their scores add up to nothing. */
  @computed get results(): BySide<PoolSideResult> {
    const { sides } = this.input;
    const { results } = this.#sheet;
    const scores = this.#calcScores();
    return BySide.create(sides, (side) =>
      PoolSideResult.create({ ...results[side], side, score: scores.get(side) }),
    );
  }

  #calcScores(): ReadonlyMap<Side, number> {
    const { convention, sides, decimalPlaces } = this.input;
    // Counted in units of the last place shown, which add up without a remainder.
    const scale = 10 ** decimalPlaces;
    const units = sides.map((side) => {
      const score = calcScore(this.#sheet.results, side, convention);
      return Math.round(roundScore(score, decimalPlaces) * scale);
    });
    const rest = units.reduce((sum, unit) => sum + unit, 0);
    const highest = Math.max(...units.map(Math.abs));
    const bearer = units.findIndex((unit) => Math.abs(unit) === highest);
    return new Map(sides.map((side, i) => [side, (units[i] - (i === bearer ? rest : 0)) / scale]));
  }
}
