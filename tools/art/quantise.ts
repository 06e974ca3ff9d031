// Reduces the colours of a picture to 256 or fewer, so that its PNG file becomes much smaller. First, all
// colours are in one box; the box whose colours differ most is split in two until there are enough (`cut`).
// The mean of each box is a colour of the result. These are then improved a few times: each moves to the
// middle of the pixels that it is the best match for (`settle`).

import type { IndexedPicture } from './png';

interface Bin {
  /** A colour as red, green, blue and alpha; the first three are multiplied by alpha. */
  readonly color: readonly number[];
  /** How many pixels have this colour. Those that aren't opaque count 16 times. */
  readonly count: number;
}

/**
 * Reduces a picture to at most `size` colours. Each pixel has red, green, blue (multiplied by alpha) and
 * alpha.
 */
export function quantise(pixels: Uint8Array, width: number, height: number, size: number): IndexedPicture {
  const keys = new Uint32Array(pixels.buffer, pixels.byteOffset, width * height);
  const counts = new Map<number, number>();
  for (const key of keys) counts.set(key, (counts.get(key) ?? 0) + 1);
  // Half-transparent pixels are rare, but an outline needs them to be smooth. So they count more than others.
  const bins = [...counts].map(([key, count]) => ({
    color: split(key),
    count: key >>> 24 < 255 ? count * 16 : count,
  }));
  const colors = settle(bins, cut(bins, size));
  const nearest = new Map([...counts.keys()].map((key) => [key, findNearest(colors, split(key))]));
  const order = sortByAlpha(colors);
  return {
    width,
    height,
    indexes: Uint8Array.from(keys, (key) => order.indexOf(nearest.get(key)!)),
    palette: order.map((index) => unmultiply(colors[index]!)),
  };
}

function split(key: number): number[] {
  return [key & 255, (key >> 8) & 255, (key >> 16) & 255, key >>> 24];
}

/**
 * Puts all colours into a box, and then repeatedly splits the box whose colours differ most. Returns the mean
 * colour of each box.
 */
function cut(bins: readonly Bin[], size: number): number[][] {
  const boxes = [spread([...bins])];
  while (boxes.length < size) {
    const widest = boxes.reduce((best, box, index) => (box.error > boxes[best]!.error ? index : best), 0);
    const { bins: inside, axis, error, mean: middle } = boxes[widest]!;
    if (error === 0) break;
    const low = inside.filter((bin) => bin.color[axis]! <= middle[axis]!);
    const high = inside.filter((bin) => bin.color[axis]! > middle[axis]!);
    boxes.splice(widest, 1, spread(low), spread(high));
  }
  return boxes.map((box) => box.mean);
}

function spread(bins: Bin[]): { bins: Bin[]; mean: number[]; axis: number; error: number } {
  const middle = mean(bins);
  const errors = middle.map((value, axis) =>
    bins.reduce((sum, bin) => sum + bin.count * (bin.color[axis]! - value) ** 2, 0),
  );
  const error = Math.max(...errors);
  return { bins, mean: middle, axis: errors.indexOf(error), error };
}

function mean(bins: readonly Bin[]): number[] {
  const total = bins.reduce((sum, bin) => sum + bin.count, 0);
  return [0, 1, 2, 3].map((axis) => bins.reduce((sum, bin) => sum + bin.count * bin.color[axis]!, 0) / total);
}

/** Moves each colour to the mean of the pixels that are closest to it, and repeats this a few times. */
function settle(bins: readonly Bin[], colors: number[][]): number[][] {
  let current = colors;
  for (let round = 0; round < 6; round++) {
    const groups: Bin[][] = current.map(() => []);
    for (const bin of bins) groups[findNearest(current, bin.color)]!.push(bin);
    current = groups.filter((group) => group.length > 0).map(mean);
  }
  return current.map((color) => color.map(Math.round));
}

function findNearest(colors: readonly (readonly number[])[], color: readonly number[]): number {
  let best = 0;
  let least = Number.POSITIVE_INFINITY;
  for (let index = 0; index < colors.length; index++) {
    const other = colors[index]!;
    const distance =
      (color[0]! - other[0]!) ** 2 +
      (color[1]! - other[1]!) ** 2 +
      (color[2]! - other[2]!) ** 2 +
      (color[3]! - other[3]!) ** 2;
    if (distance < least) {
      least = distance;
      best = index;
    }
  }
  return best;
}

/**
 * Sorts the colours by their alpha, the opaque ones last. A PNG file needs no alphas for opaque colours at
 * the end of its list, so it becomes smaller.
 */
function sortByAlpha(colors: readonly (readonly number[])[]): number[] {
  return colors.map((_, index) => index).sort((a, b) => colors[a]![3]! - colors[b]![3]!);
}

function unmultiply([red, green, blue, alpha]: readonly number[]): number[] {
  const factor = alpha ? 255 / alpha : 0;
  return [...[red!, green!, blue!].map((value) => Math.min(255, Math.round(value * factor))), alpha!];
}
