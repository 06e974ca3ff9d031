/*
 * Checks the placement of the name and the hand with hand-made frames instead of measured views.
 * The cases vary one base phone, moving its menu, corner buttons, height or version number until
 * the next smaller look, or none, is left.
 */
import { expect, test } from 'vitest';
import { DeviceType } from '../display/DeviceType';
import { type HomeWindow, nameHeight, placeHand, placeName } from './firstLook';

const frame = (x: number, y: number, width: number, height: number) => ({ x, y, width, height });

const phone: HomeWindow = {
  tab: 'SINGLE',
  width: 412,
  height: 915,
  deviceType: DeviceType.PHONE_LARGE,
  isLandscape: false,
  parts: {
    corner: frame(180, 12, 220, 104),
    buttons: frame(76, 304, 260, 308),
    version: frame(350, 818, 50, 16),
  },
};
/**
 * A phone whose menu begins at the height `y`, and whose buttons in the upper right corner are `cornerWidth`
 * wide.
 */
const withMenu = (y: number, cornerWidth = 220): HomeWindow => ({
  ...phone,
  parts: { corner: frame(400 - cornerWidth, 12, cornerWidth, 104), buttons: frame(76, y, 260, 308) },
});

// The corner ends at 116 and the name at size 42 is 70.56 high. A menu at 220 leaves (220 - 116 -
// 70.56) / 2 = 16.72 on either side, rounded to 17; at 200 it is 6.72, below the minimum of 12, so
// size 32 is tried.
test.each<[string, HomeWindow, object | undefined]>([
  ['keeps its usual distance from the menu', phone, { size: 42, isInLine: false, above: 48 }],
  ['is in the middle if there is less room', withMenu(220), { size: 42, above: 17 }],
  ['gets smaller if necessary', withMenu(200), { size: 32, isInLine: false }],
  ['is written in one line if necessary', withMenu(175), { size: 25, isInLine: true }],
  ['is left out if nothing fits', withMenu(160), undefined],
  ['may be next to the buttons in the corner', withMenu(160, 40), { size: 42 }],
])('the name %s', (_, window, look) => {
  const place = placeName(window);
  const above = place && Math.round(window.parts.buttons!.y - place.top - nameHeight(place));
  if (look) expect({ ...place, above }).toMatchObject(look);
  else expect(place).toBeUndefined();
});

test('on the start tab, a name without room moves up next to the language buttons', () => {
  const parts = {
    language: frame(424, 12, 120, 28),
    caption: frame(60, 48, 440, 50),
    buttons: frame(184, 120, 200, 80),
  };
  const window = { ...phone, tab: 'STARTUP' as const, width: 568, height: 320, isLandscape: true, parts };
  expect(placeName(window)).toMatchObject({ size: 18, left: 24, top: 26 - (18 * 1.2) / 2 });
});

test('the hand covers neither the menu nor the version, or is left out', () => {
  // Lower edge of the buttons, gap, foot and the smallest visible part: one point less and the
  // hand is left out.
  const least = { ...phone, height: 612 + 10 + 64 + 30 };
  expect(placeHand(phone, 64)).toMatchObject({ width: 412 * 0.2, seen: 412 * 0.28, rise: 64 + 412 * 0.28 });
  expect(placeHand(least, 64)?.seen).toBeCloseTo(30);
  expect(placeHand({ ...least, height: least.height - 1 }, 64)).toBeUndefined();
  // Starts 94 points right of the centre instead of 144, so the last card would reach it and the
  // hand shrinks.
  const version = frame(300, 818, 100, 16);
  expect(placeHand({ ...phone, parts: { ...phone.parts, version } }, 64)!.width).toBeLessThan(412 * 0.2);
});
