import { Resvg } from '@resvg/resvg-js';
import { encodePng } from './png';
import { quantise } from './quantise';

/** Turns an SVG picture into a PNG file that is `width` pixels wide and has at most `colors` colours. */
export function paint(svg: string, width: number, colors: number): Buffer {
  const picture = new Resvg(svg, { fitTo: { mode: 'width', value: width } }).render();
  return encodePng(quantise(new Uint8Array(picture.pixels), picture.width, picture.height, colors));
}
