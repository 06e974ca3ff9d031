/*
 * Builds the fronts and the back of a deck as SVG text from small shapes that are filled with flat
 * colours and outlined in one dark colour. `draw` picks `number`, `picture` or `ace` by face, then
 * adds the corners, the frame and the worn spots, in that order. Pictures are put together from
 * the table `CHARACTERS`, whose strings are built once while the module loads. Most drawings then
 * go through `print`, which works on the finished SVG text, so the shapes must write their colours
 * in the form it searches for. The filter `rough` is shared by id and has to be defined in each
 * sheet that uses it.
 */
import { bothWays, type Card, type Deck, HEIGHT, sheet, WIDTH } from '../card';
import { letters, RANKS } from '../letters';
import { STEPPED_SPOTS } from '../spots';
import { type Pips, pip, type Suit } from '../suits';
import { around, circle, line, mirrored, path, place, round, twice } from '../svg';

// A deck like old Russian folk prints: lines as if cut in wood, colours that don't quite fit them, and worn
// paper. The jacks are animals that play music at a fair.

const INKS: Readonly<Record<Suit, string>> = ['#2A211C', '#2F6F4C', '#DA7420', '#AE1F22'];
const PAPER = '#F4E7C8';
/**
 * Also a marker for `print`: fills of this colour count as line work and keep their colour in the
 * layer of lines. Fills of other colours turn white there.
 */
const LINE = '#2A211C';
const [RED, YELLOW, GREEN, BLUE, PINK, CREAM, BROWN, GREY] = [
  '#D5452F',
  '#EDB53A',
  '#6F9E52',
  '#5F8DAE',
  '#EFA58B',
  '#FBF1D9',
  '#A9683A',
  '#B9B3A6',
];

/** Suit signs that look as if cut with a knife. */
const PIPS: Pips = [
  'M1-50L12-30L28-14L42 4L43 20L34 33L20 35L7 26L8 38L19 50L-18 49L-7 38L-6 26L-21 36L-35 32L-43 19L-41 3L-27-15L-11-31Z',
  'M-2-50L13-46L21-33L18-19L9-9L23-14L37-9L44 4L40 18L27 25L13 21L6 12L8 34L19 50L-18 49L-7 33L-6 12L-14 21L-28 24L-41 17L-44 3L-36-10L-22-14L-9-9L-18-20L-21-34L-13-46Z',
  'M1-50L17-25L38 1L19 24L-1 50L-18 26L-38-1L-17-26Z',
  'M0 50L-14 29L-33 11L-45-10L-43-30L-30-43L-14-42L0-27L13-42L30-43L43-31L45-11L34 10L15 29Z',
];

/** A coloured shape with an outline. `print` draws the colour and the outline separately. */
const cut = (d: string, fill: string, weight = 4) =>
  path(d, fill, `stroke="${LINE}" stroke-width="${weight}" stroke-linejoin="round"`);
/**
 * A stroke without an area of its own. `print` removes it from the layer of colours, so it shows
 * up once, in the layer of lines.
 */
const carve = (d: string, weight = 2.6) => line(d, LINE, weight);
const disc = (x: number, y: number, radius: number, fill: string, weight = 4) =>
  circle(x, y, radius, fill, `stroke="${LINE}" stroke-width="${weight}"`);

/**
 * Noise pushes the edges about by at most 2.5 units each way, half of `scale`. The fixed seed
 * makes the wobble the same on each run, and the region is 10% larger on every side so that
 * displaced edges are not cut off.
 */
const ROUGH = `<filter id="rough" x="-10%" y="-10%" width="120%" height="120%"><feTurbulence type="fractalNoise" baseFrequency="0.045" numOctaves="2" seed="7" result="noise"/><feDisplacementMap in="SourceGraphic" in2="noise" scale="5" xChannelSelector="R" yChannelSelector="G"/></filter>`;

/** Draws the colours first, slightly shifted, and then the black lines on top. */
function print(drawing: string): string {
  // This copy keeps the fills and loses the outlines. The pattern needs `=` right after `stroke`,
  // so `stroke-width` stays in the text, where it has no effect without a stroke.
  const colors = drawing.replace(/stroke="[^"]*"/g, 'stroke="none"');
  // Fills become white instead of being removed. A later shape therefore still hides the lines of
  // the shapes below it, and the multiply blend then lets the colour layer show through the white.
  // For example, `fill="#D5452F"` turns white while `fill="#2A211C"` stays. A fill must be a hash
  // with six digits to be found; names and short forms would pass through unchanged.
  const lines = drawing.replace(new RegExp(`fill="#(?!${LINE.slice(1)})\\w{6}"`, 'g'), 'fill="#FFFFFF"');
  return `<g transform="translate(4.5 3)" filter="url(#rough)" opacity="0.92">${colors}</g><g filter="url(#rough)" style="mix-blend-mode:multiply">${lines}</g>`;
}

/** Spots where the ink has worn off. The same seed gives the same spots. */
function wear(seed: number): string {
  // The start value must not be a multiple of 2147483647, or the generator would give nothing but
  // zeros; adding 13 keeps it above zero for the small seeds used here. Seed 1 starts at 7932.
  let state = seed * 7919 + 13;
  // Gives numbers between 0 and 1, both excluded. The product stays below 2 to the power of 53, so
  // it is exact. Seed 1 first gives 7932 * 16807 / 2147483647, about 0.062. Every call moves the
  // state on, so adding, removing or reordering calls changes all marks that come later.
  const next = () => (state = (state * 16807) % 2147483647) / 2147483647;
  const specks = Array.from({ length: 70 }, () => {
    // The cube makes small specks far more common than large ones: a draw of 0.5 gives a size of
    // about 0.9, and the upper limit is 3.2.
    const [x, y, size] = [round(next() * WIDTH), round(next() * HEIGHT), round(0.6 + next() ** 3 * 2.6)];
    return `M${x} ${y}l${size} ${round(size * next())}l${round(-size * next())} ${size}z`;
  });
  const creases = Array.from({ length: 3 }, () => {
    const [x, y] = [round(next() * WIDTH), round(next() * HEIGHT)];
    return line(
      `M${x} ${y}q${round(next() * 30 - 15)} ${round(next() * 30)} ${round(next() * 60 - 30)} ${round(30 + next() * 40)}`,
      PAPER,
      0.9,
      'opacity="0.7"',
    );
  });
  return path(specks.join(''), PAPER) + creases.join('');
}

/** A face as on folk prints: eyebrows and nose in one line, and round cheeks. */
function face(isWoman: boolean): string {
  // The origin lies near the middle of the face, and hair, beards and crowns use the same origin,
  // so they fit without being moved. A woman gets thinner brows and red lips; for a man the mouth
  // is left to the caller, which adds a line or whiskers.
  return (
    cut('M-36-14C-36-52 36-52 36-14C36 22 24 46 0 47C-24 46-36 22-36-14Z', CREAM) +
    mirrored(circle(21, 15, 9, RED, 'opacity="0.75"')) +
    carve('M-28-14C-20-22-10-20-5-13L-6 12C-6 17 4 18 7 14M28-14C20-22 10-20 5-13', isWoman ? 3 : 4.5) +
    mirrored(
      path('M8-4C12-11 22-11 27-4C22 2 13 2 8-4Z', '#FFFFFF', `stroke="${LINE}" stroke-width="2.4"`) +
        circle(17, -4, 3.8, LINE),
    ) +
    (isWoman ? cut('M-9 27L-3 24L0 26L3 24L9 27L0 33Z', RED, 1.8) : '')
  );
}

const whiskers = (color: string) =>
  cut(
    'M0 22C10 14 20 20 26 26C34 32 42 28 44 20C48 34 38 44 26 40C14 38 6 30 0 30C-6 30-14 38-26 40C-38 44-48 34-44 20C-42 28-34 32-26 26C-20 20-10 14 0 22Z',
    color,
    3,
  );
/**
 * The whiskers come last so that they lie over the upper edge of the beard.
 */
const beard = (color: string) =>
  cut(
    'M-36 0C-32 18-20 22-12 22H12C20 22 32 18 36 0C44 30 34 60 22 74L14 66L8 86L0 72L-8 86L-14 66L-22 74C-34 60-44 30-36 0Z',
    color,
  ) +
  carve('M-20 34L-18 58M-8 40V66M8 40V66M20 34L18 58') +
  whiskers(color);

/**
 * The origin is the foot of the stalk and the heads rise to about 51 units above it, so callers
 * give the point where the flowers stand.
 */
const flowers = (x: number, y: number, size = 1) =>
  place(
    carve('M0 0C-2-14 2-26 0-38M0-12C8-16 14-14 18-22M0-8C-8-12-14-10-18-18', 3) +
      disc(0, -44, 7, RED, 3) +
      disc(19, -27, 5, YELLOW, 3) +
      disc(-19, -23, 5, BLUE, 3),
    x,
    y,
    size,
  );

/** A shirt or a coat that reaches to the edge of the card, with both arms in front. */
function dress(color: string, trim: string, kind: number): string {
  // The hem at 300 is meant to run off the card: `picture` places the figure at y 138 with scale
  // 1.02, which puts the hem at 444, below the card's height of 380.
  const body = cut(
    'M-18 56C-58 62-86 82-96 122L-112 300H112L96 122C86 82 58 62 18 56C8 68-8 68-18 56Z',
    color,
  );
  // All three patterns are built and one is picked: small flowers, stripes or dots. `picture`
  // passes suit + rank as `kind`, so card `5-2` gives 7 % 3 = 1, the stripes. The patterns leave
  // the middle free for the strip with buttons.
  const pattern = [
    [0, 1, 2, 3]
      .flatMap((row) =>
        [-66, -34, 34, 66].map((x) =>
          place(around(4, path('M0-2C5-5 4-11 0-12C-4-11-5-5 0-2Z', trim)), x, 128 + row * 34),
        ),
      )
      .join(''),
    mirrored([30, 52, 74].map((x) => line(`M${x} ${96 + x / 4}L${x + 8} 290`, trim, 7)).join('')),
    [0, 1, 2, 3, 4]
      .flatMap((row) =>
        [-76, -52, -30, 30, 52, 76].map((x) => circle(x + (row % 2) * 8, 116 + row * 28, 4.5, trim)),
      )
      .join(''),
  ][kind % 3]!;
  return (
    body +
    pattern +
    cut('M-11 66H11V300H-11Z', trim) +
    carve('M0 84V90M0 106V112M0 128V134M0 150V156M0 172V178', 6) +
    cut('M-24 52C-10 66 10 66 24 52L30 66C12 82-12 82-30 66Z', trim, 3.4)
  );
}

/**
 * The order makes the figure hold the object: sleeves first, then `held`, then the hands on top of
 * it. The hands lie at x 12 to 36 on either side and y 142 to 174, so an object has to pass
 * through that area to look gripped.
 */
function arms(color: string, skin: string, held: string): string {
  const sleeve =
    cut('M94 122C100 152 90 178 62 178L30 170L34 148L60 150C66 146 66 138 62 126Z', color) +
    carve('M74 168C82 164 86 154 86 144');
  return (
    mirrored(sleeve) +
    held +
    mirrored(
      cut('M36 148C26 142 14 146 12 156C12 168 24 174 34 170Z', skin, 3.4) + carve('M14 156H24M16 163H25', 2),
    )
  );
}

/**
 * This and the objects below are drawn around their own origin and then moved to about y 140 to
 * 172, between the hands that `arms` draws. The last two numbers are the scale and the turn in
 * degrees.
 */
const balalaika = place(
  cut('M0-6L40 44H-40Z', YELLOW) +
    cut('M-5-70H5V0H-5Z', BROWN) +
    cut('M-8-84H8V-68H-8Z', RED) +
    disc(0, 24, 6, BROWN, 3) +
    carve('M-2-66V38M2-66V38', 1.4),
  8,
  156,
  0.95,
  38,
);
const pipe = place(
  cut('M-6-30H6L12 44H-12Z', YELLOW) + [-14, 0, 14, 28].map((y) => circle(0, y, 2.6, LINE)).join(''),
  0,
  146,
  1.05,
);
const drum = place(
  cut('M-40-22H40V26C20 36-20 36-40 26Z', RED) +
    carve('M-40-14L-20 30L0-12L20 30L40-14', 2.6) +
    cut('M-40-22C-20-34 20-34 40-22C20-10-20-10-40-22Z', CREAM),
  0,
  172,
);
const horn = place(
  cut('M-52 18C-20 30 20 20 34-18L56-30C60-10 58 12 50 22L40 6C20 44-30 46-54 30Z', YELLOW) +
    carve('M-30 26L-30 38M0 22L6 36', 2.4),
  0,
  150,
  0.95,
);
const cup = place(
  cut('M-18-30H18C18-6 10 4 4 8V22H16V30H-16V22H-4V8C-10 4-18-6-18-30Z', YELLOW) + carve('M-14-20H14'),
  0,
  142,
);
/**
 * The three stalks end at (0, -12), (20, -4) and (-20, 0), and each flower head is placed a little
 * beyond one of these ends. Move a stalk and its head together.
 */
const posy = place(
  line('M0 40C-2 14 2 0 0-12M0 12C10 8 16 4 20-4M0 16C-10 12-16 8-20 0', LINE, 3.4) +
    [
      [0, -26, 1],
      [24, -10, 0.7],
      [-24, -6, 0.7],
    ]
      .map(([x, y, size]) =>
        place(
          around(6, cut('M0-5C7-11 6-20 0-24C-6-20-7-11 0-5Z', CREAM, 2.6)) + disc(0, 0, 6, YELLOW, 2.6),
          x!,
          y!,
          size!,
        ),
      )
      .join(''),
  0,
  140,
);
const fan = place(
  [-60, -36, -12, 12, 36, 60]
    .map((turn) => place(cut('M0 0L-12-46C-6-54 6-54 12-46Z', turn % 24 ? PINK : CREAM, 2.8), 0, 0, 1, turn))
    .join(''),
  0,
  164,
);
const fish = place(
  cut('M-50 0C-30-26 20-26 38 0L60-16V16L38 0C20 26-30 26-50 0Z', BLUE) +
    circle(-34, -4, 3.4, LINE) +
    carve('M-20-14C-14-6-14 6-20 14M-4-16C2-6 2 6-4 16M12-14C18-6 18 6 12 14'),
  0,
  158,
);
const sword = place(
  cut('M-5-96L0-108L5-96V0H-5Z', GREY) + cut('M-20 0H20V8H-20Z', YELLOW) + cut('M-4 8H4V28H-4Z', BROWN),
  8,
  158,
  1,
  24,
);
const orb = place(
  disc(0, 0, 26, GREEN) +
    carve('M-26-2H26M0-26V-2', 3.4) +
    cut('M-5-50H5V-42H13V-34H5V-25H-5V-34H-13V-42H-5Z', YELLOW, 2.6),
  0,
  156,
);
/**
 * Five copies of one ear, fanned out by 11 degrees each. An ear is a stalk with three pairs of
 * grains, 12 units apart, and the topmost pair reaches y -58.
 */
const wheat = place(
  [-22, -11, 0, 11, 22]
    .map((turn) =>
      place(
        carve('M0 34V-30') +
          [-16, -28, -40]
            .map((y) => mirrored(cut(`M0 ${y}L9 ${y - 12}L4 ${y - 18}L0 ${y - 8}Z`, YELLOW, 2)))
            .join(''),
        0,
        10,
        1,
        turn,
      ),
    )
    .join(''),
  0,
  142,
);
const key = place(
  disc(0, -34, 16, YELLOW) +
    disc(0, -34, 6, CREAM, 3) +
    cut('M-4-18H4V40H-4ZM4 20H18V28H4ZM4 32H14V40H4Z', YELLOW, 3),
  0,
  156,
  1,
  20,
);

/**
 * Made to sit on a head from `face`: the rim is at y -28, over the forehead, and the points rise
 * to about -97. Smaller crowns are scaled around the same origin, which also moves the rim a
 * little closer to the eyes.
 */
const crown = (color: string) =>
  cut('M-40-28L-46-76L-24-54L0-88L24-54L46-76L40-28C20-38-20-38-40-28Z', color) +
  disc(0, -92, 5, RED, 3) +
  disc(-47, -80, 5, RED, 3) +
  disc(47, -80, 5, RED, 3) +
  carve('M-34-42C-16-50 16-50 34-42');
const locks = (color: string) =>
  cut('M-38-30C-52-4-50 28-44 50L-30 54L-22 44H22L30 54L44 50C50 28 52-4 38-30Z', color) +
  mirrored(carve('M42-10C46 10 44 30 40 44'));

/**
 * The parts that differ from one picture card to the next; `picture` supplies the rest. All
 * drawings are SVG text in the coordinates of the figure, with the head around the origin.
 */
interface Character {
  readonly coat: string;
  readonly trim: string;
  /**
   * Colour of the hands and also of the neck, for people as well as for animals.
   */
  readonly paw: string;
  readonly held: string;
  /**
   * Drawn before everything else of the figure, for ears, long hair, a veil or rays. An empty
   * string means there is nothing behind the head.
   */
  readonly behind: string;
  readonly head: string;
}

/**
 * The keys are rank and suit, `4-0` to `6-3`, and all twelve must exist, because `picture` reads
 * an entry without checking for it. The entries are computed during loading, so constants such as
 * `cut`, `crown` and `horn` have to be defined above this table.
 */
const CHARACTERS: Readonly<Record<string, Character>> = {
  '4-0': {
    coat: RED,
    trim: YELLOW,
    paw: GREY,
    held: balalaika,
    behind: '',
    head:
      cut('M-42-24L-50-70L-20-50C-8-54 8-54 20-50L50-70L42-24C58 4 44 44 0 48C-44 44-58 4-42-24Z', GREY) +
      mirrored(
        cut('M44-58L24-44L38-32Z', PINK, 2.6) +
          disc(19, -8, 11, YELLOW, 3) +
          path('M19-17C23-10 23-6 19 1C15-6 15-10 19-17Z', LINE) +
          carve('M16 22L58 14M16 27L60 28M15 32L56 42', 2),
      ) +
      cut('M-8 12H8L0 22Z', RED, 2.6) +
      carve(
        'M0 22V28M0 28C-6 36-14 34-16 28M0 28C6 36 14 34 16 28M-12-48L-8-34M0-50V-34M12-48L8-34M-46 0L-36 4M46 0L36 4',
        3,
      ),
  },
  '4-1': {
    coat: GREEN,
    trim: CREAM,
    paw: BROWN,
    held: drum,
    behind: mirrored(disc(36, -42, 17, BROWN) + disc(36, -42, 8, PINK, 2.6)),
    head:
      cut('M-46-8C-46-62 46-62 46-8C46 32 26 50 0 50C-26 50-46 32-46-8Z', BROWN) +
      mirrored(
        circle(18, -10, 5.5, LINE) +
          circle(19.5, -12, 1.8, '#FFFFFF') +
          carve('M10-24C16-28 22-28 27-23', 3.4),
      ) +
      cut('M-24 20C-24 2 24 2 24 20C24 40-24 40-24 20Z', CREAM, 3.2) +
      cut('M-11 8C-6 4 6 4 11 8C10 18-10 18-11 8Z', LINE, 2) +
      carve('M0 18V26M-10 28C-4 33 4 33 10 28M-40 10L-34 14M40 10L34 14M-38 22L-31 24M38 22L31 24'),
  },
  '4-2': {
    coat: BLUE,
    trim: YELLOW,
    paw: YELLOW,
    held: horn,
    behind: '',
    head:
      cut('M-30 4L-54 44L-40 42L-48 66L-26 58L-20 78L0 62L20 78L26 58L48 66L40 42L54 44L30 4Z', YELLOW) +
      carve('M-28 36L-32 50M-10 40L-12 56M10 40L12 56M28 36L32 50') +
      cut('M-8-40C-30-50-26-78-10-70C-10-92 10-92 10-72C22-86 38-68 24-52C38-50 34-36 20-36Z', RED) +
      cut('M-32-10C-32-48 32-48 32-10C32 14 24 30 0 30C-24 30-32 14-32-10Z', YELLOW) +
      mirrored(disc(16, -12, 8, CREAM, 3) + circle(15, -11, 3.6, LINE)) +
      cut('M0 12C12 18 16 36 8 44C2 48-8 46-10 38C-12 28-6 18 0 12Z', RED, 3) +
      cut('M-14-2C-6-8 6-8 14-2L2 24Z', '#E88A25', 3.2) +
      carve('M-12 0C-4 4 4 4 12 0'),
  },
  '4-3': {
    coat: CREAM,
    trim: RED,
    paw: CREAM,
    held: pipe,
    behind: mirrored(
      cut('M10-40C16-70 40-92 62-80C44-78 32-60 28-34Z', GREY) +
        carve('M22-56L30-50M30-70L36-62M42-80L44-72'),
    ),
    head:
      mirrored(cut('M26-26C44-36 62-28 66-12C52-6 34-8 24-14Z', CREAM)) +
      cut('M-10 34L-14 82L0 70L12 84L10 34Z', CREAM) +
      carve('M-2 44V64') +
      cut('M-30-30C-30-52 30-52 30-30C32 4 20 46 0 48C-20 46-32 4-30-30Z', CREAM) +
      mirrored(
        path('M9-12C14-20 22-18 25-10C20-5 13-6 9-12Z', YELLOW, `stroke="${LINE}" stroke-width="2.8"`) +
          path('M13-13H22V-9.5H13Z', LINE) +
          circle(6, 30, 2.4, LINE),
      ) +
      carve('M-10 38C-4 42 4 42 10 38M0 34V40M-10-46C-6-36 6-36 10-46M-4-40V-30M4-40V-30', 2.8),
  },
  '5-0': {
    coat: BLUE,
    trim: CREAM,
    paw: CREAM,
    held: fan,
    behind:
      cut('M-58 0C-66-60-34-104 0-104C34-104 66-60 58 0L40 20H-40Z', BLUE) +
      carve('M-46-8C-50-58-26-90 0-90C26-90 50-58 46-8', 3.4),
    head:
      face(true) +
      cut('M-38-12C-34-44-20-56 0-56C20-56 34-44 38-12C26-34-26-34-38-12Z', LINE, 3) +
      [-30, 0, 30].map((x) => disc(x, x === 0 ? -76 : -64, 7, RED, 3)).join(''),
  },
  '5-1': {
    coat: GREEN,
    trim: RED,
    paw: CREAM,
    held: wheat,
    behind: cut('M-46 60C-62 10-52-50 0-62C52-50 62 10 46 60L30 50H-30Z', RED),
    head:
      face(true) +
      cut('M-38-8C-44-50-24-64 0-64C24-64 44-50 38-8C30-34 16-42 0-42C-16-42-30-34-38-8Z', RED) +
      [-26, -9, 9, 26].map((x) => circle(x, -50 + Math.abs(x) / 4, 4, CREAM)).join('') +
      cut('M-10 50L-34 66L-20 74L0 58L20 74L34 66L10 50Z', RED, 3.2),
  },
  '5-2': {
    coat: YELLOW,
    trim: GREEN,
    paw: CREAM,
    held: cup,
    behind: locks(BROWN),
    head:
      face(true) +
      cut('M-38-14C-40-46-20-54 0-54C20-54 40-46 38-14C24-38-24-38-38-14Z', BROWN, 3.4) +
      cut('M-66-44C-40-58 40-58 66-44C50-34-50-34-66-44Z', GREEN) +
      cut('M-30-50C-30-78 30-78 30-50Z', GREEN) +
      place(
        cut('M0 0C-4-30 16-52 40-46C36-22 20-4 0 0Z', RED, 3.2) + carve('M2-2C12-20 22-32 34-42'),
        10,
        -60,
      ),
  },
  '5-3': {
    coat: RED,
    trim: YELLOW,
    paw: CREAM,
    held: posy,
    behind:
      cut('M-40-20C-54 20-50 60-60 92H60C50 60 54 20 40-20Z', YELLOW) +
      mirrored(carve('M44 10C46 40 48 60 52 84')),
    head:
      face(true) +
      cut('M-38-12C-36-46-20-54 0-54C20-54 36-46 38-12C24-38-24-38-38-12Z', YELLOW, 3.4) +
      place(crown(YELLOW), 0, -4, 0.86),
  },
  '6-0': {
    coat: BLUE,
    trim: YELLOW,
    paw: CREAM,
    held: sword,
    behind: locks('#5A4A44'),
    head: face(false) + carve('M-6 35C-2 38 2 38 6 35', 3) + whiskers('#5A4A44') + crown(YELLOW),
  },
  '6-1': {
    coat: GREEN,
    trim: YELLOW,
    paw: CREAM,
    held: fish,
    behind: locks(BROWN),
    head: face(false) + beard(BROWN) + crown(YELLOW),
  },
  '6-2': {
    coat: BROWN,
    trim: CREAM,
    paw: CREAM,
    held: key,
    behind: locks('#D9772B'),
    head:
      face(false) +
      beard('#D9772B') +
      cut('M-38-26L-50-92C-24-104 24-104 50-92L38-26C20-38-20-38-38-26Z', RED) +
      cut('M-42-22C-46-42-20-46 0-46C20-46 46-42 42-22C20-34-20-34-42-22Z', YELLOW) +
      mirrored(carve('M14-52L18-90M30-50L38-86')),
  },
  '6-3': {
    coat: RED,
    trim: YELLOW,
    paw: CREAM,
    held: orb,
    behind: around(14, cut('M-10-50L0-86L10-50Z', YELLOW, 3.2)) + disc(0, 0, 56, '#F0A83A'),
    head: face(false) + beard(GREY) + place(crown(YELLOW), 0, 0, 0.9),
  },
};

function picture({ suit, face: rank }: Card): string {
  const { coat, trim, paw, held, behind, head } = CHARACTERS[`${rank}-${suit}`]!;
  const neck = cut('M-14 36H14V62H-14Z', paw, 3);
  // Later parts cover earlier ones. The head comes after the coat so that a beard falls over the
  // chest, and the arms come last so that the held object lies over the beard.
  const figure = place(
    behind + neck + dress(coat, trim, suit + rank) + head + arms(coat, paw, held),
    154,
    138,
    1.02,
  );
  return print(flowers(34, 356, 1.15) + figure);
}

const FRAME = `<g filter="url(#rough)"><rect x="9" y="9" width="242" height="362" rx="7" fill="none" stroke="${LINE}" stroke-width="3"/></g>`;

function index({ suit, face: rank }: Card): string {
  const ink = INKS[suit];
  // On picture cards the coat runs into the corner, so a patch of paper is put under the rank and
  // suit. It reaches x 84 and y 162 at most. Number cards and aces keep their corners free and get
  // no patch.
  const ground =
    rank > 3 && rank < 7 ? path('M11 11H80C84 50 78 100 82 156C56 162 34 154 11 160Z', PAPER) : '';
  return `${ground}<g filter="url(#rough)">${letters('woodcut', RANKS[rank]!, 46, 82, 60, 58, `fill="${ink}"`)}${pip(PIPS, suit, 46, 123, 54, ink)}</g>`;
}

function number({ suit, face: rank }: Card): string {
  const wash = [BLUE, YELLOW, RED, YELLOW][suit]!;
  // Called twice with the same spots: once for a pale, shifted wash of colour and once for the ink
  // above it. Both must use the same positions, or the wash would no longer look like a badly
  // fitted print.
  const signs = (fill: string) =>
    STEPPED_SPOTS[rank]!.map(([x, y]) =>
      pip(PIPS, suit, 130 + 39 * x, 48 + 284 * y, 46, fill, y > 0.5 ? 180 : 0),
    ).join('');
  return `<g transform="translate(5 4)" opacity="0.5">${signs(wash)}</g><g filter="url(#rough)">${signs(INKS[suit])}</g>`;
}

/** The ace: the suit sign inside a sun or moon. */
function ace({ suit }: Card): string {
  // Larger discs come first, so each smaller one leaves a ring visible. Suit 0 gets blue rays
  // around a grey disc, the others yellow rays around an orange one. At scale 0.76 the cream disc
  // has a radius of 39.5, enough room for the suit sign of size 58.
  const rays =
    around(12, cut('M-11-62L0-98L11-62Z', suit === 0 ? BLUE : YELLOW, 3.4)) +
    disc(0, 0, 64, suit === 0 ? GREY : '#F0A83A') +
    disc(0, 0, 52, CREAM, 3);
  return `${print(place(rays, 130, 190, 0.76) + bothWays(flowers(42, 356, 1.1)))}<g filter="url(#rough)">${pip(PIPS, suit, 130, 190, 58, INKS[suit])}</g>`;
}

function draw(card: Card): string {
  const content = card.face < 4 ? number(card) : card.face === 7 ? ace(card) : picture(card);
  // The wear goes on top of everything, the frame included, because its marks are paper colour and
  // must look like missing ink. The seeds run from 1 for suit 0, face 0 to 32 for suit 3, face 7,
  // so no two cards share a pattern.
  return sheet(
    PAPER,
    '#9C8A66',
    `<defs>${ROUGH}</defs>${content}${bothWays(index(card))}${FRAME}${wear(card.suit * 8 + card.face + 1)}`,
  );
}

/** The back: a printed cloth with birds and flowers. */
function back(): string {
  const bird =
    cut('M-34 8C-30-18 0-22 14-12C18-24 32-26 36-14L46-10L36-6C34 12 10 24-8 20L-40 34L-30 16Z', RED) +
    circle(28, -14, 3, LINE) +
    carve('M-20 6C-10 14 4 12 10 2M-16 0C-8 6 0 4 4-2');
  // The ornaments of the upper half, which `twice` completes around the point (130, 190).
  // Everything here stays above y 190, so the two halves don't run into each other.
  const half =
    place(bird, 130, 82, 1.3) +
    flowers(60, 132, 1.2) +
    flowers(200, 132, 1.2) +
    place(
      around(8, cut('M0-6C7-12 6-24 0-28C-6-24-7-12 0-6Z', YELLOW, 3)) + disc(0, 0, 7, GREEN, 3),
      60,
      50,
      0.8,
    ) +
    place(
      around(8, cut('M0-6C7-12 6-24 0-28C-6-24-7-12 0-6Z', YELLOW, 3)) + disc(0, 0, 7, GREEN, 3),
      200,
      50,
      0.8,
    );
  // Added after `twice`, so it is drawn once. The 10 rays and 8 petals are even in number, so a
  // half turn leaves this piece as it was.
  const middle = place(
    around(10, cut('M-10-34L0-60L10-34Z', YELLOW, 3.2)) +
      disc(0, 0, 36, '#F0A83A') +
      around(8, cut('M0-8C8-14 8-22 0-29C-8-22-8-14 0-8Z', RED, 2.6)) +
      disc(0, 0, 8, GREEN, 3),
    130,
    190,
  );
  // The yellow ground lies outside `print` and so stays flat and unshifted, while the ornaments
  // get the offset between colours and lines. Seed 99 lies outside the 1 to 32 of the fronts.
  return sheet(
    PAPER,
    '#9C8A66',
    `<defs>${ROUGH}</defs><rect x="9" y="9" width="242" height="362" rx="7" fill="#E9D3A0"/>${print(twice(half, 130, 190) + middle)}${FRAME}<g filter="url(#rough)"><rect x="17" y="17" width="226" height="346" rx="4" fill="none" stroke="${INKS[3]}" stroke-width="5"/></g>${wear(99)}`,
  );
}

export const deck: Deck = { face: draw, back, colors: 64 };
