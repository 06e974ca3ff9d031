// @vitest-environment happy-dom
import { expect, test, vi } from 'vitest';
import type { Device } from '../../platform/window';
import { DeviceType } from './DeviceType';
import { DisplayModel } from './DisplayModel';

const platform = vi.hoisted(() => ({ device: undefined as unknown as Device }));
vi.mock('../../platform/window', async (original) => ({
  ...(await original<object>()),
  device: () => platform.device,
}));

/**
 * The size, in points, of a display with this diagonal in inches. `share` is its width divided by its height.
 */
const inches = (diagonal: number, share: number) => {
  const width = (diagonal * 160) / Math.hypot(1, share);
  return [width * share, width] as const;
};

test.each([
  ['small phone', 'phone', [360, 640], 'PHONE', 24, false],
  ['phone', 'phone', [412, 915], 'PHONE_LARGE', 24, false],
  ['phone in landscape', 'phone', [915, 412], 'PHONE_LARGE', 128, true],
  ['square phone', 'phone', [700, 1000], 'PHONE', 24, false],
  ['phone of exactly 4.7 inches', 'phone', inches(4.7, 0.5), 'PHONE_LARGE', 24, false],
  ['tablet', 'tablet', [800, 1280], 'TABLET', 128, false],
  ['tablet in landscape', 'tablet', [1280, 800], 'TABLET', 256, false],
  ['large tablet', 'tablet', [1000, 1400], 'TABLET_LARGE', 128, false],
  ['narrow desktop window', 'desktop', [800, 1000], 'TABLET', 24, false],
] as const)('%s', (_, kind, [width, height], type, padding, isHeaderHidden) => {
  platform.device = { kind, display: { width, height } };
  const model = new DisplayModel();
  model.setScreenDimensions({ width, height });
  expect(DeviceType.toString(DisplayModel.deviceType)).toBe(type);
  expect(DisplayModel.overlayPadding).toBe(padding);
  expect(DisplayModel.isHeaderHidden).toBe(isHeaderHidden);
  expect(model.screenMin).toBe(Math.trunc(Math.min(width, height)));
});
