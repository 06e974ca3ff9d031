import { canvas, type Picture } from '../picture';
import { ROUND_PIPS, SUITS } from '../suits';
import { circle, line, mirrored, path, place } from '../svg';

/**
 * The cloth of the card table. Its pattern is barely visible, because cards and white text are shown on it.
 */
function cloth(ground: string, thread: string): string {
  const flower =
    mirrored(
      line('M0 44C0 24 6 8 20 6C34 4 40 18 32 24C25 28 18 21 23 15', thread, 4) +
        line('M0 14C2-6 12-18 25-17C36-16 37-3 28-1', thread, 4) +
        circle(43, 4, 3, thread) +
        circle(35, -27, 2.4, thread),
    ) +
    path('M0 8C12-6 12-26 0-46C-12-26-12-6 0 8Z', thread) +
    line('M0 46V8', thread, 4);
  const tiles: string[] = [];
  for (let row = 0; row <= 12; row++) {
    for (let column = 0; column <= 12; column++) {
      const [x, y] = [column * 125, row * 125];
      if ((row + column) % 2 === 0) tiles.push(place(flower, x, y, 0.9));
      else tiles.push(place(path(ROUND_PIPS[SUITS[(column + 2 * (row % 2)) % 4]!], thread), x, y, 0.3));
    }
  }
  return canvas(1500, 1500, `<rect width="1500" height="1500" fill="${ground}"/>${tiles.join('')}`);
}

/**
 * A picture that darkens the edges of the screen. The app stretches it to the size of the screen. A little
 * noise hides the steps between shades.
 */
const VIGNETTE = canvas(
  400,
  400,
  `<radialGradient id="shade" cx="0.5" cy="0.46" r="0.74">
<stop offset="0.3" stop-opacity="0"/><stop offset="0.62" stop-opacity="0.2"/><stop offset="1" stop-opacity="0.7"/></radialGradient>
<filter id="noise" x="0" y="0" width="1" height="1"><feTurbulence type="fractalNoise" baseFrequency="0.9" numOctaves="2"/>
<feColorMatrix values="0 0 0 0 0 0 0 0 0 0 0 0 0 0 0 0.03 0 0 0 0"/></filter>
<rect width="400" height="400" fill="url(#shade)"/><rect width="400" height="400" filter="url(#noise)"/>`,
);

/** Writing paper with fine wavy lines, the background of the score sheet and some other screens. */
function paper(): string {
  const waves = Array.from({ length: 76 }, (_, index) => {
    const y = index * 20 - 20;
    const steps = Array.from(
      { length: 13 },
      (_, step) => `Q${step * 120 + 30} ${y - 16} ${step * 120 + 60} ${y}T${step * 120 + 120} ${y}`,
    );
    return `M0 ${y}${steps.join('')}`;
  });
  return canvas(
    1500,
    1500,
    `<rect width="1500" height="1500" fill="#F7F1E3"/>${line(waves.join(''), '#F1E9D7', 2.5)}`,
  );
}

/** An ornament between two parts of a text. */
function separator(): string {
  const ink = '#6B5B45';
  const half =
    line('M30 25C52 25 58 10 74 12C88 14 86 30 76 29C69 28 70 20 76 21', ink, 1.8) +
    line('M44 25C66 27 72 38 92 36C108 34 118 25 140 25', ink, 1.8) +
    circle(147, 25, 2.2, ink);
  return canvas(
    300,
    50,
    `<g transform="translate(150 0)">${mirrored(half)}${place(path(ROUND_PIPS[2], ink), 0, 25, 0.2)}${mirrored(circle(16, 25, 2, ink))}</g>`,
  );
}

export const pictures: readonly Picture[] = [
  { key: 'back', svg: cloth('#1E5A49', '#23624F'), width: 1500, colors: 8 },
  { key: 'backBlue', svg: cloth('#1D4263', '#234B6E'), width: 1500, colors: 8 },
  { key: 'vignette', svg: VIGNETTE, width: 400, colors: 256 },
  { key: 'pool_back', svg: paper(), width: 1500, colors: 8 },
  { key: 'separator', svg: separator(), width: 900, colors: 16 },
];
