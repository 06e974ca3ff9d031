import type { Card } from '../../model/Card';
import type { Player } from '../../model/Player';
import type { RoundResult } from '../../model/RoundResult';
import { getAverage, getMedian } from '../../utils/ArrayUtils';
import { roundTo } from '../../utils/NumberUtils';
import { ContractSetStatus } from './ContractSetStatus';

/** A candidate card, with the result of playing it in each layout. */
export class ContractSet {
  readonly move: Card;
  /** The player whose tricks are counted in `results`. */
  readonly player: Player | undefined;
  status: ContractSetStatus = ContractSetStatus.GOOD;
  readonly #results: RoundResult[] = [];

  constructor({ move, player }: { readonly move: Card; readonly player?: Player }) {
    this.move = move;
    this.player = player;
  }

  get results(): readonly RoundResult[] {
    return this.#results;
  }

  get contracts(): number[] {
    return this.#results.map(({ contract }) => contract);
  }

  get min(): number {
    return Math.min(...this.contracts);
  }

  get max(): number {
    return Math.max(...this.contracts);
  }

  get average(): number {
    return getAverage(this.contracts);
  }

  get median(): number {
    return getMedian(this.contracts);
  }

  /** Rejects the card. `reason` is the number of the rule. */
  filter(reason: number, comment: string): void {
    this.status = { type: 'FILTERED', reason, comment };
  }

  addResult(result: RoundResult): void {
    this.#results.push(result);
  }

  print(): string {
    const counts = `[${this.contracts.join(',')}] - ${this.min}/${this.max}`;
    return `${counts} - ${roundTo(this.average, 2)}/${roundTo(this.median, 2)}`;
  }
}
