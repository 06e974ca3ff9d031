import { readdirSync, readFileSync } from 'node:fs';
import { Resvg } from '@resvg/resvg-js';
import { expect, test } from 'vitest';
import { encodePng } from './png';
import { quantise } from './quantise';

const folder = new URL('../../resources/cards/', import.meta.url);
const decks = readdirSync(folder, { withFileTypes: true }).filter((entry) => entry.isDirectory());

/** Returns the pixels of a PNG as a browser would draw them, with colours multiplied by their alpha. */
function decode(png: Buffer, width: number, height: number): Uint8Array {
  const image = `<image width="${width}" height="${height}" href="data:image/png;base64,${png.toString('base64')}"/>`;
  const svg = `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}">${image}</svg>`;
  return new Uint8Array(new Resvg(svg).render().pixels);
}

test.each([2, 4, 16, 200])('a picture with %i colours keeps all of them', (count) => {
  const pixels = Uint8Array.from({ length: 20 * 15 * 4 }, (_, index) => {
    const color = (index >> 2) % count;
    return index % 4 === 3 ? 255 : (color * (index % 4 === 0 ? 37 : 11)) & 255;
  });
  expect(decode(encodePng(quantise(pixels, 20, 15, 256)), 20, 15)).toEqual(pixels);
});

test('the cards and backs of all decks have the same outline', () => {
  const outline = (deck: string, key: string) =>
    decode(readFileSync(new URL(`${deck}/${deck}_${key}.png`, folder)), 338, 494).filter(
      (_, index) => index % 4 === 3,
    );
  const expected = outline('default', 'card_back');
  expect(expected[0]).toBe(0);
  expect(decks).toHaveLength(13);
  for (const { name } of decks) {
    expect(readdirSync(new URL(name, folder))).toHaveLength(33);
    for (const key of ['card_back', '00', '36']) {
      // The cards of all decks have the same outline. Only the half-transparent pixels along the edge may
      // differ a little.
      const apart = outline(name, key).filter((alpha, index) => Math.abs(alpha - expected[index]!) > 64);
      expect(apart, `${name}_${key}`).toHaveLength(0);
    }
  }
});
