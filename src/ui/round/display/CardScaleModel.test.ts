import { runInAction } from 'mobx';
import { expect, test } from 'vitest';
import { DisplayModel } from '../../display/DisplayModel';
import { type CardScale, CardScaleModel } from './CardScaleModel';

/** Sizes of displays in points. An inch has 160 points. */
const devices = {
  'small phone': { kind: 'phone', display: { width: 360, height: 640 } },
  phone: { kind: 'phone', display: { width: 390, height: 790 } },
  'large phone': { kind: 'phone', display: { width: 412, height: 915 } },
  tablet: { kind: 'tablet', display: { width: 800, height: 1280 } },
  'large tablet': { kind: 'tablet', display: { width: 1024, height: 1366 } },
} as const;

test.each<[keyof typeof devices, boolean, CardScale, number, number]>([
  ['small phone', false, 'SMALL', 52, 76],
  ['small phone', false, 'DEFAULT', 65, 95],
  ['small phone', true, 'DEFAULT', 52, 76],
  ['phone', false, 'MEDIUM', 78, 114],
  ['large phone', false, 'LARGE', 109, 159],
  ['tablet', false, 'DEFAULT', 97, 142],
  ['tablet', true, 'LARGE', 109, 159],
  ['large tablet', false, 'LARGE', 168, 246],
  ['large tablet', true, 'SMALL', 76, 112],
])('%s, landscape %s, %s: %i × %i', (device, isLandscape, cardScale, width, height) => {
  runInAction(() => {
    DisplayModel.device = devices[device];
    DisplayModel.isLandscape = isLandscape;
  });
  expect(new CardScaleModel({ cardScale })).toMatchObject({ cardWidth: width, cardHeight: height });
});
