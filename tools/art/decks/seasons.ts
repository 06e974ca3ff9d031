/*
 * Draws a deck of playing cards as SVG strings in which the suit sets the scenery. SEASONS holds
 * the colours, the plant and the airborne shapes of each suit, and the number cards, aces, court
 * scenes and back read from it. face chooses the kind of card by rank and adds the indices last.
 * For a court card, person dresses a shared face with an entry from FIGURES, and picture sets it
 * in a landscape. Later strings cover earlier ones throughout, so their order matters.
 */
import { bothWays, type Card, type Deck, HEIGHT, sheet, WIDTH } from '../card';
import { letters, RANKS } from '../letters';
import { STEPPED_SPOTS } from '../spots';
import { ROUND_PIPS, type Suit } from '../suits';
import { around, circle, line, mirrored, path, place, round } from '../svg';

// A deck of soft shapes. Each suit is a season: spades winter, clubs spring, diamonds autumn, hearts summer.

interface Season {
  readonly ink: string;
  /**
   * Also colours the light details inside the suit signs and the tabs under the indices of court
   * cards.
   */
  readonly paper: string;
  /** The colours of the pale hills on cards without a figure: far away and near. */
  readonly pale: readonly [string, string];
  readonly sky: string;
  /** The colours of the land behind a court figure: far away, nearer, and at the front. */
  readonly land: readonly [string, string, string];
  /** Snowflakes, leaves and the like in the air. */
  readonly drift: string;
  /** A plant of the season. Its foot is at the origin. */
  readonly tree: string;
}

/**
 * ace recolours this drawing by replacing the exact text '#FFFFFF'. Written in another way, such
 * as in lower case, the white would stay and hardly show on the pale card.
 */
const snowflake = around(6, path('M-1.5 0V-15H1.5V0ZM-5.5-10L0-6L5.5-10V-7L0-3L-5.5-7Z', '#FFFFFF'));
const petal = path('M0-8C7-6 7 4 0 8C-5 4-6-4 0-8Z', '#F9B9C6');
const maple =
  'M0-20L4-11L10-14L9-4L18-6L13 2L17 6L6 9L5 13L1 11V20H-1V11L-5 13L-6 9L-17 6L-13 2L-18-6L-9-4L-10-14L-4-11Z';
const poppy =
  around(4, path('M0 0C-11-4-12-17 0-18C12-17 11-4 0 0Z', '#E8402F')) + circle(0, 0, 4.5, '#3A2430');

/**
 * Indexed by suit, so the order must stay winter, spring, autumn, summer. Summer has an empty
 * drift, so the loops that scatter it show nothing there. In its tree x serves as both place and
 * angle: the stalk at -14 leans 14 degrees to the left and the one at 13 leans 13 to the right,
 * like a loose sheaf.
 */
const SEASONS: Readonly<Record<Suit, Season>> = [
  {
    ink: '#1C3157',
    paper: '#F7FAFD',
    pale: ['#E6EEF6', '#DAE6F1'],
    sky: '#A9C6E0',
    land: ['#C9DCEC', '#E3EEF7', '#FFFFFF'],
    drift: snowflake,
    tree:
      path('M0-74L15-50H8L22-26H12L27 0H-27L-12-26H-22L-8-50H-15Z', '#34617A') +
      path(
        'M0-74L15-50C8-55 5-50 0-54C-5-50-8-55-15-50ZM8-50L22-26C14-32 8-25 0-30C-8-25-14-32-22-26L-8-50C-4-46 4-46 8-50Z',
        '#FFFFFF',
      ),
  },
  {
    ink: '#1F7A3C',
    paper: '#FAFDF6',
    pale: ['#E8F3DC', '#DBECCB'],
    sky: '#C7E7E4',
    land: ['#B5DB9E', '#93C97C', '#6FB45E'],
    drift: petal,
    tree:
      path('M-3 0V-34H3V0Z', '#8A6A54') +
      circle(-12, -40, 15, '#F7A9BB') +
      circle(12, -42, 15, '#F9BECB') +
      circle(0, -56, 17, '#FBD3DB') +
      circle(-7, -46, 3, '#FFFFFF') +
      circle(9, -52, 3, '#FFFFFF'),
  },
  {
    ink: '#D9601A',
    paper: '#FEFAF2',
    pale: ['#FBEBD0', '#F7E0BB'],
    sky: '#F6D9A6',
    land: ['#E9B469', '#D98F3F', '#B9662A'],
    drift: place(path(maple, '#DB5A22'), 0, 0, 0.72),
    tree:
      path('M-3 0V-40H3V0Z', '#6B4630') +
      path('M0-84C26-72 28-38 0-26C-28-38-26-72 0-84Z', '#E58A24') +
      path('M0-84C26-72 28-38 0-26Z', '#C9651C'),
  },
  {
    ink: '#CF1F3A',
    paper: '#FFFCF3',
    pale: ['#FDF1C6', '#F9E7A6'],
    sky: '#8CCBEA',
    land: ['#8FBF5A', '#F4CB4A', '#E9B22E'],
    drift: '',
    tree: [-14, -5, 4, 13]
      .map((x) =>
        place(
          line('M0 0V-34', '#C98F1E', 2.4) +
            [-30, -38, -46]
              .map((y) =>
                mirrored(
                  path(`M0 ${y}C7 ${y - 2} 8 ${y - 9} 6 ${y - 13}C1 ${y - 10} 0 ${y - 6} 0 ${y}Z`, '#DFA327'),
                ),
              )
              .join(''),
          x,
          0,
          1,
          x,
        ),
      )
      .join(''),
  },
];

/** A suit sign with a detail of its season: snow, clover, the veins of a leaf or the seeds of a berry. */
function sign(suit: Suit, x: number, y: number, size: number, ink = SEASONS[suit].ink): string {
  const light = SEASONS[suit].paper;
  // One detail for each suit, in suit order and in the sign's own units. The snow of the first is
  // clipped to the sign's outline; the id repeats on a card, but with the same shape each time, so
  // it does not matter which one is found.
  const detail = [
    `<clipPath id="tip"><path d="${ROUND_PIPS[0]}"/></clipPath><g clip-path="url(#tip)">${path('M-50-60H50V-14C36-26 28-10 18-18C10-24 6-8-4-14C-14-20-20-6-28-12C-36-18-42-14-50-8Z', '#86B2DA')}</g>`,
    mirrored(line('M7 7C14 10 22 11 31 10', light, 3)) + line('M0-14V-36', light, 3),
    line('M0-36V34', light, 3) + mirrored(line('M0-12L13-20M0 4L19-6M0 20L13 11', light, 2.6)),
    mirrored(
      [
        [14, -26],
        [30, -18],
        [20, -4],
        [7, 8],
        [7, -10],
        [10, 26],
      ]
        .map(([px, py]) => place(path('M0-4C3 0 2 4 0 4C-2 4-3 0 0-4Z', '#FFD37A'), px!, py!))
        .join(''),
    ) + mirrored(path('M0-32C8-46 20-50 30-47C24-38 12-32 0-32Z', '#3E8B3A')),
  ][suit]!;
  // The signs are drawn about 100 units large, so a size of 47 becomes a scale of 0.47.
  return place(path(ROUND_PIPS[suit], ink) + detail, x, y, size / 100);
}

function index({ suit, face }: Card): string {
  const { ink } = SEASONS[suit];
  // The stroke in the same ink makes the letters fatter and, with its round joins, softens their
  // corners.
  return (
    letters(
      'leaf',
      RANKS[face]!,
      42,
      82,
      64,
      62,
      `fill="${ink}" stroke="${ink}" stroke-width="42" stroke-linejoin="round"`,
    ) + sign(suit, 42, 124, 58)
  );
}

/**
 * Draws as many ridges as there are colours, far to near, each covering the foot of the one
 * before. Two colours leave out the front ridge. With top 210 the left ends lie at y 234, 276 and
 * 302, and each shape reaches down to 380, the bottom of the card.
 */
function hills(colors: readonly string[], top: number): string {
  return [
    `M0 ${top + 24}C50 ${top - 12} 110 ${top + 4} 160 ${top + 20}C200 ${top + 30} 230 ${top + 8} 260 ${top}V380H0Z`,
    `M0 ${top + 66}C40 ${top + 40} 90 ${top + 34} 140 ${top + 52}C190 ${top + 68} 230 ${top + 50} 260 ${top + 40}V380H0Z`,
    `M0 ${top + 92}C70 ${top + 106} 130 ${top + 72} 260 ${top + 96}V380H0Z`,
  ]
    .slice(0, colors.length)
    .map((d, row) => path(d, colors[row]!))
    .join('');
}

function number({ suit, face }: Card): string {
  const { pale } = SEASONS[suit];
  // A y of 0 gives 44 and a y of 1 gives 336, equally far from the two ends of a card 380 high.
  // The signs all stay upright, so the snow stays on top.
  const signs = STEPPED_SPOTS[face]!.map(([x, y]) => sign(suit, 130 + 41 * x, 44 + 292 * y, 47));
  return hills(pale, 262) + signs.join('');
}

function ace({ suit }: Card): string {
  const { pale, land } = SEASONS[suit];
  // Twelve copies of one ornament, 30 degrees apart, at radius 78. Scaled by 0.78 below, the ring
  // has a radius of about 61 on the card.
  const wreath = around(
    12,
    place(
      [
        snowflake.replaceAll('#FFFFFF', '#8FB4D3'),
        circle(0, 0, 9, '#F9B9C6') + circle(0, 0, 3.5, '#FFE28A'),
        place(path(maple, land[1]), 0, 0, 0.95),
        place(poppy, 0, 0, 0.72),
      ][suit]!,
      0,
      -78,
    ),
  );
  return hills(pale, 262) + place(wreath + sign(suit, 0, 0, 104), 130, 190, 0.78);
}

/**
 * The parts in which court figures differ; person supplies the features of the face. The hair
 * colour is also used for the brows and for a king's beard.
 */
interface Figure {
  readonly skin: string;
  readonly hair: string;
  readonly coat: string;
  readonly scarf: string;
  readonly behind?: string;
  readonly hat: string;
}

const fur = (color: string) =>
  path(
    'M-46-30C-54-36-50-50-40-50C-36-60-20-60-14-54C-6-62 8-62 14-54C20-60 36-60 40-50C50-50 54-36 46-30C38-22 26-26 20-28C8-32-8-32-20-28C-26-26-38-22-46-30Z',
    color,
  );
const wreathOf = (item: (index: number) => string, count = 9) =>
  Array.from({ length: count }, (_, index) => {
    // Spreads the items from -80 to 80 degrees, where 0 is straight up; nine items stand 20
    // degrees apart. They lie on an ellipse around (0, -16), so the middle one is at (0, -50) and
    // the first near (-44, -22), and each is turned to point outwards. count must be at least 2,
    // since 1 would divide zero by zero.
    const angle = ((index / (count - 1)) * 160 - 80) * (Math.PI / 180);
    return place(
      item(index),
      round(Math.sin(angle) * 45),
      round(-16 - Math.cos(angle) * 34),
      1,
      (angle * 180) / Math.PI,
    );
  }).join('');
const longHair = (color: string) =>
  path('M-44-20C-56 20-62 70-54 112C-20 128 20 128 54 112C62 70 56 20 44-20C30-62-30-62-44-20Z', color);
const shortHair = (color: string) =>
  path('M-44 14C-54-28-36-56 0-56C36-56 54-28 44 14C40 22 34 18 33 8H-33C-34 18-40 22-44 14Z', color);

/**
 * Keyed by rank and suit like '6-3', with one entry for each court card because person does not
 * check for a missing one. Hats made of wreaths start with a band in the hair colour: the face is
 * drawn over the hair behind it and reaches up to about y -42, so without the band the forehead
 * would be bare. Two wreaths with the same count share their positions, so berries or blossoms
 * land on every second leaf.
 */
const FIGURES: Readonly<Record<string, Figure>> = {
  '4-0': {
    skin: '#F9D9C0',
    hair: '#6A4330',
    coat: '#2F5E8C',
    scarf: '#E2553F',
    behind: shortHair('#6A4330'),
    hat:
      path('M-42-34C-42-74-20-86 0-86C20-86 42-74 42-34Z', '#E2553F') +
      mirrored(path('M12-38C14-58 12-74 6-85L14-84C22-72 24-56 22-38Z', '#F7E6DA')) +
      circle(0, -92, 13, '#FFFFFF') +
      path('M-46-28C-50-46-44-46 0-46C44-46 50-46 46-28C30-36-30-36-46-28Z', '#FFFFFF'),
  },
  '5-0': {
    skin: '#FBE4D6',
    hair: '#E9EEF4',
    coat: '#7FB2DA',
    scarf: '#FFFFFF',
    behind: longHair('#E9EEF4'),
    hat:
      path('M-38-34L-46-78L-24-60L-14-100L0-66L14-100L24-60L46-78L38-34C20-46-20-46-38-34Z', '#BFE3F7') +
      path('M0-66L14-100L24-60L46-78L38-34C28-41 14-43 0-43Z', '#96CBEA') +
      [-46, -14, 14, 46].map((x) => circle(x, Math.abs(x) > 20 ? -80 : -102, 4.5, '#FFFFFF')).join('') +
      circle(0, -54, 6, '#3D7FB5'),
  },
  '6-0': {
    skin: '#F9D2BC',
    hair: '#FFFFFF',
    coat: '#27508C',
    scarf: '#FFFFFF',
    behind: shortHair('#F2F6FA'),
    hat:
      path('M-40-36C-38-72-22-94 0-98C22-94 38-72 40-36Z', '#27508C') +
      place(snowflake, 0, -70, 1.1) +
      fur('#FFFFFF'),
  },
  '4-1': {
    skin: '#F6CFAE',
    hair: '#B5793A',
    coat: '#4F9E57',
    scarf: '#F9D36A',
    behind: shortHair('#B5793A'),
    hat:
      path('M-58-34C-40-46 40-46 58-34C52-26 30-30 0-30C-30-30-52-26-58-34Z', '#3C7F47') +
      path('M-38-38C-40-70-18-78 0-72C18-78 40-70 38-38Z', '#4F9E57') +
      path('M-39-46H39V-37H-39Z', '#F9D36A') +
      place(
        path('M0 0C-16-6-20-22-14-34C2-32 8-14 0 0Z', '#F7A9BB') +
          path('M0 0C4-18 18-26 30-22C28-8 14 2 0 0Z', '#FBD3DB'),
        26,
        -44,
      ),
  },
  '5-1': {
    skin: '#FBDDC4',
    hair: '#8C5330',
    coat: '#F2A3B6',
    scarf: '#FFFFFF',
    behind: longHair('#8C5330'),
    hat:
      path('M-44-12C-40-58 40-58 44-12C30-40-30-40-44-12Z', '#8C5330') +
      wreathOf(
        (index) =>
          around(5, circle(0, -7, 5.5, index % 2 ? '#F9B9C6' : '#FFFFFF')) + circle(0, 0, 4, '#FFD25E'),
      ),
  },
  '6-1': {
    skin: '#F3C6A0',
    hair: '#7A4A2C',
    coat: '#2F7D4B',
    scarf: '#CFE8A6',
    behind: shortHair('#7A4A2C'),
    hat:
      path('M-44-12C-40-58 40-58 44-12C30-36-30-36-44-12Z', '#7A4A2C') +
      wreathOf(
        (index) => path('M0 6C-14-4-12-26 0-38C12-26 14-4 0 6Z', index % 2 ? '#7CC06A' : '#4F9E57'),
        9,
      ) +
      wreathOf((index) => (index % 2 ? circle(0, 0, 5, '#FFFFFF') : ''), 9),
  },
  '4-2': {
    skin: '#F7CFAE',
    hair: '#C2501C',
    coat: '#7C4A2A',
    scarf: '#E9A02E',
    behind: shortHair('#C2501C'),
    hat:
      path('M-48-32C-52-66-20-82 6-80C34-78 54-58 48-32C30-42-30-42-48-32Z', '#A5572A') +
      path('M6-80C34-78 54-58 48-32C40-37 24-39 8-39Z', '#8B4520') +
      path('M28-42C46-46 62-36 64-28C52-26 36-28 28-34Z', '#7A3B1B') +
      place(path(maple, '#F0B03A'), -26, -50, 0.95, -20),
  },
  '5-2': {
    skin: '#FADBC2',
    hair: '#A8441A',
    coat: '#C9651C',
    scarf: '#F9E1B4',
    behind: longHair('#A8441A'),
    hat:
      path('M-44-12C-40-58 40-58 44-12C30-40-30-40-44-12Z', '#A8441A') +
      wreathOf((index) => place(path(maple, ['#E58A24', '#D9481E', '#F0B03A'][index % 3]!), 0, -6, 1.02)) +
      wreathOf((index) => (index % 2 ? circle(-3, 6, 4.5, '#C4202C') + circle(4, 8, 4.5, '#D93A36') : ''), 9),
  },
  '6-2': {
    skin: '#EFC19C',
    hair: '#5B3A26',
    coat: '#5E3B25',
    scarf: '#D98F3F',
    behind:
      mirrored(
        line('M26-50C40-74 34-92 48-112M36-78C50-80 58-86 64-98M42-94C34-100 32-108 34-118', '#B98A5C', 8),
      ) + shortHair('#5B3A26'),
    hat:
      path('M-44-14C-40-58 40-58 44-14C30-38-30-38-44-14Z', '#5B3A26') +
      wreathOf(
        (index) =>
          path(
            'M0 8C-8 2-5-4-10-8C-5-12-9-18-4-22C-2-28 2-28 4-22C9-18 5-12 10-8C5-4 8 2 0 8Z',
            index % 2 ? '#D9892B' : '#B4571E',
          ),
        9,
      ),
  },
  '4-3': {
    skin: '#E9B68C',
    hair: '#D69A3C',
    coat: '#3B8DBF',
    scarf: '#E8402F',
    behind: shortHair('#D69A3C'),
    hat:
      path('M-74-34C-50-52 50-52 74-34C56-24 30-30 0-30C-30-30-56-24-74-34Z', '#F0C552') +
      path('M-38-40C-38-76-20-82 0-82C20-82 38-76 38-40Z', '#F7D774') +
      path('M-39-52C-20-46 20-46 39-52V-40C20-34-20-34-39-40Z', '#E8402F'),
  },
  '5-3': {
    skin: '#F3C49E',
    hair: '#E3A83B',
    coat: '#E8503A',
    scarf: '#FFF3D2',
    behind: longHair('#E3A83B'),
    hat:
      path('M-44-12C-40-58 40-58 44-12C30-40-30-40-44-12Z', '#E3A83B') +
      wreathOf(
        (index) =>
          index % 2 ? place(poppy, 0, -4, 0.8) : path('M0 8C-9-2-7-18 0-26C7-18 9-2 0 8Z', '#5FA044'),
        9,
      ),
  },
  '6-3': {
    skin: '#EDB98D',
    hair: '#E9A32C',
    coat: '#C9303C',
    scarf: '#FFD65A',
    behind:
      around(16, path('M-9-52L0-92L9-52Z', '#FFC531')) +
      around(16, place(path('M-6-52L0-76L6-52Z', '#FFE08A'), 0, 0, 1, 11.25)) +
      circle(0, 0, 60, '#FFD65A') +
      shortHair('#E9A32C'),
    hat:
      path('M-40-34L-44-70L-24-54L0-78L24-54L44-70L40-34C20-44-20-44-40-34Z', '#FFE08A') +
      path('M0-78L24-54L44-70L40-34C30-39 14-41 0-41Z', '#F7BE3C'),
  },
};

/** A court figure with a calm face and closed eyes. */
function person(suit: Suit, face: number): string {
  const { skin, hair, coat, scarf, behind = '', hat } = FIGURES[`${face}-${suit}`]!;
  const shade = '#7A3B2E';
  const shoulders =
    path('M-18 58C-60 64-88 88-94 130V300H94V130C88 88 60 64 18 58Z', coat) +
    path('M18 58C60 64 88 88 94 130V300H30C34 200 40 120 18 58Z', shade, 'opacity="0.12"');
  const neck =
    path('M-14 34H14V64C6 74-6 74-14 64Z', skin) +
    path('M-14 42C-4 52 6 52 14 42V50C4 58-6 58-14 52Z', shade, 'opacity="0.22"');
  const collar = path(
    'M-34 58C-20 76 20 76 34 58C42 70 38 84 28 88C10 96-10 96-28 88C-38 84-42 70-34 58Z',
    scarf,
  );
  const head = path('M-37-14C-37-52 37-52 37-14C37 20 22 48 0 48C-22 48-37 20-37-14Z', skin);
  // The eyes are closed, so each is a single arc that sags downwards. Rank 5 gets lashes and
  // thinner brows. Pure white hair would give brows that barely show, so that exact colour is
  // swapped for a grey one.
  const lids = mirrored(
    line('M8 2C12 8 22 8 27 2', shade, 3.2) +
      (face === 5 ? line('M26 3L31 5M22 6L25 10', shade, 2) : '') +
      line('M9-12C14-16 22-16 27-12', hair === '#FFFFFF' ? '#D5DCE4' : hair, face === 5 ? 2.6 : 4.5),
  );
  const cheeks = mirrored(circle(23, 16, 8, '#EE7F6E', 'opacity="0.4"'));
  const mouth =
    face === 5
      ? path('M-8 27C-4 24-2 25 0 26C2 25 4 24 8 27C4 32-4 32-8 27Z', '#D2474A')
      : line('M-8 27C-3 31 3 31 8 27', shade, 3);
  // Only kings have a beard, and it brings its own moustache and mouth. The empty string for the
  // others lets the return fall back to the plain mouth.
  const beard =
    face === 6
      ? path(
          'M-38-4C-34 14-20 18-12 18C-6 14 6 14 12 18C20 18 34 14 38-4C44 32 34 68 0 84C-34 68-44 32-38-4Z',
          hair,
        ) +
        path(
          'M0 22C8 16 24 20 30 30C20 36 8 34 0 28C-8 34-20 36-30 30C-24 20-8 16 0 22Z',
          '#5A3A30',
          'opacity="0.2"',
        ) +
        path('M-6 32H6C4 37-4 37-6 32Z', '#C2453F')
      : '';
  const nose = line('M-3 14C-1 17 2 17 4 14', shade, 2.6);
  // The collar hides the lower end of the neck, the head covers the top of it, and the hat comes
  // last to cover the hairline.
  return behind + shoulders + neck + collar + head + cheeks + lids + nose + (beard || mouth) + hat;
}

const AIR = [
  [104, 34],
  [236, 66],
  [96, 178],
  [246, 150],
  [20, 214],
  [56, 258],
  [228, 22],
  [12, 300],
  [130, 12],
  [30, 176],
];

function picture({ suit, face }: Card): string {
  const { sky, land, drift, tree, paper } = SEASONS[suit];
  // The king of summer wears the sun's rays behind his head, so his sky gets no second sun.
  const sun = suit === 3 && face !== 6 ? circle(232, 34, 24, '#FFE08A') : '';
  // Items 0, 3, 6 and 9 are larger, and each is turned 47 degrees further than the last, so copies
  // of one drawing do not look alike.
  const air = AIR.map(([x, y], item) => place(drift, x!, y!, item % 3 === 0 ? 0.9 : 0.62, item * 47)).join(
    '',
  );
  const trees = [
    [22, 262, 0.8],
    [60, 246, 0.62],
    [244, 232, 0.72],
  ]
    .map(([x, y, size]) => place(tree, x!, y!, size!))
    .join('');
  const tab = path(
    'M0 0H86C92 30 82 44 86 74C90 104 84 128 80 146C76 164 58 156 42 162C26 168 12 158 0 164Z',
    paper,
  );
  // The figure stands at x 160 instead of the middle, 130, to clear the index: at scale 1.24 its
  // face starts near x 114, while the tab ends near 90. The tabs come last because the coat would
  // otherwise cover the lower one.
  return `<rect width="${WIDTH}" height="${HEIGHT}" fill="${sky}"/>${sun}${hills(land, 210)}${trees}${air}${place(person(suit, face), 160, 160, 1.24)}${bothWays(tab)}`;
}

/** The back: the four seasons around a compass. */
function back(): string {
  // The nested svg has its own viewport, which cuts hills and drifting shapes off at 119 by 179.
  // Without it they would spill into the neighbouring quarters.
  const quarter = (suit: Suit, x: number, y: number) => {
    const { sky, land, drift, tree } = SEASONS[suit];
    return `<svg x="${x}" y="${y}" width="119" height="179" viewBox="0 0 119 179"><rect width="119" height="179" fill="${sky}"/>${path('M0 116C40 96 80 110 119 98V179H0Z', land[0])}${path('M0 142C50 128 80 140 119 130V179H0Z', land[2])}${place(tree, 34, 136, 0.9)}${place(tree, 84, 128, 0.7)}${[
      [20, 24],
      [62, 14],
      [98, 40],
      [40, 56],
      [84, 72],
    ]
      .map(([a, b], item) => place(drift, a!, b!, 0.7, item * 60))
      .join('')}${suit === 3 ? circle(88, 32, 16, '#FFE08A') : ''}</svg>`;
  };
  // The suits run 0, 1, 3, 2 so that the seasons follow each other clockwise from the top.
  // Winter's own ink equals the colour of the disc and would vanish, so it gets a lighter one;
  // undefined makes sign use the default ink for the others.
  const compass =
    circle(0, 0, 47, '#FFFFFF') +
    circle(0, 0, 42, '#1C3157') +
    ([0, 1, 3, 2] as const)
      .map((suit, item) =>
        place(sign(suit, 0, -23, 25, suit === 0 ? '#8FB8DE' : undefined), 0, 0, 1, item * 90),
      )
      .join('');
  // The quarters follow the same clockwise order as the compass. Each ends 4 before the next, as 9
  // + 119 = 128 and 132 show, which leaves a white cross between them.
  return sheet(
    '#FFFFFF',
    '#A8A59C',
    quarter(0, 9, 9) +
      quarter(1, 132, 9) +
      quarter(3, 132, 192) +
      quarter(2, 9, 192) +
      place(compass, 130, 190),
  );
}

function face(card: Card): string {
  // Ranks 0 to 3 are number cards, 4 to 6 courts and 7 the ace.
  const content = card.face < 4 ? number(card) : card.face === 7 ? ace(card) : picture(card);
  return sheet(SEASONS[card.suit].paper, '#A8A59C', content + bothWays(index(card)));
}

export const deck: Deck = { face, back, colors: 64 };
