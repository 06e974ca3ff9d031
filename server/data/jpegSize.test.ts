import { expect, test } from 'vitest';
import { jpegSize } from './jpegSize';

const frame = (side: number) => [0xff, 0xc0, 0, 17, 8, side >> 8, side & 255, 0, 9, 3];

test.each([
  ['behind a comment', [0xff, 0xfe, 0, 3, 7, ...frame(300)], 300],
  ['behind a filling byte, which a browser passes', [0xff, ...frame(60_000)], undefined],
  ['behind a part without a length', [0xff, 0x01, ...frame(60_000)], undefined],
  ['of a picture in layers', [0xff, 0xc2, ...frame(300).slice(2)], undefined],
  ['behind a part that is too short', [0xff, 0xfe, 0, 0, ...frame(60_000)], undefined],
])('the size %s', (_, parts, size) => {
  expect(jpegSize(Uint8Array.from([0xff, 0xd8, ...parts]))).toBe(size);
});
