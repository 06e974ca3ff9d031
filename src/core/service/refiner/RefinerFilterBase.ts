import type { Card } from '../../model/Card';
import type { RoundSnapshot } from '../../model/RoundSnapshot';
import type { ContractSet } from './ContractSet';

/**
 * The numbers of tricks to which one card leads in the different layouts. They are the declarer's tricks or,
 * in an all-pass deal, those of `ContractSet.player`.
 */
interface CardStatistics {
  readonly move: Card;
  readonly min: number;
  readonly max: number;
  readonly average: number;
  readonly median: number;
  readonly numContracts: number;
}

/** The smallest and largest values of `CardStatistics` among all cards. */
interface Statistics {
  readonly moves: readonly Card[];
  readonly numMoves: number;
  readonly minOfMaxContract: number;
  readonly maxOfMaxContract: number;
  readonly minOfMinContract: number;
  readonly maxOfMinContract: number;
  readonly minOfAverageContract: number;
  readonly maxOfAverageContract: number;
  readonly minOfMedianContract: number;
  /** Whether one card has both the highest maximum and the highest minimum number of tricks. */
  readonly has_maxOfMax_maxOfMin: boolean;
  readonly has_minOfMax_minOfMin: boolean;
}

/** Conditions for rejecting a card, indexed by the number of the rule. */
export type FilterRules = Readonly<
  Record<number, (card: CardStatistics, all: Statistics, round: RoundSnapshot) => boolean>
>;

/**
 * Rejects each card to which a rule applies. If several rules apply to a card, the one with the lowest number
 * is noted as the reason.
 */
export function applyRules(
  round: RoundSnapshot,
  sets: readonly ContractSet[],
  comment: string,
  getRules: (set: ContractSet) => FilterRules,
): void {
  const cards = sets.map(
    ({ move, min, max, average, median, results }): CardStatistics => ({
      move,
      min,
      max,
      average,
      median,
      numContracts: results.length,
    }),
  );
  const all = summarize(cards);
  sets.forEach((set, i) => {
    const rule = Object.entries(getRules(set)).find(([, isTurnedDown]) => isTurnedDown(cards[i], all, round));
    if (rule) set.filter(Number(rule[0]), comment);
  });
}

function summarize(cards: readonly CardStatistics[]): Statistics {
  const range = (values: number[]) => [Math.min(...values), Math.max(...values)];
  const [minOfMinContract, maxOfMinContract] = range(cards.map(({ min }) => min));
  const [minOfMaxContract, maxOfMaxContract] = range(cards.map(({ max }) => max));
  const [minOfAverageContract, maxOfAverageContract] = range(cards.map(({ average }) => average));
  const [minOfMedianContract] = range(cards.map(({ median }) => median));
  return {
    moves: cards.map(({ move }) => move),
    numMoves: cards.length,
    minOfMaxContract,
    maxOfMaxContract,
    minOfMinContract,
    maxOfMinContract,
    minOfAverageContract,
    maxOfAverageContract,
    minOfMedianContract,
    has_maxOfMax_maxOfMin: cards.some(({ min, max }) => max === maxOfMaxContract && min === maxOfMinContract),
    has_minOfMax_minOfMin: cards.some(({ min, max }) => max === minOfMaxContract && min === minOfMinContract),
  };
}
