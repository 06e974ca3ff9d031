import type { RoundSnapshot } from '../../model/RoundSnapshot';
import type { ContractSet } from './ContractSet';
import { applyRules, type FilterRules } from './RefinerFilterBase';

const RULES: FilterRules = {
  41: ({ min }, all) => min < all.maxOfMinContract,
  42: ({ min, max, average }, all) =>
    max === all.minOfMaxContract &&
    all.minOfMaxContract + 1 < all.maxOfMaxContract &&
    average !== all.maxOfAverageContract &&
    min === all.minOfMinContract,
  43: ({ max }) => max === 0,
};

/** For the defenders of a misère: keeps the cards that make the declarer take the most tricks. */
export function execute(round: RoundSnapshot, sets: readonly ContractSet[]): void {
  applyRules(round, sets, 'basic misere whist checks', () => RULES);
}
