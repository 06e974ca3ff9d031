/*
 * Moves a wheel with three resting places through several positions and counts the mocked ticks.
 */
import { expect, test, vi } from 'vitest';
import { clockTick } from '../../platform/haptics';
import { HapticsModel } from './HapticsModel';

vi.mock('../../platform/haptics', () => ({ clockTick: vi.fn() }));

test('ticks once for each sign of the wheel that passes the middle', () => {
  const wheel = new HapticsModel({ points: [0, -66, -132], isHapticsEnabled: true });
  const ticksOf = (...values: number[]) => {
    vi.mocked(clockTick).mockClear();
    for (const value of values) wheel.updateValue(value);
    return vi.mocked(clockTick).mock.calls.length;
  };
  expect(ticksOf(-20), 'the first movement').toBe(0);
  // The middle between 0 and -66 is -33. Rounded to steps of 5, -32 stays at -30 and -36 becomes
  // -35, which crosses it.
  expect(ticksOf(-30, -32, -36, -60)).toBe(1);
  expect(ticksOf(-66, -95, -105, -125)).toBe(1);
  expect(ticksOf(-140, -132, 10), 'beyond the ends').toBe(0);
});
