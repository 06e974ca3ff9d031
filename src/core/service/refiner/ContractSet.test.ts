import { expect, test } from 'vitest';
import { RoundResult } from '../../model/RoundResult';
import type { RoundResultOrigin } from '../../model/RoundResultOrigin';
import * as StateUtils from '../../utils/StateUtils';
import { ContractSet } from './ContractSet';

const result = (contract: number, origin: RoundResultOrigin) =>
  new RoundResult({ state: StateUtils.dummyState.now, card: 5, contract, origin });

test('a card lists its tricks in each layout, and passes the verdict on to its results', () => {
  const set = new ContractSet({ move: 5, player: 0 });
  const solved = [3, 4, 4].map((contract) => result(contract, { type: 'EVALUATION', comment: {} }));
  for (const layout of solved) set.addResult(layout);
  expect(set.print()).toBe('[3,4,4] - 3/4 - 3.67/4');

  const [first] = solved;
  const verdicts = [300, 320].map((reason) => {
    first.setRefinerData({ type: 'APPLIED', with: set });
    const isGood = first.isRefined;
    set.filter(reason, '');
    return [isGood, first.isRefined, first.isHardFiltered];
  });
  expect(verdicts).toEqual([
    [true, false, false],
    [false, false, true],
  ]);
});

test.each<[RoundResultOrigin, string]>([
  [
    { type: 'EVALUATION', comment: { weight: 1 / 3, hand: [0, 13], comment: 'All cards deduced' } },
    'All cards deduced\n♠7 ♣10 \nWEIGHT 0.333',
  ],
  [{ type: 'PROBE', reason: 15, comment: 'CLOSE_HOLE', isExplicit: true }, 'Close a hole'],
])('a result explains where it comes from', (origin, text) => {
  expect(result(0, origin).comment).toBe(text);
});
