import { circle, line, mirrored, path, place, round } from './svg';

/** The colours of a person on a court card. */
export interface Look {
  readonly skin: string;
  readonly shade: string;
  readonly line: string;
  readonly hair: string;
  readonly lips: string;
  readonly iris: string;
}

export type Beard = 'none' | 'moustache' | 'short' | 'full' | 'long';

const FACE =
  'M-34-12C-34-52 34-52 34-12C34 10 30 24 20 36C12 45 6 48 0 48C-6 48-12 45-20 36C-30 24-34 10-34-12Z';

interface HeadOptions {
  readonly isWoman?: boolean;
  readonly beard?: Beard;
  readonly turn?: number;
  /** The width of the lines. */
  readonly weight?: number;
  /** Draws the eyes, nose and mouth. By default, these are plain ones. */
  readonly features?: (look: Look, isWoman: boolean, beard: Beard, weight: number) => string;
}

/**
 * Draws a head from the front, 68 units wide. The point between the eyes is at the origin, the top of the
 * head 42 units above and the chin 48 below it. `turn` moves the face to one side.
 */
export function head(look: Look, options: HeadOptions): string {
  const { isWoman = false, beard = 'none', turn = 0, weight = 2.4, features = plainFeatures } = options;
  return (
    path(FACE, look.skin) +
    `<clipPath id="face"><path d="${FACE}"/></clipPath><g clip-path="url(#face)">` +
    path(
      `M${turn < 0 ? -40 : 40}-60H${turn < 0 ? -20 : 20}C${turn < 0 ? -30 : 30}-20 ${turn < 0 ? -30 : 30} 10 ${turn < 0 ? -8 : 8} 52H${turn < 0 ? -40 : 40}Z`,
      look.shade,
      'opacity="0.55"',
    ) +
    (isWoman
      ? circle(turn - 19, 15, 8.5, look.lips, 'opacity="0.28"') +
        circle(turn + 19, 15, 8.5, look.lips, 'opacity="0.28"')
      : '') +
    '</g>' +
    line(FACE, look.line, weight) +
    whiskers(look, beard, turn, weight) +
    place(features(look, isWoman, beard, weight), turn, 0)
  );
}

function plainFeatures(look: Look, isWoman: boolean, beard: Beard, weight: number): string {
  const eye =
    path('M6-3C10-10 20-10 24-3C19 2 11 2 6-3Z', '#FFFFFF') +
    circle(15, -4, 4, look.iris) +
    circle(15, -4, 1.8, '#111111') +
    line(isWoman ? 'M5-2.5C10-10.5 20-10.5 26-4.5' : 'M6-3C10-9.5 20-9.5 24.5-3', look.line, weight) +
    line(
      isWoman ? 'M5-15C11-21 20-21 26-15' : 'M5-14C11-19 20-20 27-14',
      isWoman ? look.line : look.hair,
      isWoman ? weight : weight * 2,
    );
  const nose = line('M3-2C5 5 6 10 7 13C5 17 0 17-3 15', look.line, weight * 0.8);
  const mouth = isWoman
    ? path('M-10 26C-6 22-3 22 0 24C3 22 6 22 10 26C6 33-6 33-10 26Z', look.lips) +
      line('M-9 26.5C-3 28 3 28 9 26.5', look.line, weight * 0.6)
    : beard === 'none'
      ? line('M-9 27C-4 29 4 29 9 27', look.line, weight) + line('M-4 33H4', look.shade, weight)
      : path('M-7 27C-3 25 3 25 7 27C3 32-3 32-7 27Z', look.lips);
  return mirrored(eye) + nose + mouth;
}

const BEARDS: Readonly<Record<Beard, string>> = {
  none: '',
  moustache: '',
  short:
    'M-34-4C-32 10-24 20-14 22C-6 18 6 18 14 22C24 20 32 10 34-4C37 22 28 46 16 54C8 60-8 60-16 54C-28 46-37 22-34-4Z',
  full: 'M-34-4C-32 10-24 20-14 21C-6 17 6 17 14 21C24 20 32 10 34-4C40 26 32 56 20 70C10 82 4 86 0 88C-4 86-10 82-20 70C-32 56-40 26-34-4Z',
  long: 'M-34-4C-32 10-24 20-14 21C-6 17 6 17 14 21C24 20 32 10 34-4C42 30 36 70 24 96C16 108 8 98 0 112C-8 98-16 108-24 96C-36 70-42 30-34-4Z',
};

function whiskers(look: Look, beard: Beard, turn: number, weight: number): string {
  if (beard === 'none') return '';
  const strands = {
    moustache: '',
    short: 'M-18 34C-17 42-14 48-10 52M0 40V54',
    full: 'M-20 34C-19 50-14 62-8 72M0 42V78',
    long: 'M-22 34C-24 56-20 78-16 92M-8 44C-9 66-7 84-6 94M0 44V100',
  }[beard];
  const chin =
    BEARDS[beard] &&
    path(BEARDS[beard], look.hair) +
      line(BEARDS[beard], look.line, weight) +
      mirrored(line(strands, look.line, weight * 0.7));
  const lip = mirrored(
    path('M0 19C6 16 14 20 20 27C24 31 28 29 30 26C30 34 20 37 13 31C8 27 4 25 0 25Z', look.hair) +
      line(
        'M0 19C6 16 14 20 20 27C24 31 28 29 30 26C30 34 20 37 13 31C8 27 4 25 0 25',
        look.line,
        weight * 0.8,
      ),
  );
  return chin + place(lip, turn, 0);
}

/** Draws a row of beads along a path, with this distance (`step`) from one to the next. */
export function beads(d: string, color: string, size: number, step = size * 1.25): string {
  return `<path d="${d}" fill="none" stroke="${color}" stroke-width="${size}" stroke-linecap="round" stroke-dasharray="0 ${round(step)}"/>`;
}

/** Draws beads with a dark rim, so that they stand out on a light background. */
export function pearls(d: string, color: string, rim: string, size: number): string {
  const step = size * 1.3;
  return beads(d, rim, size + 2, step) + beads(d, color, size, step);
}
