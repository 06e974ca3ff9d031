import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { RootDisplayModel } from './RootDisplayModel';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

const upright = { width: 360, height: 640, x: 0, y: 0 };
const sideways = { width: 640, height: 360, x: 0, y: 0 };

test('the cards are out of sight while the window turns, and always come back', () => {
  const area = new RootDisplayModel({
    headerTotalHeight: 60,
    panelDialogBump: 0,
    cardWidth: 65,
    cardHeight: 95,
  });
  /** Measured after so many ms each, and whether the cards are hidden then. */
  const measure = (time: number, dimensions = area.rootDimensionsBase) => {
    area.setDimensions(dimensions);
    vi.advanceTimersByTime(time);
    return [area.rootDimensions.width, area.isTurning];
  };
  expect(measure(600, upright)).toEqual([360, false]);
  expect(measure(600, { ...upright, height: 500 })).toEqual([360, false]);
  expect(measure(399, sideways)).toEqual([360, true]);
  expect(measure(450, sideways)).toEqual([640, true]);
  expect(measure(100, upright)).toEqual([640, true]);
  expect(measure(600, sideways)).toEqual([640, false]);
});
