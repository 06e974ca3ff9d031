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
  ['a declarer who takes all tricks makes an offer', whist('106', 2, true), [10, 10], 10],
  ['a declarer who takes all tricks of a closed whist makes an offer', whist('106', 2, false), [10], 10],
  ['a declarer who loses a trick makes none', whist('106', 2, true), [9, 9], undefined],
  ['a declarer who may lose a trick makes none', whist('106', 2, true), [10, 9], undefined],
  ['unsolved results do not count', whist('106', 2, true), [10, -1], 10],
  ['there is no offer without solved results', whist('106', 2, true), [-1], undefined],
  ['a defender makes an offer if the declarer gets no trick', whist('106', 0, true), [0, 0], 0],
  ['a defender makes no offer in a closed whist', whist('106', 0, false), [0, 0], undefined],
  ['a misère is not ended in the first tricks', whist('misere', 2, true), [0], undefined],
  [
    'defenders who give the declarer of a misère all tricks make an offer',
    whist('misere', 0, true),
    [10],
    10,
  ],
])('%s', (_, round, contracts, expected) => {
  const offer = OfferService.calc(round, results(round, contracts));
  expect(offer?.contract).toBe(expected);
});

test('any number of tricks can be offered on request if all results agree', () => {
  const round = whist('106', 0, false);
  expect(OfferService.calc(round, results(round, [7, 7]), true)).toMatchObject({
    contract: 7,
    target: 2,
    owner: 0,
  });
  expect(OfferService.calc(round, results(round, [7, 6]), true)).toBeUndefined();
});
