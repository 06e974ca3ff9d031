import { computed } from 'mobx';
import type { RoundStats } from '../../../modules/persistence/data/GameStats';

interface RoundSpreadInput {
  readonly rounds: readonly RoundStats[];
}

/**
 * Groups deals by what the user did in them, such as playing a contract or whisting, and adds up the whists
 * of each group.
 */
export class RoundSpreadModel {
  constructor(private readonly input: RoundSpreadInput) {}

  @computed get wonRounds(): readonly RoundStats[] {
    return this.#select(({ type, user_score }) => type.type === 'PLAYER' && user_score >= 0);
  }

  @computed get lostRounds(): readonly RoundStats[] {
    return this.#select(({ type, user_score }) => type.type === 'PLAYER' && user_score < 0);
  }

  @computed get whistedRounds(): readonly RoundStats[] {
    return this.#select(({ type }) => type.type === 'WHIST');
  }

  /** Deals in which the user passed or sat out. */
  @computed get passedRounds(): readonly RoundStats[] {
    return this.#select(({ type }) => type.type === 'PASS' || type.type === 'TALON');
  }

  @computed get allpassRounds(): readonly RoundStats[] {
    return this.#select(({ type }) => type.type === 'ALL_PASS');
  }

  @computed get incompleteRounds(): readonly RoundStats[] {
    return this.#select(({ type }) => type.type === 'IN_PROGRESS');
  }

  get wonWhists(): number {
    return sumWhists(this.wonRounds);
  }

  get lostWhists(): number {
    return sumWhists(this.lostRounds);
  }

  get gainedWhistWhists(): number {
    return sumWhists(this.whistedRounds);
  }

  get gainedPassWhists(): number {
    return sumWhists(this.passedRounds);
  }

  get allpassWhists(): number {
    return sumWhists(this.allpassRounds);
  }

  /**
   * The total of all whists, as the sum of the bars in the chart. They are whole numbers, so the exact total
   * may differ slightly.
   */
  get sumWhists(): number {
    const { wonWhists, lostWhists, gainedWhistWhists, gainedPassWhists, allpassWhists } = this;
    return wonWhists + lostWhists + gainedWhistWhists + gainedPassWhists + allpassWhists;
  }

  #select(isIn: (round: RoundStats) => boolean): readonly RoundStats[] {
    return this.input.rounds.filter(isIn);
  }
}

/**
 * Adds up the user's scores and cuts off the decimals. The sum is first rounded to two decimals, as many as a
 * score can have, because a floating-point error could turn 10 into 9. Adding 0 turns -0 into 0.
 */
const sumWhists = (rounds: readonly RoundStats[]): number =>
  Math.trunc(Number(rounds.reduce((sum, { user_score }) => sum + user_score, 0).toFixed(2))) + 0;
