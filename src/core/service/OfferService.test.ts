import { expect, test } from 'vitest';
import { replyOf } from '../../../tests/support/deals';
import { Convention } from '../model/Convention';
import { RoundResult } from '../model/RoundResult';
import type { RoundSnapshot } from '../model/RoundSnapshot';
import * as OfferService from './OfferService';

const convention = Convention.createDefault('Sochi');

/** The first trick of a contract of seat 2 that seat 0 has whisted. `first_round` is the seat that leads. */
const whist = (contract: string, first_round: number, is_phase_open: boolean) =>
  replyOf(
    '♣987 ♠987 ♦J97 ♥8',
    contract,
    2,
    { own: 'whist', other: 'pass' },
    { convention, first_round, is_phase_open },
  );

const results = (state: RoundSnapshot, contracts: readonly number[]) =>
  contracts.map(
    (contract, i) =>
      new RoundResult({
        state,
        card: state.availableMoves[i],
        contract,
        isUnsolved: contract < 0,
        origin: { type: 'EVALUATION', comment: {} },
      }),
  );

test.each([
  ['the declarer takes all', whist('106', 2, true), [10, 10], 10],
  ['he takes all of a closed whist as well', whist('106', 2, false), [10], 10],
  ['not all', whist('106', 2, true), [9, 9], undefined],
  ['perhaps not all', whist('106', 2, true), [10, 9], undefined],
  ['what was not solved does not count', whist('106', 2, true), [10, -1], 10],
  ['nothing was solved', whist('106', 2, true), [-1], undefined],
  ['a defender gives the declarer nothing', whist('106', 0, true), [0, 0], 0],
  ['but not in a closed whist', whist('106', 0, false), [0, 0], undefined],
  ['a misère has to be played for a while', whist('misere', 2, true), [0], undefined],
  ['unless it is lost altogether', whist('misere', 0, true), [10], 10],
])('%s', (_, round, contracts, expected) => {
  const offer = OfferService.calc(round, results(round, contracts));
  expect(offer?.contract).toBe(expected);
});

test('what the results agree on can be asked for', () => {
  const round = whist('106', 0, false);
  expect(OfferService.calc(round, results(round, [7, 7]), true)).toMatchObject({
    contract: 7,
    target: 2,
    owner: 0,
  });
  expect(OfferService.calc(round, results(round, [7, 6]), true)).toBeUndefined();
});
