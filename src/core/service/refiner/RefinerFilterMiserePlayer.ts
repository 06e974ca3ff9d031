import type { Card } from '../../model/Card';
import type { RoundSnapshot } from '../../model/RoundSnapshot';
import { Suit } from '../../model/Suit';
import { beats } from '../../utils/trickRules';
import type { ContractSet } from './ContractSet';
import { applyRules, type FilterRules } from './RefinerFilterBase';

const RULES: FilterRules = {
  31: ({ min, max }, all) => max > all.minOfMaxContract && min > all.minOfMinContract,
  32: ({ min, average }, all, round) =>
    min === all.maxOfMinContract &&
    all.maxOfMinContract !== all.minOfMinContract &&
    round.turn > 5 &&
    average !== all.minOfAverageContract,
  33: ({ max }, all) => max === all.maxOfMaxContract && all.maxOfMaxContract > 0,
};

/**
 * For the declarer of a misère: keeps the cards that take the fewest tricks and, if possible, beat no card on
 * the table.
 */
export function execute(round: RoundSnapshot, sets: readonly ContractSet[]): void {
  applyRules(round, sets, 'basic misere player checks', () => RULES);

  const good = sets.filter(({ status }) => status.type === 'GOOD');
  const taking = good.filter(({ move }) => takesCurrentTrick(move, round.table_cards));
  if (taking.length === good.length) return;
  const comment = 'filter good result that can take in favor of one that doesnt take';
  for (const set of taking) set.filter(34, comment);
}

/** Whether the card beats any of the cards on the table. */
const takesCurrentTrick = (card: Card, tableCards: readonly Card[]): boolean =>
  tableCards.some((other) => !beats(other, card, Suit.NO_TRUMP));
