import { afterAll, beforeAll, expect, test } from 'vitest';
import { solveText } from '../src/solver/Solver';
import { type Stage, startStage } from './support/stage';

let stage: Stage;
beforeAll(async () => {
  stage = await startStage();
});
afterAll(() => stage.close());

/** Misères in which each suit is spread evenly over the hands. The solver needs a while for them. */
const positions = Array.from({ length: 24 }, (_, i) => {
  const suits = ['13213213', '21321321', '32132132', '12312300'].map(
    (suit) => suit.slice(i % 6) + suit.slice(0, i % 6),
  );
  return `${suits.map((suit) => suit.padEnd(13, '0')).join('')}4${1 + (i % 3)}${1 + (i % 2)}1`;
});

test('the workers give each question its own answer, and drop cancelled questions', async () => {
  const page = await stage.open('/dev/?page=solver');
  const answers = await page.evaluate(async (list) => {
    const controller = new AbortController();
    const abandoned = list.map((text) => solver.solvePosition(text, { signal: controller.signal }));
    controller.abort(new Error('Abandoned'));
    const reasons = await Promise.all(abandoned.map((answer) => answer.catch(({ message }) => message)));
    const malformed = await solver.solvePosition('1').catch(({ message }) => message);
    return { reasons, malformed, replies: await Promise.all(list.map((text) => solver.solvePosition(text))) };
  }, positions);

  expect(new Set(answers.reasons)).toEqual(new Set(['Abandoned']));
  expect(answers.malformed).toBe('A position has 56 digits, not 1');
  expect(answers.replies).toEqual(positions.map(solveText));
  expect(page.workers().length).toBeGreaterThan(0);
});
