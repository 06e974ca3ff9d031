import { expect, test } from 'vitest';
import { AnimationModel } from './AnimationModel';

const show = async () => {};
const TABLE = {
  animateStart: show,
  animateComplete: show,
  animateCardIn: show,
  animateCardOut: show,
  animateDrop: show,
  animateBidShow: show,
  animateBidHide: show,
};

test('the lower card of the talon goes to the first place, the higher or only one to the second', async () => {
  const laid: unknown[] = [];
  const model = new AnimationModel({ ...TABLE, animateCardIn: async (...args) => void laid.push(args) });
  await model.playAnimation({ type: 'TALON', cards: [27, 14], fromPlayer: 3 });
  await model.playAnimation({ type: 'TALON', cards: [5], fromPlayer: 3 });
  expect(laid).toEqual([
    [27, 3, 1],
    [14, 3, 0],
    [5, 3, 1],
  ]);
});

test('at the end of a deal the last trick is removed before the bids are hidden', async () => {
  const steps: string[] = [];
  const step = (name: string) => async () => {
    await null;
    steps.push(name);
  };
  const model = new AnimationModel({
    ...TABLE,
    animateCardOut: step('out'),
    animateComplete: step('complete'),
    animateBidHide: step('hide'),
  });
  await model.playAnimation({ type: 'COMPLETE', lastTurnTake: 1 });
  expect(steps).toEqual(['out', 'complete', 'hide']);
});
