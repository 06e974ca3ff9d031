/*
 * Tests `refine` with a mocked solver, so that the numbers of tricks are fixed by the test and not
 * by real play. `solve` sets the answers, `refineAll` runs the comparison on three layouts, and
 * `print` turns the results into short texts with the card, its tricks in each counted layout and
 * the verdict.
 */
import { expect, test, vi } from 'vitest';
import { cards, playOf } from '../../../../tests/support/deals';
import type { Card } from '../../model/Card';
import { RoundResult, type RoundResultInit } from '../../model/RoundResult';
import type { RoundSnapshot } from '../../model/RoundSnapshot';
import * as StateResultUtils from '../../utils/StateResultUtils';
import { refine } from './RefinerService';

vi.mock('../../utils/StateResultUtils');

/** Seat 0 defends against six hearts and is to play. */
const roundOf = (played: string, first_round = 0) =>
  playOf('♠K108 ♣987 ♦97 ♥97', '306', 1, played, {
    player1: cards('♠A9 ♣AK ♦A ♥AKQJ10'),
    player2: cards('♠QJ7 ♣QJ10 ♦KQJ10'),
    talon: cards('♦8 ♥8'),
    first_round,
  });

/**
 * The expected texts show cards by number: ♠8 is 1, ♠10 is 3 and ♣7 is 10.
 */
const [EIGHT, TEN, CLUB] = cards('♠8 ♠10 ♣7');

const result = (state: RoundSnapshot, card: Card, init: Partial<RoundResultInit> = {}) =>
  new RoundResult({ state, card, contract: 6, origin: { type: 'EVALUATION', comment: {} }, ...init });

/**
 * Sets the solver's answers for each card, with one character for each layout: the number of tricks, "?" for
 * no answer, or "." for one that takes too long.
 */
function solve(tricks: Readonly<Record<Card, string>>): void {
  vi.mocked(StateResultUtils.calc).mockImplementation((state, comment) => {
    // `refine` passes the card along with the position, and `roundNum` tells the layout. For the
    // club with "667", layout 2 gives 7 tricks.
    const answer = tricks[comment!.card!][state.roundNum];
    // This promise never settles, so only the time limit can end the wait.
    if (answer === '.') return new Promise(() => {});
    return Promise.resolve(result(state, 0, { contract: Number(answer), isUnsolved: answer === '?' }));
  });
}

const print = (results: readonly RoundResult[]) =>
  results.map(({ card, refinerData: data }) => {
    if (data.type !== 'APPLIED') return `${card} as is`;
    const { contracts, status } = data.with;
    return `${card} ${contracts.join('')}${status.type === 'GOOD' ? ' good' : ''}`;
  });

/**
 * Refines three layouts whose best cards are ♠8, ♠10 and ♠8. Before the first card is played, a rule of thumb
 * also proposes a club.
 */
function refineAll(round: RoundSnapshot, contract = 6): Promise<RoundResult[]> {
  // The layouts differ only in `roundNum`, which `solve` needs to pick the right character.
  const layouts = [EIGHT, TEN, EIGHT].map((card, i) =>
    result(round.with({ roundNum: i }), card, { contract }),
  );
  const probe = result(round, CLUB, {
    origin: { type: 'PROBE', reason: 1, comment: 'ANY_CARD', isExplicit: false },
  });
  // The list of probes holds the club twice and a gap for an illegal card, yet the club must
  // appear only once in the outcome. The short limit keeps the cases with unanswered layouts
  // quick.
  return refine(round, layouts, round.turns.length === 0 ? [probe, undefined, probe] : [], { timeLimit: 50 });
}

const LEFT = [`${EIGHT} as is`, `${TEN} as is`, `${EIGHT} as is`];

// A gap for one card removes the layout for all: "6?6" turns 456, 666 and 667 into 46, 66 and 67.
// Defenders want few tricks, so the lowest average comes first.
test.each([
  ['plays each card in each layout', ['456', '666', '667'], ['1 456 good', '3 666', '10 667']],
  [
    'leaves out layouts that are not solved for all cards',
    ['456', '6?6', '667'],
    ['1 46 good', '3 66', '10 67'],
  ],
  ['leaves out layouts that are not solved in time', ['456', '666', '6.7'], ['1 46 good', '3 66', '10 67']],
  ['returns the results as they are if no layout is solved', ['4..', '.6.', '667'], LEFT],
])('%s', async (_, [eight, ten, club], verdicts) => {
  solve({ [EIGHT]: eight, [TEN]: ten, [CLUB]: club });
  expect(print(await refineAll(roundOf('')))).toEqual(verdicts);
});

// ♠8 loses to the declarer's ♠9, so the finished trick raises 5 to 6. ♠10 wins the trick for the
// defenders and stays at 5.
test('counts the trick that a card completes if the declarer takes it', async () => {
  solve({ [EIGHT]: '555', [TEN]: '555' });
  expect(print(await refineAll(roundOf('♠9 ♠7', 1)))).toEqual(['3 555 good', '1 666']);
});

test('sorts the cards by their average number of tricks', async () => {
  const [spade, diamond] = cards('♠9 ♦A');
  const round = playOf('♠A9 ♣AK ♦A ♥AKQJ10', '306', 0, '', {
    player1: cards('♠K108 ♣987 ♦97 ♥97'),
    player2: cards('♠QJ7 ♣QJ10 ♦KQJ10'),
    talon: cards('♦8 ♥8'),
  });
  // Both cards range from 6 to 7 tricks and neither is rejected, so the averages of 20 / 3 and 19
  // / 3 decide the order.
  solve({ [spade]: '667', [diamond]: '677' });
  const layouts = [spade, spade, diamond].map((card, i) => result(round.with({ roundNum: i }), card));
  expect(print(await refine(round, layouts, []))).toEqual([`${diamond} 677 good`, `${spade} 667 good`]);
});

test('returns the results as they are if the declarer takes all tricks or only one card is proposed', async () => {
  const round = roundOf('');
  // With 10 tricks left and 10 for the declarer, every layout is dropped as lost before anything
  // is solved.
  expect(print(await refineAll(round, 10))).toEqual(LEFT);
  expect(print(await refine(round, [result(round, TEN)], []))).toEqual([`${TEN} as is`]);
  await expect(refine(round, [], [])).rejects.toThrow('Passed empty array or null');
});
