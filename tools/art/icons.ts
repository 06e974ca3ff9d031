import { engravedSign } from './decks/default';
import { canvas, type Picture } from './picture';
import { place } from './svg';

const SIZE = 512;
/** The margin around the drawing. Some devices cut off a part of it to give all icons the same shape. */
const MARGIN = 52;

const card = (content: string, x: number, y: number, turn: number): string =>
  place(
    `<rect x="-86" y="-124" width="176" height="256" rx="18" fill="#0A2A20" opacity="0.35"/>
<rect x="-88" y="-128" width="176" height="256" rx="18" fill="#FFFEFB"/>${content}`,
    x,
    y,
    1,
    turn,
  );

const back = `<rect x="-74" y="-114" width="148" height="228" rx="9" fill="#23498F"/>
<rect x="-65" y="-105" width="130" height="210" rx="6" fill="none" stroke="#F2B83B" stroke-width="4"/>`;

/** The icon: an ace on top of a card that is face down, on the cloth of the table. */
const drawing =
  `<radialGradient id="cloth" cx="0.5" cy="0.42" r="0.75"><stop offset="0" stop-color="#2C7F66"/><stop offset="1" stop-color="#123D30"/></radialGradient>
<rect width="${SIZE}" height="${SIZE}" fill="url(#cloth)"/>` +
  card(back, 200, 262, -17) +
  card(place(engravedSign(0), 0, 2, 1.72), 288, 258, 8);

/** The square icon, for devices that cut it to their own shape. */
const masked = canvas(SIZE, SIZE, drawing);

/** The icon with round corners and without the margin, for devices that show it as it is. */
const rounded = canvas(
  SIZE,
  SIZE,
  `<clipPath id="shape"><rect width="${SIZE}" height="${SIZE}" rx="104"/></clipPath>
<g clip-path="url(#shape)">${place(drawing, -MARGIN, -MARGIN, 1 + (2 * MARGIN) / SIZE)}</g>`,
);

export const icons: readonly Picture[] = [
  { key: 'icon-48', svg: rounded, width: 48, colors: 256 },
  { key: 'icon-192', svg: rounded, width: 192, colors: 256 },
  { key: 'icon-512', svg: rounded, width: 512, colors: 256 },
  { key: 'maskable-512', svg: masked, width: 512, colors: 256 },
  { key: 'apple-touch-icon', svg: masked, width: 180, colors: 256 },
];
