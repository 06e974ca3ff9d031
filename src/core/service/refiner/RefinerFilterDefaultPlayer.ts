/*
 * Weighs each of the declarer's cards by its lowest, highest and average number of tricks against
 * the extremes of all candidates. `execute` only hands the rules to `applyRules`.
 */
import type { RoundSnapshot } from '../../model/RoundSnapshot';
import type { ContractSet } from './ContractSet';
import { applyRules, type FilterRules } from './RefinerFilterBase';

const RULES: FilterRules = {
  221: ({ min, max }, all) => min < all.maxOfMinContract && max !== all.maxOfMaxContract,
  // Covers a case that 221 lets through: with cards at 6 to 6 and 5 to 6 tricks, the second shares
  // the highest maximum, but its minimum is lower.
  222: ({ min }, all) => min < all.maxOfMinContract && all.maxOfMinContract === all.maxOfMaxContract,
  223: ({ max, average }, all) =>
    max === all.minOfMaxContract &&
    all.minOfMaxContract !== all.maxOfMaxContract &&
    average !== all.maxOfAverageContract,
  224: ({ min }) => min === 0,
  225: ({ min }, all, round) =>
    min === all.minOfMinContract && all.minOfMinContract !== all.maxOfMinContract && !round.is_cards_open,
  226: ({ min, max }, all) =>
    all.has_maxOfMax_maxOfMin && (max !== all.maxOfMaxContract || min !== all.maxOfMinContract),
};

/** For the declarer of a contract: keeps the cards that take the most tricks. */
export function execute(round: RoundSnapshot, sets: readonly ContractSet[]): void {
  applyRules(round, sets, 'basic player checks', () => RULES);
}
