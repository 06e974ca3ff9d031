import { computed } from 'mobx';
import { BySide } from '../game/BySide';
import { settle } from './PoolRoundResultUtil';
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
    const { sides, convention, decimalPlaces } = this.input;
    const { results } = this.#sheet;
    const scores = settle(results, convention, decimalPlaces);
    return BySide.create(sides, (side) =>
      PoolSideResult.create({ ...results[side], side, score: scores[side] }),
    );
  }
}
