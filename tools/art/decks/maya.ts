/*
 * Builds the fronts and the back of a deck as SVG text, with letters, suit signs and figures drawn
 * from this module's own paths. `face` picks `number`, `picture` or `ace` by face, paints that
 * over a pitted ground and adds the corners last. The picture cards come from `noble`, which
 * stacks feathers, clothes, head and ornaments; the suit selects colours and attributes, and the
 * face selects the kind of person. Most tables are indexed by suit, 0 to 3, so their orders must
 * agree.
 */
import { bothWays, type Card, type Deck, HEIGHT, sheet, WIDTH } from '../card';
import { beads } from '../person';
import { STEPPED_SPOTS } from '../spots';
import type { Suit } from '../suits';
import { around, circle, line, mirrored, path, place, round, twice } from '../svg';

// A deck in the style of the ancient Maya: painted plaster, nobles with feathers and jade, and Maya numbers.

const INKS: Readonly<Record<Suit, string>> = ['#22262E', '#0B7360', '#D5750C', '#B3261C'];
const STUCCO = '#F4E9D3';
const STONE = '#E2D0AE';
const LINE = '#33201A';
const [JADE, DEEP_JADE, BLUE, MAIZE, CINNABAR, BONE, CLAY] = [
  '#35A98C',
  '#0F6E5C',
  '#3E9FC0',
  '#EFB02E',
  '#C93A26',
  '#FBF3E0',
  '#B8683E',
];

/** Suit signs that look as if cut with a stone blade. */
const PIPS: Readonly<Record<Suit, string>> = [
  'M0-50L22-24L45 4V20L33 33H15L8 27V38L19 50H-19L-8 38V27L-15 33H-33L-45 20V4L-22-24Z',
  'M-10-50H10L22-38V-20L14-11L19-15H35L46-4V12L35 23H18L8 15V37L19 50H-19L-8 37V15L-18 23H-35L-46 12V-4L-35-15H-19L-14-11L-22-20V-38Z',
  'M0-50L38 0L0 50L-38 0Z',
  'M0 50L-45 2V-24L-29-44H-13L0-31L13-44H29L45-24V2Z',
];

/** The carvings inside the suit signs. */
const CARVINGS: Readonly<Record<Suit, string>> = [
  'M0-28L28 6V14L24 18H12L0 8L-12 18H-24L-28 14V6Z',
  'M-5-38H5L10-33V-26L5-21H-5L-10-26V-33ZM24-3H31L35 1V7L31 11H24L20 7V1ZM-24-3H-31L-35 1V7L-31 11H-24L-20 7V1Z',
  'M0-28L21 0L0 28L-21 0ZM0-11L-8 0L0 11L8 0Z',
  'M-21-30L-31-18V-4L0 29L31-4V-18L21-30L0-12Z',
];

/**
 * The paths are 100 units high, so `size` is the final height: 52 means a scale of 0.52. The
 * carving is a line in the colour of the plaster, which makes it look cut through the paint. Suit
 * 1 has three small carvings instead of larger ones and gets a thinner line.
 */
function sign(suit: Suit, x: number, y: number, size: number, fill: string = INKS[suit]): string {
  return place(path(PIPS[suit], fill) + line(CARVINGS[suit], STUCCO, suit === 1 ? 3 : 3.6), x, y, size / 100);
}

/** Characters made of straight strokes, 50 units wide and 80 high. */
const STROKES: Readonly<Record<string, string>> = {
  '7': 'M2 8H42V26L20 46V80',
  '8': 'M8 8H42V72H8ZM8 39H42',
  '9': 'M42 42H8V8H42V72H6',
  '10': 'M-6 22V8H4V80M24 8H54V72H24Z',
  J: 'M14 8H42V72H8V52',
  Q: 'M8 8H42V72H8ZM26 54L46 78',
  K: 'M8 0V80M46 4L14 40L46 76',
  A: 'M8 80V28L25 9L42 28V80M8 54H42',
};
/**
 * The position is the face number, and the text is the key into `STROKES`, so both have to change
 * together.
 */
const RANKS = ['7', '8', '9', '10', 'J', 'Q', 'K', 'A'];

/** A number as the Maya wrote it: a bar for each five, and a dot for each one. */
function barsAndDots(count: number, color: string): string {
  // The lowest bar is at y 0 and further bars stack upwards in steps of 17, with the dots one step
  // above the top bar. A count of 7 gives one bar and two dots at x -7 and 7, y -9. A count of 10
  // gives two bars and no dots.
  const bars = Math.floor(count / 5);
  const dots = count % 5;
  return (
    Array.from(
      { length: bars },
      (_, row) => `<rect x="-26" y="${-row * 17}" width="52" height="12" rx="4" fill="${color}"/>`,
    ).join('') +
    Array.from({ length: dots }, (_, dot) =>
      circle((dot - (dots - 1) / 2) * 14, 8 - bars * 17, 5.4, color),
    ).join('')
  );
}

function index({ suit, face }: Card): string {
  const ink = INKS[suit];
  // The offset of 22 and the scale of 0.8 centre a letter near x 42, in line with the sign below:
  // the 8 spans 8 to 42, which becomes 28 to 56. The path of the 10 starts left of zero to stay
  // centred in spite of its width.
  const letter = `<path d="${STROKES[RANKS[face]!]}" fill="none" stroke="${ink}" stroke-width="15" transform="translate(22 16) scale(0.8)"/>`;
  return (
    letter +
    sign(suit, 42, 118, 52) +
    (face < 4 ? place(barsAndDots(face + 7, '#C8A56C'), 42, 174, 0.86) : '')
  );
}

const shape = (d: string, fill: string, weight = 2.6) =>
  path(d, fill, `stroke="${LINE}" stroke-width="${weight}" stroke-linejoin="round"`);
const stone = (x: number, y: number, radius: number, fill: string) =>
  circle(x, y, radius, fill, `stroke="${LINE}" stroke-width="2.4"`);

/**
 * The quill is drawn pointing up from the origin, about 100 units long, so `length` / 100 is the
 * scale. It is turned around its root, and all roots share the point (6, -46), which the headband
 * covers later.
 */
function feather(turn: number, length: number, color: string, tip: string): string {
  const size = length / 100;
  return place(
    shape('M0 0C-8-24-15-66-4-96C0-102 6-102 9-96C18-66 9-24 0 0Z', color, 2.2) +
      path('M-9-64C-11-78-8-90-4-96C0-102 6-102 9-96C13-90 15-78 13-64C6-58-4-58-9-64Z', tip) +
      line('M0-4C1-34 2-64 2.5-92', LINE, 1.4),
    6,
    -46,
    size,
    turn,
  );
}

/**
 * Spreads the feathers evenly with one at each end, so `count` must be at least 2 or the step
 * divides by zero. From 20 to 96 with 5 feathers the step is 19: 20, 39, 58, 77, 96. Later
 * feathers overlap earlier ones.
 */
function fan(from: number, to: number, count: number, length: number, color: string, tip: string): string {
  return Array.from({ length: count }, (_, item) =>
    feather(from + ((to - from) * item) / (count - 1), length, color, tip),
  ).join('');
}

/** The head of an animal, worn as a helmet above the forehead. */
function beast(kind: number, color: string): string {
  // One outline per suit, with the snout to the left like the noble's face. All four end at y -40,
  // where the headband drawn afterwards hides the lower edge. The eye in the last line is the same
  // for all, so a new outline must leave room for it at (-24, -79).
  const jaw = [
    'M26-40V-84C10-98-22-98-38-84L-62-80C-70-76-70-66-62-64H-40L-36-56L-30-64L-24-56L-18-64V-40Z',
    'M26-40V-82C10-96-16-98-32-86C-50-92-72-86-70-72C-58-74-52-70-46-64L-40-54L-34-64L-26-56L-18-62V-40Z',
    'M26-40V-84C10-100-20-100-34-86C-54-88-70-70-62-52C-54-58-44-62-34-62H-18V-40Z',
    'M26-40V-82C22-92 12-96 2-94C-14-100-36-96-46-86C-62-86-74-78-70-68C-66-62-58-62-50-62L-46-50L-38-62H-30L-25-52L-18-62V-40Z',
  ][kind]!;
  const extra = [
    [0, 1, 2, 3].map((spot) => circle(-2 + spot * 7, -78 + (spot % 2) * 12, 3, LINE)).join(''),
    shape(
      'M-34-86C-34-106-16-114 2-108C-4-103 2-101 14-103C8-98 16-94 26-94V-80C10-92-16-94-34-86Z',
      CINNABAR,
      2.2,
    ),
    line('M-60-56C-52-68-42-72-34-72', LINE, 2),
    stone(8, -94, 9, color) +
      circle(8, -94, 4, CINNABAR) +
      path('M-71-76C-66-82-60-82-56-78C-60-72-66-70-71-70Z', LINE) +
      [
        [-8, -82],
        [4, -74],
        [16, -80],
        [-4, -66],
        [14, -62],
      ]
        .map(([x, y]) => circle(x!, y!, 4, 'none', `stroke="${LINE}" stroke-width="2.6"`))
        .join(''),
  ][kind]!;
  return shape(jaw, color) + extra + stone(-24, -79, 7, BONE) + circle(-26, -79, 3, LINE);
}

/** The top of the pole that a warrior carries, by suit. */
const WEAPONS: Readonly<Record<Suit, string>> = [
  shape('M0-190L13-160L0-140L-13-160Z', '#3A4250') + line('M-8-140H8M-8-130H8', CINNABAR, 4),
  // A standard of quetzal feathers.
  [-14, 30, 8]
    .map((turn) => place(shape('M0 0C-8-16-10-44 0-62C10-44 8-16 0 0Z', JADE, 2.2), 0, -128, 0.9, turn))
    .join('') + stone(0, -126, 8, MAIZE),
  // A banner.
  shape('M2-186H36V-140L28-130L20-140L12-130L2-140Z', CINNABAR) +
    line('M0-186V-130', CLAY, 7) +
    stone(20, -164, 9, MAIZE) +
    line('M3-148H36', MAIZE, 3) +
    stone(0, -190, 6, JADE),
  // An axe of jade.
  shape('M-8-166H8L26-180C36-164 36-144 26-128L8-142H-8Z', JADE) +
    line('M-5-170L5-138M5-170L-5-138', MAIZE, 4),
];

/** What the queens wear in their hair, centred at (28, -72), by suit. */
const JEWELS: Readonly<Record<Suit, string>> = [
  // A water lily.
  [-62, 62, -32, 32, 0]
    .map((turn) =>
      place(
        shape('M0 0C-12-14-11-34 0-48C11-34 12-14 0 0Z', BONE) +
          path('M-5-32L0-48L5-32C3-26-3-26-5-32Z', BLUE),
        26,
        -54,
        1,
        turn,
      ),
    )
    .join('') + stone(26, -60, 7, MAIZE),
  // A butterfly.
  place(
    shape('M2 0C-4-30-34-44-40-30C-44-16-26-2 2 0ZM2 0C-16 2-28 12-22 20C-14 26 0 14 2 0Z', MAIZE) +
      shape('M2 0C8-30 38-44 44-30C48-16 30-2 2 0ZM2 0C20 2 32 12 26 20C18 26 4 14 2 0Z', MAIZE) +
      [-27, 31].map((x) => circle(x, -25, 6, CINNABAR)).join('') +
      shape('M-1-12H5L4 16H0Z', LINE, 1) +
      line('M1-12C-2-22-6-26-10-26M3-12C6-22 10-26 14-26', LINE, 2),
    26,
    -74,
  ),
  // Ears of maize.
  [-26, 34, 4]
    .map((turn) =>
      place(
        shape('M0 0C-11-10-12-34 0-50C12-34 11-10 0 0Z', MAIZE) +
          line('M-7-12H7M-8-20H8M-8-28H8M-6-36H6M0-6V-44', '#B9741A', 1.8) +
          shape('M0 4C-16-2-20-18-14-30C-10-18-6-10 0-4C6-10 10-18 14-30C20-18 16-2 0 4Z', JADE, 2.2),
        24 + turn / 2,
        -56,
        1,
        turn,
      ),
    )
    .join(''),
  [
    [2, -66, CINNABAR],
    [28, -78, BONE],
    [54, -56, JADE],
  ]
    .map(([x, y, color]) =>
      place(
        around(5, shape('M0 0C-9-6-8-17 0-19C8-17 9-6 0 0Z', color as string, 1.8)) + stone(0, 0, 4.5, MAIZE),
        x as number,
        y as number,
      ),
    )
    .join(''),
];

interface Noble {
  readonly skin: string;
  /**
   * The first colour is for the main fan and the third for its tips. The second is used by the
   * inner fan of face 6, whose tips take the first.
   */
  readonly feathers: readonly [string, string, string];
  readonly cloak: string;
  readonly trim: string;
  /** The colour of the jewels on the collar. */
  readonly jewels: string;
}

/**
 * One set of colours per suit, shared by the three picture cards of that suit.
 */
const NOBLES: Readonly<Record<Suit, Noble>> = [
  { skin: '#B9714A', feathers: [BLUE, '#24455E', BONE], cloak: '#2B5A78', trim: BLUE, jewels: JADE },
  { skin: '#C37F55', feathers: [JADE, DEEP_JADE, MAIZE], cloak: DEEP_JADE, trim: JADE, jewels: BONE },
  { skin: '#AE663E', feathers: [MAIZE, '#D5750C', BONE], cloak: '#C2661A', trim: MAIZE, jewels: JADE },
  { skin: '#BF7850', feathers: [CINNABAR, '#8C1E18', JADE], cloak: '#A32A1E', trim: MAIZE, jewels: BLUE },
];

/** A noble in profile. The eye is near the origin. */
function noble(suit: Suit, face: number): string {
  // The parts common to all three faces are made first, and each branch below then joins them in
  // its own order. That order is the depth: what comes first lies furthest back. The code expects
  // faces 4 to 6; anything else falls through to the last branch.
  const { skin, feathers, cloak, trim, jewels } = NOBLES[suit];
  const [first, second, third] = feathers;
  const shoulders = shape('M-30 84C-66 92-92 108-104 136V300H110V124C96 100 70 88 42 84Z', cloak);
  // Six hooks at steps of 34, each 24 wide, fill x -96 to 98 between the two lines at y 152 and
  // 192.
  const fret =
    Array.from({ length: 6 }, (_, item) =>
      place(path('M0 0H24V6H8V18H16V10H22V24H2V0Z', trim), -96 + item * 34, 160),
    ).join('') + line('M-100 152H108M-100 192H108', trim, 4);
  const collar =
    shape('M-34 78C-50 86-60 96-64 108C-24 132 42 130 72 104C66 92 54 82 40 78Z', jewels) +
    [-52, -36, -19, -1, 17, 35, 52]
      .map((x, item) => stone(x, [106, 114, 118, 120, 118, 113, 104][item]!, 7, item % 2 ? BONE : MAIZE))
      .join('') +
    line('M-44 92C-18 108 30 108 56 92', LINE, 2);
  const head = shape(
    'M-8-54C-20-42-29-28-33-15C-42-7-53 2-54 8C-51 14-45 14-41 14C-48 18-49 23-46 26L-38 28L-46 31C-48 36-45 39-42 41C-44 50-36 57-22 57C-12 57-5 55 0 52L-6 86H40V-54Z',
    skin,
  );
  const eye =
    path('M-33-4C-26-12-13-12-5-5C-13 3-25 3-33-4Z', BONE, `stroke="${LINE}" stroke-width="2.2"`) +
    circle(-23, -5, 4.6, LINE) +
    line('M-34-17C-26-23-12-22-2-15', LINE, 3.4);
  const features =
    eye +
    line('M-41 12C-38 8-34 8-32 12M-46 28.5H-30M-12 18C-6 24-6 36-14 44', LINE, 2.2) +
    path('M-46 25L-38 22L-30 28L-38 34L-46 32L-40 28.5Z', face === 5 ? CINNABAR : '#8F3E2A');
  // Stripes for face 4, bars for face 6 and a round cheek for face 5. They are partly transparent
  // so that the skin shows through.
  const paint =
    face === 4
      ? path('M-40-2L-8 8V14L-44 6ZM-32 18L-6 22V28L-30 25Z', CINNABAR, 'opacity="0.75"')
      : face === 6
        ? path('M-20 6H4V12H-20ZM-18 16H4V22H-18Z', DEEP_JADE, 'opacity="0.8"')
        : circle(-12, 14, 8, CINNABAR, 'opacity="0.45"');
  const earring =
    stone(20, 12, 15, JADE) +
    stone(20, 12, 7, BONE) +
    shape('M14 28H26L23 54H17Z', MAIZE, 2.2) +
    stone(20, 60, 5, CINNABAR);
  const band =
    shape('M-16-52L-20-34C0-26 24-26 46-32V-52Z', MAIZE) +
    [-6, 10, 26]
      .map(
        (x) =>
          `<rect x="${x - 5}" y="-46" width="11" height="11" rx="2" fill="${JADE}" stroke="${LINE}" stroke-width="2"/>`,
      )
      .join('');
  if (face === 6) {
    return (
      fan(-58, 118, 13, 152, first, third) +
      fan(-48, 108, 11, 104, second, first) +
      shoulders +
      fret +
      head +
      collar +
      features +
      paint +
      shape('M40-54C58-40 60 10 50 50C46 60 40 60 38 50V-54Z', LINE) +
      earring +
      beast(suit, suit === 3 ? MAIZE : trim) +
      band
    );
  }
  if (face === 5) {
    // Drawn before the head, so the face and neck cover its front edge and it appears to fall down
    // the back. The wrap and the band go over it later, and the jewels last.
    const hair =
      shape(
        'M-10-54C-14-86 26-100 48-84C72-70 66-44 52-34C72-10 70 60 62 112C50 122 40 116 38 100V-40Z',
        '#2B1C1A',
      ) + line('M50-30C58 10 58 60 54 104M44-36C48 10 48 60 46 108', '#5A3D34', 2);
    const wrap = line('M-8-62C10-74 34-78 58-66M0-78C18-88 40-88 54-78', trim, 7);
    return (
      fan(20, 96, 5, 100, first, third) +
      shoulders +
      fret +
      hair +
      head +
      collar +
      features +
      paint +
      earring +
      wrap +
      band +
      JEWELS[suit]
    );
  }
  // The pole runs from y -150 to 220 before it is moved by 44. It is drawn before the shoulders,
  // so the cloak covers its lower part.
  const weapon = place(line('M0-150V220', CLAY, 7) + WEAPONS[suit], -66, 44);
  // Angles, number and length of the feathers by suit, in the order that `fan` takes them. Suit 2
  // gets three tall feathers at -12, 1 and 14 degrees, suit 1 six shorter ones 12.8 degrees apart.
  const [from, to, count, length] = [
    [4, 78, 4, 112],
    [-24, 40, 6, 92],
    [-12, 14, 3, 124],
    [30, 100, 6, 104],
  ][suit]!;
  const hair = shape('M-10-54C-8-74 22-78 40-64C58-50 56 10 50 56L38 60V-40Z', '#2B1C1A');
  return (
    fan(from!, to!, count!, length!, first, third) +
    weapon +
    shoulders +
    fret +
    hair +
    head +
    collar +
    features +
    paint +
    earring +
    band +
    shape('M44-50C60-58 74-50 82-38L62-34L78-22L44-32Z', trim)
  );
}

/** A Maya glyph with its round frame. `kind` selects one of a few. */
function glyph(kind: number, color: string): string {
  // All four drawings are made and `kind` % 4 picks one, so callers can pass any whole number from
  // 0 up.
  const inside = [
    circle(-8, -4, 5, color) + line('M4-12V12M-12 10H12', color, 4),
    line('M-12-8C-4-16 12-12 10 0C8 10-6 8-4 0M-12 12H12', color, 4),
    mirrored(circle(7, -5, 4, color)) + line('M-10 8H10M-5 8V14M5 8V14', color, 3.6),
    line('M-12-12L12 12M-12 0L0 12M0-12L12 0', color, 3.6),
  ][kind % 4]!;
  return `<rect x="-24" y="-20" width="48" height="40" rx="13" fill="none" stroke="${color}" stroke-width="4"/>${inside}`;
}

function picture({ suit, face }: Card): string {
  // Four consecutive kinds make each column show all four glyphs, and the card decides which comes
  // first. Face 5 with suit 1 starts at 6 % 4 = 2 and goes on with 3, 0, 1.
  const column = [0, 1, 2, 3]
    .map((row) => place(glyph(row + face + suit, '#CDB78F'), 42, 180 + row * 50))
    .join('');
  const wall = path(`M84 0H${WIDTH}V${HEIGHT}H84Z`, '#F0D9A8') + line(`M84 0V${HEIGHT}`, LINE, 2.6);
  // A piece of plain plaster over the lower right of the figure, for the upside-down rank and
  // suit. It must come after the noble and before the index, which `face` adds on top.
  const corner = path('M176 380V216H260V380Z', STUCCO) + line('M176 380V216H260', LINE, 2.6);
  // The figure is wider than the wall, so it is clipped to x 84 and beyond; otherwise feathers and
  // cloak would cover the glyphs on the left. Its centre at 172 is the middle of the wall.
  return `${column}${wall}<clipPath id="field"><rect x="84" width="176" height="${HEIGHT}"/></clipPath><g clip-path="url(#field)">${place(noble(suit, face), 172, 190, 1.06)}</g>${corner}`;
}

function number({ suit, face }: Card): string {
  // `sign` takes no turn, so the lower signs stay upright like the upper ones.
  return STEPPED_SPOTS[face]!.map(([x, y]) => sign(suit, 130 + 41 * x, 44 + 292 * y, 47)).join('');
}

/** A round stone with the sun, as a background for the suit sign. */
function disc(color: string, size: number): string {
  // Two sets of eight rays, the smaller one turned by 22.5 degrees, half of the 45 between
  // neighbours, so it fills the gaps.
  const rays =
    around(8, shape('M-12-74L0-100L12-74Z', MAIZE)) +
    around(8, place(shape('M-8-74L0-90L8-74Z', CINNABAR), 0, 0, 1, 22.5));
  const ring =
    stone(0, 0, 76, STONE) +
    around(16, `<rect x="-8" y="-72" width="16" height="15" rx="3" fill="${color}" opacity="0.85"/>`) +
    stone(0, 0, 53, MAIZE) +
    beads('M0-47.5A47.5 47.5 0 1 1-0.01-47.5', LINE, 4, 9.95) +
    stone(0, 0, 42, BONE);
  return place(rays + ring, 0, 0, size);
}

function ace({ suit }: Card): string {
  // At 0.74 the innermost disc has a radius of 31, so a sign 46 high fits inside it.
  return place(disc(INKS[suit], 0.74), 130, 190) + sign(suit, 130, 190, 46);
}

/** Cracks and holes in the plaster. The same seed gives the same ones. */
function pores(seed: number): string {
  let state = seed * 104729 + 7;
  // Each call advances the shared state, so the order of the calls below decides the picture. The
  // size is drawn before the position, and swapping them would move every hole. The state never
  // becomes 0, since the start is above zero and far below the prime 2147483647.
  const next = () => (state = (state * 16807) % 2147483647) / 2147483647;
  return path(
    Array.from({ length: 36 }, () => {
      const size = round(1 + next() * 2.4);
      return `M${round(next() * WIDTH)} ${round(next() * HEIGHT)}h${size}v${round(size * 0.7)}h${-size}z`;
    }).join(''),
    '#DCC8A2',
  );
}

function face(card: Card): string {
  const content = card.face < 4 ? number(card) : card.face === 7 ? ace(card) : picture(card);
  // The holes come first and the paint covers them, so they show where the plaster is bare. Each
  // card has its own seed, from 1 to 32.
  return sheet(STUCCO, '#A8926A', pores(card.suit * 8 + card.face + 1) + content + bothWays(index(card)));
}

/** The back: a stepped pyramid, its reflection, and the stone with the sun. */
function back(): string {
  // Each step down is 36 wider and starts 18 further left, which keeps the pyramid centred: 68
  // wide at the top and 212 at the bottom. The steps are 22 apart but 23 high, so they overlap by
  // one unit.
  const steps = [0, 1, 2, 3, 4]
    .map(
      (row) =>
        `<rect x="${-34 - row * 18}" y="${-118 + row * 22}" width="${68 + row * 36}" height="23" fill="${[MAIZE, CINNABAR, MAIZE, CINNABAR, MAIZE][row]}" stroke="${LINE}" stroke-width="2.6"/>`,
    )
    .join('');
  const stairs = `<rect x="-16" y="-118" width="32" height="112" fill="${BONE}" stroke="${LINE}" stroke-width="2.6"/>${line('M-16-106H16M-16-94H16M-16-82H16M-16-70H16M-16-58H16', LINE, 2)}`;
  const temple = shape('M-28-118V-142H-36V-152H36V-142H28V-118Z', JADE) + path('M-8-118V-136H8V-118Z', LINE);
  // Twelve hooks from x 18 to 245, inside the green field that runs from 10 to 250.
  const frets = Array.from({ length: 12 }, (_, item) =>
    place(path('M0 0H18V5H6V13H11V8H16V18H1V0Z', MAIZE), 18 + item * 19, 17),
  ).join('');
  // With its origin at y 198 the pyramid ends at about 191, so it meets its counterpart from
  // `twice` at the middle, 190. The sun stone and the flower are drawn afterwards and cover the
  // seam at the centre; their rays and petals are even in number and survive a half turn.
  return sheet(
    STUCCO,
    '#A8926A',
    `<rect x="10" y="10" width="240" height="360" rx="9" fill="${DEEP_JADE}"/>${twice(frets + place(steps + stairs + temple, 130, 198), 130, 190)}${place(disc(BLUE, 0.66), 130, 190)}${place(around(4, shape('M0-4L10-20L0-34L-10-20Z', CINNABAR, 2)) + stone(0, 0, 8, JADE), 130, 190, 0.66)}`,
  );
}

export const deck: Deck = { face, back, colors: 64 };
