/*
 * Builds a playing-card deck as SVG text from flat coloured shapes. `plain` makes the deck in one
 * of two layouts; its flag sets the size of the corner signs and whether a court card shows one
 * figure or two halves. To draw a face, `card.face` picks a number, an ace or a court picture, the
 * corner signs go on top and `sheet` wraps the result. Both layouts take their court figures from
 * `bust`, which looks up its colours by suit and face. Later strings cover earlier ones, so the
 * order of concatenation is the order of the layers.
 */
import { bothWays, type Card, type Deck, HEIGHT, sheet } from '../card';
import { letters, RANKS } from '../letters';
import { SPOTS } from '../spots';
import { type Pips, pip, type Suit } from '../suits';
import { circle, mirrored, path, place } from '../svg';

// A deck of plain shapes without lines, as large as possible, so that it can be read on the smallest screens.

const INKS: Readonly<Record<Suit, string>> = ['#1D2B4F', '#007A68', '#F27A12', '#DE2644'];
const GROUNDS: Readonly<Record<Suit, string>> = ['#AFC3E6', '#A8DCCB', '#FFD48A', '#FFB9B4'];
const PAPER = '#FFFFFF';
const EDGE = '#9AA0AA';
/**
 * NIGHT also serves as shadow: laid over hair and caps with a low opacity, it darkens whatever
 * colour lies below.
 */
const [SUN, SNOW, NIGHT] = ['#FFC531', '#FFFFFF', '#1D2B4F'];

/** Suit signs made of circles and straight lines. */
const PIPS: Pips = [
  'M0-50L41 2A23 23 0 0 1 7 32L16 50H-16L-7 32A23 23 0 0 1-41 2Z',
  'M0-50A21 21 0 0 1 18-18A21 21 0 1 1 7 22L16 50H-16L-7 22A21 21 0 1 1-18-18A21 21 0 0 1 0-50Z',
  'M0-50L38 0L0 50L-38 0Z',
  'M0 50L-40 5A24.5 24.5 0 0 1 0-31A24.5 24.5 0 0 1 40 5Z',
];

interface Person {
  /**
   * The lit tone comes first, then the darker one for the neck and the right half of the face.
   */
  readonly skin: readonly [string, string];
  /**
   * `bust` compares this with '#F1EEEA' and '#F0A824' to choose darker brows or lashes, so a
   * change to either value here must be made there too.
   */
  readonly hair: string;
}

/**
 * Keys are `face-suit`, with 4 for jacks, 5 for queens and 6 for kings. `bust` reads an entry
 * without a check, so a missing pair would throw.
 */
const PEOPLE: Readonly<Record<string, Person>> = {
  '4-0': { skin: ['#F3C9A5', '#DDA57E'], hair: '#2A2A3C' },
  '4-1': { skin: ['#C98D62', '#AD7048'], hair: '#3B2420' },
  '4-2': { skin: ['#FAD9B8', '#E9B78F'], hair: '#D65A1C' },
  '4-3': { skin: ['#F3C9A5', '#DDA57E'], hair: '#6B3A28' },
  '5-0': { skin: ['#FAD9B8', '#E9B78F'], hair: '#1D2B4F' },
  '5-1': { skin: ['#F3C9A5', '#DDA57E'], hair: '#7A3E22' },
  '5-2': { skin: ['#C98D62', '#AD7048'], hair: '#2E1D1C' },
  '5-3': { skin: ['#FAD9B8', '#E9B78F'], hair: '#F0A824' },
  '6-0': { skin: ['#F3C9A5', '#DDA57E'], hair: '#2A2A3C' },
  '6-1': { skin: ['#FAD9B8', '#E9B78F'], hair: '#A4552A' },
  '6-2': { skin: ['#F3C9A5', '#DDA57E'], hair: '#E08A1E' },
  '6-3': { skin: ['#FAD9B8', '#E9B78F'], hair: '#F1EEEA' },
};

/** The caps of the jacks, by suit: round, pointed, soft and tall. */
const CAPS: Readonly<Record<Suit, string>> = [
  'M-58-40A58 50 0 0 1 58-40Z',
  'M-58-40L-12-98L58-40Z',
  'M-58-40C-82-58-60-90-16-90H16C60-90 82-58 58-40Z',
  'M-46-40L-52-96H52L46-40Z',
];

/** The ornament on crowns, by suit. */
const TIPS: Readonly<Record<Suit, string>> = [
  path('M0-26L13 12H-13Z', SUN),
  circle(0, -6, 14, SUN),
  path('M0-28L15-4L0 20L-15-4Z', SUN),
  path('M-15 12V-8A15 15 0 0 1 15-8V12Z', SUN),
];

/**
 * Each pattern fills an area 150 wide, starting at x = 0, which is the left half of a coat. Odd
 * rows of dots, diamonds and scales are shifted by half a step, for example 17 of 34. The scales
 * need a fifth column: in odd rows they start at -18, so four of 36 would end at 126 and leave a
 * gap.
 */
const PATTERNS: Readonly<Record<Suit, (light: string) => string>> = [
  (light) =>
    [0, 1, 2, 3, 4, 5]
      .map((row) =>
        path(
          `M0 ${74 + row * 30}L150 ${24 + row * 30 + 70}V${24 + row * 30 + 84}L0 ${88 + row * 30}Z`,
          light,
        ),
      )
      .join(''),
  (light) =>
    [0, 1, 2, 3, 4]
      .flatMap((row) =>
        [0, 1, 2, 3].map((column) => circle(18 + column * 34 + (row % 2) * 17, 84 + row * 26, 7, light)),
      )
      .join(''),
  (light) =>
    [0, 1, 2, 3, 4]
      .flatMap((row) =>
        [0, 1, 2, 3].map((column) =>
          place(path('M0-13L11 0L0 13L-11 0Z', light), 18 + column * 34 + (row % 2) * 17, 84 + row * 26),
        ),
      )
      .join(''),
  (light) =>
    [0, 1, 2, 3, 4]
      .flatMap((row) =>
        [0, 1, 2, 3, 4].map((column) =>
          path(`M${column * 36 - (row % 2) * 18} ${72 + row * 26}a18 18 0 0 0 36 0Z`, light),
        ),
      )
      .join(''),
];

/**
 * Head and shoulders of a court figure. The middle of the head is the origin. Its right side is in shadow.
 */
function bust(suit: Suit, face: number): string {
  const { skin, hair } = PEOPLE[`${face}-${suit}`]!;
  const [ink, ground] = [INKS[suit], GROUNDS[suit]];
  const shoulders = 'M0 64C74 64 138 84 150 130V300H-150V130C-138 84-74 64 0 64Z';
  // The inner `svg` moves the pattern's origin to x = -150 and cuts it off at its width of 150. So
  // the pattern covers the left half only, and the right half stays plain ink like a shadow side.
  const coat = `<clipPath id="coat"><path d="${shoulders}"/></clipPath><g clip-path="url(#coat)"><rect x="-150" y="60" width="300" height="260" fill="${ink}"/><svg x="-150" width="150" height="300">${PATTERNS[suit](ground)}</svg></g>`;
  const neck = path('M-18 30H18V66A18 18 0 0 1-18 66Z', skin[1]);
  const head =
    path('M-42-46H0V52A42 42 0 0 1-42 10Z', skin[0]) + path('M42-46H0V52A42 42 0 0 0 42 10Z', skin[1]);
  // Queens get no brows but lashes, which are part of `eyes`. Very light hair takes a darker tone
  // here, as it would hardly show on the skin.
  const brow =
    face === 5 ? '' : path('M-31-20H-9V-14H-31ZM9-20H31V-14H9Z', hair === '#F1EEEA' ? '#C9C4BE' : hair);
  const eyes = mirrored(
    circle(20, 1, 9, SNOW) +
      circle(20, 1, 5, NIGHT) +
      (face === 5
        ? path('M9 1A11 11 0 0 1 31 1H36L34-6A16 16 0 0 0 7 0Z', hair === '#F0A824' ? '#8A4A1C' : hair)
        : ''),
  );
  const nose = path('M0-8L11 18H0Z', skin[0]) + path('M0-8L-0.5 18H11Z', skin[0]);
  const mouth = path(face === 5 ? 'M-12 28H12A12 9 0 0 1-12 28Z' : 'M-10 29H10A10 7 0 0 1-10 29Z', '#D4344A');
  const features = brow + eyes + nose;
  if (face === 6) {
    // The beard covers the usual mouth, so it brings its own, and the branch for kings leaves
    // `mouth` out.
    const beard =
      path('M-46 6H-42C-34 22 34 22 42 6H46V44A46 46 0 0 1-46 44Z', hair) +
      path('M0 20C10 8 34 14 38 30H-38C-34 14-10 8 0 20Z', hair) +
      path('M-46 6H-42C-38 14-24 18 0 18V90A46 46 0 0 1-46 44Z', SNOW, 'opacity="0.14"') +
      path('M-9 32H9A9 7 0 0 1-9 32Z', '#D4344A');
    const locks = mirrored(path('M40-46H54V24H40Z', hair));
    const crown =
      [-30, 0, 30].map((x) => place(TIPS[suit], x, -78, 1)).join('') +
      path('M-48-72H48V-42H-48Z', SUN) +
      path('M0-72H48V-42H0Z', '#EDA313') +
      [-28, 0, 28].map((x) => circle(x, -57, 6, ink)).join('');
    return coat + neck + locks + head + features + beard + crown;
  }
  if (face === 5) {
    // The long hair comes first in the returned string, so that it falls behind the coat and the
    // neck. The fringe is a separate shape because it must lie over the face.
    const long =
      path('M-62 96V-10A62 62 0 0 1 62-10V96Z', hair) +
      path('M0-72A62 62 0 0 1 62-10V96H0Z', NIGHT, 'opacity="0.16"');
    const fringe =
      path('M-44-12V-48H44V-12A44 34 0 0 0 0-46A44 34 0 0 0-44-12Z', hair) +
      path('M0-48H44V-12A44 34 0 0 0 0-46Z', NIGHT, 'opacity="0.16"');
    // The middle ornament stands 8 higher than its neighbours, at -84 instead of -76.
    const crown =
      [-22, 0, 22].map((x, index) => place(TIPS[suit], x, -76 - (index === 1 ? 8 : 0), 0.72)).join('') +
      path('M-36-72H36V-56H-36Z', SUN);
    const rings = mirrored(circle(50, 24, 7, SUN));
    const lace = path('M-34 66A34 34 0 0 0 34 66L22 60H-22Z', SNOW);
    return long + coat + neck + lace + head + features + mouth + fringe + rings + crown;
  }
  const bob =
    path('M-54 40V-20A54 54 0 0 1 54-20V40H40V-20H-40V40Z', hair) + path('M-42-20V-46H42V-34L-30-20Z', hair);
  // The clip rectangle has no x and so starts at 0. The second, dark copy of the cap therefore
  // shades its right half only, whatever the cap's outline.
  const cap =
    `<clipPath id="shade"><rect y="-120" width="90" height="100"/></clipPath>${path(CAPS[suit], ink)}` +
    path(CAPS[suit], NIGHT, 'opacity="0.22" clip-path="url(#shade)"') +
    path('M-62-46H62V-32H-62Z', SUN);
  const feather = place(
    path('M0 0C-14-24-10-56 14-74C24-48 20-20 0 0Z', SNOW) +
      path('M0 0C2-28 6-52 14-74C24-48 20-20 0 0Z', '#D3DAE6'),
    26,
    -40,
    0.86,
    24,
  );
  const collar = mirrored(path('M0 84L-8 62L-22 58L-46 72L-24 98Z', SNOW));
  return coat + neck + collar + head + bob + features + mouth + cap + feather;
}

export function plain(isOriginal: boolean): Deck {
  function smallIndex({ suit, face }: Card): string {
    return bothWays(
      letters('geometric', RANKS[face]!, 21, 41, 26, 27, `fill="${INKS[suit]}"`) +
        pip(PIPS, suit, 21, 60, 23, INKS[suit]),
    );
  }

  /**
   * Rank and suit in the corner. On court cards, they are white on a coloured block, to stand out in a hand.
   */
  function index({ suit, face }: Card): string {
    // The same range of faces that `face` sends to `picture`; the two conditions must agree, or
    // white signs would end up on white paper.
    const isCourt = face > 3 && face < 7;
    const color = isCourt ? SNOW : INKS[suit];
    const block = isCourt ? `<rect width="80" height="166" fill="${INKS[suit]}"/>` : '';
    return bothWays(
      block +
        letters('geometric', RANKS[face]!, 41, 86, 70, 66, `fill="${color}"`) +
        pip(PIPS, suit, 41, 134, 62, color),
    );
  }

  function picture({ suit, face }: Card): string {
    if (!isOriginal) {
      // The figure is wider than its field: its left shoulder reaches 166 - 150 * 1.14 = -5.
      // Without the clip it would cover the ink column that carries the rank.
      return `<rect width="80" height="${HEIGHT}" fill="${INKS[suit]}"/><rect x="80" width="180" height="${HEIGHT}" fill="${GROUNDS[suit]}"/><clipPath id="field"><rect x="80" width="180" height="${HEIGHT}"/></clipPath><g clip-path="url(#field)">${place(bust(suit, face), 166, 148, 1.14)}</g>`;
    }
    // The window ends at y = 190, the middle of the card, so the half turned upside down joins it
    // there. The bar from 184 to 196 is drawn last and hides the seam.
    const half = `<clipPath id="half"><rect x="42" y="24" width="176" height="166"/></clipPath><g clip-path="url(#half)"><rect width="260" height="380" fill="${GROUNDS[suit]}"/>${place(bust(suit, face), 130, 94, 0.59)}${pip(PIPS, suit, 64, 50, 32, INKS[suit])}</g>`;
    return `${bothWays(half)}<rect x="42" y="184" width="176" height="12" fill="${SUN}"/>`;
  }

  function number({ suit, face }: Card): string {
    if (!isOriginal) {
      // The widest part of each sign lies at a different height, so the position of the rank
      // depends on the suit. `as const` keeps four fixed pairs, which a Suit can index without a
      // check.
      const [y, size] = (
        [
          [206, 52],
          [200, 46],
          [214, 52],
          [196, 52],
        ] as const
      )[suit];
      return (
        pip(PIPS, suit, 130, 190, 140, INKS[suit]) +
        letters('geometric', RANKS[face]!, 130, y + 4, size, 64, `fill="${SNOW}"`)
      );
    }
    // Spots have x around 0 and y from 0 to 1. So y = 0 gives 62, 0.5 gives the middle at 190, and
    // 1 gives 318, as far from the bottom as 62 is from the top. Signs below the middle are
    // turned, and those exactly on it stay upright.
    return SPOTS[face]!.map(([x, y]) =>
      pip(PIPS, suit, 130 + 48 * x, 62 + 256 * y, 52, INKS[suit], y > 0.5 ? 180 : 0),
    ).join('');
  }

  function ace({ suit }: Card): string {
    const [x, y, size] = isOriginal ? [130, 190, 0.82] : [130, 190, 0.78];
    return place(circle(0, 0, 86, GROUNDS[suit]) + pip(PIPS, suit, 0, 0, 108, INKS[suit]), x, y, size);
  }

  function face(card: Card): string {
    const content = card.face < 4 ? number(card) : card.face === 7 ? ace(card) : picture(card);
    return sheet(PAPER, EDGE, content + (isOriginal ? smallIndex(card) : index(card)));
  }

  return { face, back, colors: 32 };
}

/** The back: a mosaic of quarter circles and triangles. It looks the same upside down. */
function back(): string {
  const colors = [NIGHT, SUN, '#DE2644', SNOW, '#00A68C', '#F27A12'];
  const shapes = [
    'M0 0H65A65 63.4 0 0 1 0 63.4Z',
    'M0 0H65L0 63.4Z',
    'M0 31.7A32.5 31.7 0 0 1 65 31.7Z',
    'M32.5 0L65 31.7L32.5 63.4L0 31.7Z',
  ];
  // Twelve tiles in three rows of four cover the upper half: 4 * 65 = 260 wide and 3 * 63.4 =
  // 190.2 high. `bothWays` supplies the lower half.
  const order = [0, 2, 1, 3, 3, 1, 0, 2, 1, 0, 2, 0];
  const half = order.map((shape, index) => {
    // The two indices differ by 3 + index % 3 - (index >> 2), which stays between 1 and 5, so a
    // shape never vanishes into its ground. For index 5 they are 11 % 6 = 5 and 15 % 6 = 3.
    const [ground, color] = [
      colors[(index * 2 + (index >> 2)) % 6]!,
      colors[(index * 2 + 3 + (index % 3)) % 6]!,
    ];
    const turn = (index * 90) % 360;
    // Tiles are not square, so quarter turns are replaced by 0 and only the third column is
    // turned, by 180. The ground is 0.3 larger than the step, to leave no hairlines between tiles.
    const tile = `<rect width="65.3" height="63.7" fill="${ground}"/>${`<g transform="rotate(${turn % 180 === 0 ? turn : 0} 32.5 31.7)">${path(shapes[shape]!, color)}</g>`}`;
    return place(tile, (index % 4) * 65, Math.floor(index / 4) * 63.4);
  });
  return sheet(PAPER, EDGE, bothWays(half.join('')));
}

export const deck = plain(false);
