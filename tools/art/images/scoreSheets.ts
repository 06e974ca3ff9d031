import { canvas, type Picture } from '../picture';
import { circle, line } from '../svg';

const [WIDTH, HEIGHT] = [640, 695];
const [MIDDLE_X, MIDDLE_Y] = [WIDTH / 2, HEIGHT / 2];
const INK = '#31505F';
const PAPER = '#FDFAF1';

/**
 * Each player has three fields on the score sheet: whists at the edge, then the pool, and the heap in the
 * middle. These numbers say how far whists and pool reach, measured from the edge.
 */
const WHISTS = 80;
const POOL = 160;

/**
 * On the score sheet for three or four players, a line leads from the middle to each lower corner. Returns
 * its vertical position at distance `x` from the side of the sheet.
 */
function rayAt(x: number): number {
  return HEIGHT - (x * HEIGHT) / WIDTH;
}

function lineup(rays: string, fields: string, whists: string): string {
  return canvas(
    WIDTH,
    HEIGHT,
    // The paper with its edge.
    `<rect x="1.5" y="1.5" width="${WIDTH - 3}" height="${HEIGHT - 3}" rx="5" fill="${PAPER}" stroke="${INK}" stroke-width="3"/>` +
      line(whists, INK, 1.6, 'stroke-dasharray="1 6"') +
      line(fields, INK, 1.6) +
      line(rays, INK, 3.2) +
      circle(MIDDLE_X, MIDDLE_Y, 47, PAPER, `stroke="${INK}" stroke-width="3.2"`) +
      circle(MIDDLE_X, MIDDLE_Y, 41, 'none', `stroke="${INK}" stroke-width="1.2"`),
  );
}

function two(): string {
  const columns = [WHISTS, POOL, WIDTH - POOL, WIDTH - WHISTS].map((x) => `M${x} 0V${HEIGHT}`);
  return lineup(`M${MIDDLE_X} 0V${HEIGHT}`, columns.join(''), '');
}

function three(): string {
  const fields = [WHISTS, POOL].map((x) => `M${x} 0V${rayAt(x)}H${WIDTH - x}V0`);
  return lineup(
    `M${MIDDLE_X} 0V${MIDDLE_Y}M0 ${HEIGHT}L${MIDDLE_X} ${MIDDLE_Y}L${WIDTH} ${HEIGHT}`,
    fields.join(''),
    `M0 ${MIDDLE_Y}H${WHISTS}M${WIDTH} ${MIDDLE_Y}H${WIDTH - WHISTS}M${MIDDLE_X} ${HEIGHT}V${rayAt(WHISTS)}`,
  );
}

function four(): string {
  const fields = [WHISTS, POOL].map(
    (x) => `M${x} ${HEIGHT - rayAt(x)}V${rayAt(x)}H${WIDTH - x}V${HEIGHT - rayAt(x)}Z`,
  );
  const across = [220, 475].map((y) => `M0 ${y}H${WHISTS}M${WIDTH} ${y}H${WIDTH - WHISTS}`);
  const down = [220, 420].map((x) => `M${x} 0V${HEIGHT - rayAt(WHISTS)}M${x} ${HEIGHT}V${rayAt(WHISTS)}`);
  return lineup(
    `M0 0L${WIDTH} ${HEIGHT}M${WIDTH} 0L0 ${HEIGHT}`,
    fields.join(''),
    [...across, ...down].join(''),
  );
}

export const pictures: readonly Picture[] = [
  { key: 'pool_lineup_2', svg: two(), width: 1280, colors: 16 },
  { key: 'pool_lineup_3', svg: three(), width: 1280, colors: 16 },
  { key: 'pool_lineup_4', svg: four(), width: 1280, colors: 16 },
];
