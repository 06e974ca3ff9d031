import { expect, test } from 'vitest';
import { MakeDropModel } from './MakeDropModel';

const LEFT = { x: 57, y: 140 };
const RIGHT = { x: 143, y: 140 };

/** Creates a model with these cards in the two drop slots. 0 stands for an empty slot. */
function create(left = 0, right = 0): MakeDropModel {
  const model = new MakeDropModel({ centerPoint: { x: 100, y: 90 }, cardWidth: 66, cardHeight: 100 });
  if (left) model.onDrop(left, LEFT);
  if (right) model.onDrop(right, RIGHT);
  return model;
}

test('a card goes to the nearest slot, or to the other one if only that is free', () => {
  const onDrop = (left: number, right: number, card: number, x: number, y = 140) => {
    const model = create(left, right);
    model.onDrop(card, { x, y });
    return [model.leftCard, model.rightCard];
  };
  expect(onDrop(0, 0, 5, 60)).toEqual([5, undefined]);
  expect(onDrop(0, 0, 5, 140)).toEqual([undefined, 5]);
  expect(onDrop(1, 0, 5, 60)).toEqual([1, 5]);
  expect(onDrop(0, 2, 5, 140)).toEqual([5, 2]);
  expect(onDrop(1, 2, 5, 60)).toEqual([5, 2]);
  expect(onDrop(1, 2, 5, 140)).toEqual([1, 5]);
  // The first card is let go halfway between the two slots, and the second one too far from both.
  expect(onDrop(0, 0, 5, 100)).toEqual([undefined, undefined]);
  expect(onDrop(0, 0, 5, 60, 300)).toEqual([undefined, undefined]);
  // A card that is dragged out of its slot returns to the hand, even if the user lets go near the other slot.
  expect(onDrop(1, 0, 1, 140)).toEqual([undefined, undefined]);
});

test('double taps fill the slots from left to right and empty them again', () => {
  const model = create();
  for (const card of [1, 2, 3]) model.onDoubleTap(card);
  expect(model.dropCards).toEqual([1, 2]);
  expect(model.activeTargetPoint).toBeUndefined();
  model.onDoubleTap(1);
  expect(model.dropCards).toEqual([2]);
  expect(model.activeTargetPoint).toEqual(LEFT);
  model.onDragStart(2);
  expect(model.activeTargetPoint).toBeUndefined();
});
