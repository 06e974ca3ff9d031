import { expect, test } from 'vitest';
import { jpegSize } from './jpegSize';

const frame = (side: number) => [0xff, 0xc0, 0, 17, 8, side >> 8, side & 255, 0, 9, 3, ...Array(9).fill(0)];
const scan = [0xff, 0xda, 0, 12, 3, 1, 0, 2, 0, 3, 0, 0, 63, 0];
const scanOfOneColour = [0xff, 0xda, 0, 8, 1, 1, 0, 0, 63, 0];

test.each([
  ['after a comment', [0xff, 0xfe, 0, 3, 7, ...frame(300), ...scan], 300],
  ['after a fill byte, which browsers skip', [0xff, ...frame(60_000), ...scan], undefined],
  ['after a segment without a length', [0xff, 0x01, ...frame(60_000), ...scan], undefined],
  ['of a progressive JPEG', [0xff, 0xc2, ...frame(300).slice(2), ...scan], undefined],
  ['of a JPEG that stores each colour separately', [...frame(300), ...scanOfOneColour], undefined],
  ['after a segment that is too short', [0xff, 0xfe, 0, 0, ...frame(60_000), ...scan], undefined],
])('finds the size, or refuses the file: %s', (_, parts, size) => {
  expect(jpegSize(Uint8Array.from([0xff, 0xd8, ...parts]))).toBe(size);
});
