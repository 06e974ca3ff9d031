import { Resvg } from '@resvg/resvg-js';
import { encodePng } from './png';

/** A colour and strokes of a brush. Each area between lines that a stroke touches is filled completely. */
export interface Tint {
  /** The colour, or "none" to keep an area transparent. */
  readonly color: string;
  /** Each stroke is a list of points that are connected by straight lines: x, y, x, y, ... */
  readonly strokes: readonly (readonly number[])[];
}

/**
 * Colours the areas between the lines of a drawing, like a colouring book. Returns a picture of the same size
 * to put below the drawing. Areas that no stroke touches get the colour `rest`.
 */
export function tint(
  drawing: string,
  width: number,
  height: number,
  tints: readonly Tint[],
  rest = 'none',
): string {
  const scale = 0.5;
  const svg = `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 ${width} ${height}">${drawing}</svg>`;
  const {
    pixels,
    width: across,
    height: down,
  } = new Resvg(svg, { fitTo: { mode: 'width', value: width * scale } }).render();
  const inked = (index: number) => pixels[index * 4 + 3]! > 110;
  const indexes = new Uint8Array(across * down);
  for (const [position, { strokes }] of tints.entries()) {
    for (const start of strokes.flatMap(follow)) {
      const x = Math.round(start[0]! * scale);
      const y = Math.round(start[1]! * scale);
      if (x >= 0 && y >= 0 && x < across && y < down)
        flood(indexes, across, x + y * across, position + 1, inked);
    }
  }
  const colors = ['none', ...tints.map(({ color }) => color), rest];
  const png = encodePng({
    width: across,
    height: down,
    indexes: widen(
      widen(
        indexes.map((value, index) => value || (inked(index) ? 0 : colors.length - 1)),
        across,
      ),
      across,
    ),
    palette: colors.map((color) =>
      color === 'none' ? [0, 0, 0, 0] : [...Buffer.from(color.slice(1), 'hex'), 255],
    ),
  });
  return `<image width="${width}" height="${height}" href="data:image/png;base64,${png.toString('base64')}"/>`;
}

/**
 * Returns points along a stroke. They are so close together that every area that the stroke crosses has one.
 */
function follow(stroke: readonly number[]): number[][] {
  const points = [[stroke[0]!, stroke[1]!]];
  for (let index = 2; index < stroke.length; index += 2) {
    const [x, y] = [stroke[index - 2]!, stroke[index - 1]!];
    const [dx, dy] = [stroke[index]! - x, stroke[index + 1]! - y];
    const steps = Math.ceil(Math.hypot(dx, dy) / 3);
    for (let step = 1; step <= steps; step++) points.push([x + (dx * step) / steps, y + (dy * step) / steps]);
  }
  return points;
}

function flood(
  indexes: Uint8Array,
  across: number,
  start: number,
  value: number,
  inked: (index: number) => boolean,
): void {
  const open = [start];
  while (open.length > 0) {
    const index = open.pop()!;
    if (index < 0 || index >= indexes.length || indexes[index] !== 0 || inked(index)) continue;
    indexes[index] = value;
    open.push(index - across, index + across);
    if (index % across > 0) open.push(index - 1);
    if (index % across < across - 1) open.push(index + 1);
  }
}

/** Makes each coloured area larger by a pixel, so that it extends below the lines around it. */
function widen(indexes: Uint8Array, across: number): Uint8Array {
  return indexes.map(
    (value, index) =>
      value ||
      indexes[index - 1] ||
      indexes[index + 1] ||
      indexes[index - across] ||
      indexes[index + across] ||
      0,
  );
}
