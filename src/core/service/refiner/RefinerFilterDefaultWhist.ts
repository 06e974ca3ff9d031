import { Card } from '../../model/Card';
import type { RoundSnapshot } from '../../model/RoundSnapshot';
import type { ContractSet } from './ContractSet';
import { applyRules, type FilterRules } from './RefinerFilterBase';

/**
 * If a card was tried in more layouts than this, it can be rejected for its average or median number of
 * tricks alone.
 */
const MANY_LAYOUTS = 20;

const RULES: FilterRules = {
  111: ({ max, average }, all) =>
    max > all.minOfMaxContract + 1 ||
    (max >= all.minOfMaxContract + 1 && average === all.maxOfAverageContract),
  112: ({ min, average }, all) =>
    min === all.maxOfMinContract &&
    all.maxOfMinContract !== all.minOfMinContract &&
    average !== all.minOfAverageContract &&
    all.maxOfMaxContract > all.minOfMaxContract,
  113: ({ min, max }, all, round) =>
    max === all.maxOfMaxContract &&
    round.is_cards_open &&
    min !== all.minOfMinContract &&
    all.maxOfMaxContract === all.minOfMaxContract,
  114: ({ max }, _, round) => max === round.remainTricks,
  115: ({ max }, all) => max > 0 && all.minOfMaxContract === 0,
  116: ({ move, min, max }, all, round) =>
    max === all.maxOfMaxContract &&
    min !== all.minOfMinContract &&
    all.maxOfMaxContract === all.minOfMaxContract &&
    isHighestCardFace(move, all.moves) &&
    !round.is_cards_open,
  117: ({ average }, all) =>
    average === all.maxOfAverageContract &&
    average !== all.minOfAverageContract &&
    all.minOfMinContract === all.maxOfMinContract &&
    all.numMoves > 2,
  118: ({ max, average }, all, round) =>
    max === all.maxOfMaxContract &&
    all.maxOfMaxContract !== all.minOfMaxContract &&
    ((all.numMoves === 2 && round.turn > 2) ||
      (all.maxOfMinContract === all.minOfMinContract && average > all.minOfAverageContract)),
  119: ({ average, numContracts }, all) =>
    (all.minOfMinContract === all.minOfMaxContract || numContracts > MANY_LAYOUTS) &&
    average > all.minOfAverageContract + 0.66,
  120: ({ min, max }, all) =>
    all.has_minOfMax_minOfMin &&
    all.numMoves > 2 &&
    (max !== all.minOfMaxContract || min !== all.minOfMinContract),
  121: ({ average }, all) =>
    all.numMoves === 2 &&
    all.maxOfAverageContract !== all.minOfAverageContract &&
    average === all.maxOfAverageContract,
  122: ({ median, numContracts }, all) =>
    (all.minOfMinContract === all.minOfMaxContract || numContracts > MANY_LAYOUTS) &&
    median > all.minOfMedianContract,
};

/** For the defenders of a contract: keeps the cards that leave the declarer the fewest tricks. */
export function execute(round: RoundSnapshot, sets: readonly ContractSet[]): void {
  applyRules(round, sets, 'basic whist checks', () => RULES);
}

/** Whether the card is the highest of its suit in `moves`. False if it is the only one. */
function isHighestCardFace(card: Card, moves: readonly Card[]): boolean {
  const ofSuit = Card.ofSuit(moves, Card.suit(card));
  return ofSuit.length > 1 && card === Math.max(...ofSuit);
}
