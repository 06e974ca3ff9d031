import { canvas, type Picture } from '../picture';
import { ROUND_PIPS, SUITS } from '../suits';
import { around, circle, line, mirrored, path, place } from '../svg';

/** Card cloth with a woven pattern, barely lighter than its ground: cards and white text lie on it. */
function cloth(ground: string, thread: string): string {
  const leaf = mirrored(
    line('M0-8C10-22 30-26 42-16C50-8 44 4 34 2C27 0 27-9 34-9', thread, 3) +
      path('M10-22C18-40 34-46 48-42C42-30 28-20 10-22Z', thread),
  );
  const flower = around(2, leaf) + around(4, path('M0-10C9-18 9-32 0-44C-9-32-9-18 0-10Z', thread));
  const tiles: string[] = [];
  for (let row = 0; row <= 10; row++) {
    for (let column = 0; column <= 10; column++) {
      const [x, y] = [column * 150, row * 150];
      if ((row + column) % 2 === 0) tiles.push(place(flower, x, y));
      else
        tiles.push(
          place(path(ROUND_PIPS[SUITS[(row + (column - row - 1) / 2 + 40) % 4]!], thread), x, y, 0.52),
        );
      tiles.push(circle(x + 75, y + 75, 4, thread));
    }
  }
  return canvas(1500, 1500, `<rect width="1500" height="1500" fill="${ground}"/>${tiles.join('')}`);
}

/** Darkens the edges of the screen, whatever its shape: it is stretched over it. */
const VIGNETTE = canvas(
  400,
  400,
  `<radialGradient id="shade" cx="0.5" cy="0.46" r="0.74">
<stop offset="0.3" stop-color="#04100c" stop-opacity="0"/><stop offset="0.62" stop-color="#04100c" stop-opacity="0.2"/>
<stop offset="1" stop-color="#04100c" stop-opacity="0.72"/></radialGradient><rect width="400" height="400" fill="url(#shade)"/>`,
);

/** Writing paper with a fine wavy line, as on a bond. */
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

/** A pen flourish between two parts of a text. */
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
