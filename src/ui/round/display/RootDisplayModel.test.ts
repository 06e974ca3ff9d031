import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { RootDisplayModel } from './RootDisplayModel';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

const upright = { width: 360, height: 640, x: 0, y: 0 };
const sideways = { width: 640, height: 360, x: 0, y: 0 };

test('the cards wait while a window is being resized, but not when the device is turned', async () => {
  const area = new RootDisplayModel({
    headerTotalHeight: 60,
    panelDialogBump: 0,
    cardWidth: 65,
    cardHeight: 95,
  });
  /**
   * Reports a new size of the table and waits `time` ms. Returns the width and height of the area for the
   * cards, and whether the cards are hidden.
   */
  const measure = (time: number, dimensions: typeof upright) => {
    area.setDimensions(dimensions);
    vi.advanceTimersByTime(time);
    return [area.rootDimensions.width, area.rootDimensions.height, area.isTurning];
  };
  expect(measure(600, upright)).toEqual([360, 580, false]);
  expect(measure(399, { ...upright, height: 500 })).toEqual([360, 580, false]);
  expect(measure(0, sideways)).toEqual([640, 300, true]);
  await vi.advanceTimersByTimeAsync(1);
  expect(area.isTurning).toBe(false);
  expect(measure(0, upright)).toEqual([360, 580, true]);
});
