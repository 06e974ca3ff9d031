/*
 * Draws a richly ornamented deck as SVG text, on black or white paper. `lacquer` fixes the ground
 * and its gold, and the functions inside it put together number cards, aces, court cards and the
 * back. Nearly all fabric, rock and sail comes from `cloth`, which fills the space between two
 * curves with coloured strips. Court cards combine an entry of `HEROES` with the figure drawn by
 * `hero`, and set it among trees and rocks. As later strings cover earlier ones, the order of the
 * parts decides what hides what.
 */
import { bothWays, type Card, type Deck, HEIGHT, sheet, WIDTH } from '../card';
import { letters, RANKS } from '../letters';
import { type Beard, beads, head, type Look } from '../person';
import { STEPPED_SPOTS } from '../spots';
import { type Pips, pip, type Suit } from '../suits';
import { around, circle, line, mirrored, path, place, round, twice } from '../svg';

// A deck with scenes from fairy tales, like those on Russian lacquer boxes, on a black or a white background.

interface Ground {
  /**
   * Also used to paint over pictures: the patch under the lower corner signs and the disc inside
   * the ace's sun have to look like bare card.
   */
  readonly paper: string;
  readonly edge: string;
  readonly gold: string;
  readonly inks: Readonly<Record<Suit, string>>;
}

const BLACK: Ground = {
  paper: '#14110F',
  edge: '#6B5630',
  gold: '#E8B64A',
  inks: ['#EEF2F7', '#57C98F', '#FFA834', '#FF5148'],
};
const WHITE: Ground = {
  paper: '#FFFDF7',
  edge: '#B3A184',
  gold: '#B98327',
  inks: ['#1B1A22', '#0F6A4B', '#DB6A12', '#C3172B'],
};

/** Suit signs like buds and petals, drawn with a brush. */
const PIPS: Pips = [
  'M0-50C4-34 16-24 28-12C42 2 46 20 34 29C24 36 12 32 5 24C5 36 10 44 18 50C8 47-8 47-18 50C-10 44-5 36-5 24C-12 32-24 36-34 29C-46 20-42 2-28-12C-16-24-4-34 0-50Z',
  'M0-50C15-50 24-38 20-25C18-18 13-13 7-9C14-14 23-18 32-13C44-6 46 9 37 17C27 26 13 20 5 9C5 28 9 42 18 50C8 47-8 47-18 50C-9 42-5 28-5 9C-13 20-27 26-37 17C-46 9-44-6-32-13C-23-18-14-14-7-9C-13-13-18-18-20-25C-24-38-15-50 0-50Z',
  'M0-50C6-34 18-16 38 0C18 16 6 34 0 50C-6 34-18 16-38 0C-18-16-6-34 0-50Z',
  'M0 50C-4 32-18 20-30 8C-44-6-50-22-42-35C-33-48-12-47 0-26C12-47 33-48 42-35C50-22 44-6 30 8C18 20 4 32 0 50Z',
];

/**
 * A cubic Bézier curve as x and y pairs: start, two control points, end.
 */
type Curve = readonly [number, number, number, number, number, number, number, number];
/**
 * The three tones of a material. `cloth` relies on this order for its folds, and other shapes pick
 * single tones by index.
 */
type Silk = readonly [dark: string, middle: string, light: string];

const RED: Silk = ['#8E1B1F', '#CF2E26', '#F0643C'];
const BLUE: Silk = ['#173F73', '#2B6CB0', '#69A9DC'];
const GREEN: Silk = ['#14553F', '#2E8B5E', '#7CC48A'];
const GOLDEN: Silk = ['#B5661A', '#E79A2B', '#FAD071'];
const PEARL: Silk = ['#9FB0BE', '#DCE4E8', '#FFFFFF'];
const VIOLET: Silk = ['#4A2A66', '#7D4A9E', '#B58AD0'];
const BROWN: Silk = ['#4F2D1C', '#7C4A2B', '#A87246'];

/**
 * Mixes two curves number by number: share 0 gives `a`, 1 gives `b`, and 0.25 between 100 and 140
 * gives 110. The cast is needed because `map` loses the fixed length of eight.
 */
const between = (a: Curve, b: Curve, share: number) =>
  a.map((value, index) => round(value + (b[index]! - value) * share)) as unknown as Curve;
/**
 * Leaves out the starting point, so the caller must have moved there first.
 */
const forth = (c: Curve) => `C${c[2]} ${c[3]} ${c[4]} ${c[5]} ${c[6]} ${c[7]}`;
/**
 * Goes to the end of the curve and runs it in reverse, with the control points swapped. After
 * `forth` of one edge, this closes the outline of a strip without crossing it.
 */
const back = (c: Curve) => `L${c[6]} ${c[7]}C${c[4]} ${c[5]} ${c[2]} ${c[3]} ${c[0]} ${c[1]}`;

/** A piece of cloth between two edges, with folds from dark to light and gold threads along them. */
function cloth(a: Curve, b: Curve, [dark, middle, light]: Silk, gold: string, folds = 2): string {
  // One fold is a cycle of four tones. The additional strip makes the last one dark like the
  // first: with 2 folds there are 9 strips, and index 8 is again tone 0.
  const tones = [dark, middle, light, middle];
  const count = folds * 4 + 1;
  const strips = Array.from({ length: count }, (_, index) => {
    // Each strip reaches 15% of its width under the next one, so that no gaps shine through. For
    // the last strip this would pass the edge, as 9.15 / 9 is more than 1, hence the limit.
    const [left, right] = [between(a, b, index / count), between(a, b, Math.min(1, (index + 1.15) / count))];
    return path(`M${left[0]} ${left[1]}${forth(left)}${back(right)}Z`, tones[index % 4]!);
  });
  // Threads run along the middle of the strips and are drawn after all of them, or the next strip
  // could cover them.
  const threads = Array.from({ length: count }, (_, index) => {
    const c = between(a, b, (index + 0.5) / count);
    return `M${c[0]} ${c[1]}${forth(c)}`;
  });
  return (
    strips.join('') +
    line(threads.join(''), gold, 0.8, 'opacity="0.85"') +
    line(`M${a[0]} ${a[1]}${forth(a)}M${b[0]} ${b[1]}${forth(b)}`, gold, 1.5)
  );
}

/** A fairy-tale tree: a bent trunk with round crowns of leaves. */
function tree(silk: Silk, gold: string): string {
  // The light dots are turned by 22 degrees, about half of the 45 between two veins, so they sit
  // in the gaps.
  const crown = (x: number, y: number, size: number) =>
    place(
      circle(0, 0, 20, silk[0]) +
        circle(-1, -2, 16, silk[1]) +
        around(8, line('M0-4C3-9 3-13 0-18', gold, 1.1)) +
        around(8, place(circle(0, -15, 2.2, silk[2]), 0, 0, 1, 22)),
      x,
      y,
      size,
    );
  // The foot of the trunk is the origin and the tree grows towards negative y, so callers place it
  // by the point where it stands.
  return (
    line('M0 0C6-30-8-50 2-84M1-42C10-56 20-58 24-66M-2-56C-12-66-18-68-22-78', BROWN[2], 4) +
    line('M0 0C6-30-8-50 2-84', gold, 1.2) +
    crown(25, -74, 0.74) +
    crown(-23, -86, 0.8) +
    crown(3, -100, 1)
  );
}

/** Rocks in steps, as on old icons. */
function rocks(silk: Silk, gold: string): string {
  // The folds form the slope above y, and the dark block drawn after them covers what hangs below
  // it. The second edge starts 30 below y for that reason.
  const rock = (x: number, y: number, width: number, height: number) =>
    cloth(
      [
        x,
        y,
        x + width * 0.1,
        y - height,
        x + width * 0.4,
        y - height * 1.1,
        x + width * 0.5,
        y - height * 0.9,
      ],
      [x + width * 0.3, y + 30, x + width * 0.5, y + 10, x + width * 0.9, y - height * 0.2, x + width, y],
      silk,
      gold,
      1,
    ) + path(`M${x} ${y}L${x + width} ${y}V${y + 60}H${x}Z`, silk[0]);
  // These are positions on the card itself, so the result is used without `place`. The third rock
  // comes last and closes the gap between 88 and 170 in front of the others.
  return rock(-8, 352, 96, 44) + rock(170, 348, 100, 52) + rock(60, 362, 130, 28);
}

interface Hero {
  /**
   * Only what differs from the default look in `hero`.
   */
  readonly look: Partial<Look>;
  readonly robe: Silk;
  readonly cloak: Silk;
  readonly beard?: Beard;
  /**
   * Drawn in the coordinates of the head, because both are placed and scaled together.
   */
  readonly hat: string;
  /**
   * Drawn with the origin at the hand that holds it.
   */
  readonly held: string;
  /**
   * Colours the rocks of the court card as well as its trees.
   */
  readonly trees: Silk;
}

const LINE = '#3A1D14';
const gem = (x: number, y: number, size: number, color: string) =>
  circle(x, y, size, color, 'stroke="#FCE7AE" stroke-width="1.8"');
const plume = (color: string) =>
  path('M0 0C-16-20-14-50 6-66C18-46 16-18 0 0Z', color) +
  line('M0 0C-2-22 0-44 6-62', '#FCE7AE', 1.6) +
  circle(3, -46, 5, '#2B6CB0', 'stroke="#FCE7AE" stroke-width="1.6"');
const cap = (color: string, band: string) =>
  path('M-38-26C-44-58-22-80 6-78C34-74 44-50 38-26C20-36-20-36-38-26Z', color) +
  line('M-12-38C-14-56-4-72 6-77M14-38C18-54 16-70 6-77', '#FCE7AE', 2) +
  path('M-41-20C-44-36-22-42 0-42C22-42 44-36 41-20C20-31-20-31-41-20Z', band) +
  beads('M-34-29C-18-37 18-37 34-29', '#FCE7AE', 3.6, 7);
const crown = (color: string) =>
  path('M-38-24L-44-72L-24-52L0-86L24-52L44-72L38-24C20-34-20-34-38-24Z', color) +
  line('M-38-24L-44-72L-24-52L0-86L24-52L44-72L38-24', '#FCE7AE', 2.4) +
  gem(0, -50, 6, '#CF2E26') +
  gem(-25, -42, 4, '#2E8B5E') +
  gem(25, -42, 4, '#2B6CB0');
/**
 * Unlike the caps and crowns, this rises as a wide arch around the head, with its lower edge
 * curving over the forehead.
 */
const halo = (color: string) =>
  path('M-50-10C-56-62-28-92 0-92C28-92 56-62 50-10C42-34 22-44 0-44C-22-44-42-34-50-10Z', color) +
  line('M-44-20C-46-58-24-82 0-82C24-82 46-58 44-20', '#FCE7AE', 2) +
  beads('M-50-12C-55-62-28-92 0-92C28-92 55-62 50-12', '#FFF8E8', 5, 7.5) +
  gem(0, -64, 6, '#CF2E26') +
  mirrored(line('M12-52C22-56 30-50 32-40M12-64C22-68 32-62 36-52', '#FCE7AE', 1.8));

/** The firebird with its long tail, about 120 units wide. */
function firebird(gold: string): string {
  // Five tail feathers share their root at the origin and fan out in steps of 18 degrees, golden
  // and red in turn.
  const feathers = [-62, -44, -26, -8, 10].map((turn, index) =>
    place(
      path('M0 0C14-22 14-62 2-86C-10-62-12-22 0 0Z', index % 2 ? RED[1] : GOLDEN[1]) +
        line('M0 0C2-30 3-56 2-78', gold, 1.4) +
        circle(2, -66, 6, BLUE[1], `stroke="${gold}" stroke-width="2"`),
      0,
      0,
      1,
      turn,
    ),
  );
  // The tail lies at the back and the wing comes last, so that it covers the upper edge of the
  // body.
  return (
    feathers.join('') +
    cloth([-6, 8, 6, 24, 34, 20, 48, -6], [2, -10, 14, -12, 26, -14, 42, -16], RED, gold, 1) +
    path(
      'M38-2C36-18 46-30 56-24C62-20 60-12 54-8C50-4 44-2 38-2Z',
      GOLDEN[1],
      `stroke="${gold}" stroke-width="1.4"`,
    ) +
    path('M59-20L70-16L58-13Z', GOLDEN[2]) +
    circle(53, -18, 1.8, LINE) +
    line('M50-26C48-34 50-38 54-42M54-27C55-34 58-38 63-40M46-25C42-32 42-36 44-42', gold, 1.6) +
    path('M8-2C16-22 36-26 44-40C42-16 30 2 12 8Z', GOLDEN[1], `stroke="${gold}" stroke-width="1.2"`)
  );
}

const bow =
  line('M0-58C30-30 30 30 0 58', BROWN[2], 5) +
  line('M0-58V58', '#F2E6CC', 1.4) +
  line('M-34 0H26M20-5L28 0L20 5', '#FCE7AE', 2);
const pipe = place(path('M-4-40H4L7 34H-7Z', GOLDEN[1]) + beads('M0-28V20', LINE, 3, 9), 0, 0, 1, 38);
const gusli = place(
  path('M-44 16C-50-4-30-22 0-24C30-24 46-10 46 16Z', GOLDEN[0], 'stroke="#FCE7AE" stroke-width="1.6"') +
    line('M-34 10L30-14M-30 13L36-8M-24 15L40-1', '#FFF3D0', 1.1),
  0,
  0,
  0.8,
  -14,
);
const staff = line('M0-78V170', GOLDEN[1], 5) + line('M1-74V168', '#FCE7AE', 1) + gem(0, -86, 9, '#CF2E26');
const sword =
  line('M0 6V-78', '#DCE4E8', 7) +
  line('M0 2V-74', '#8FA3B3', 1.2) +
  line('M-15 6H15', GOLDEN[1], 5) +
  line('M0 8V24', BROWN[1], 5) +
  circle(0, 28, 4.5, GOLDEN[1]);
const bough =
  line('M0 30C-2 6 6-16 2-44', GREEN[2], 3) +
  [
    [-10, -8],
    [12, -22],
    [-8, -34],
    [3, -50],
    [12, 2],
  ]
    .map(([x, y]) => place(around(5, circle(0, -5, 4.5, '#FFF3F0')) + circle(0, 0, 3, GOLDEN[1]), x!, y!))
    .join('');
const apple =
  circle(0, -12, 14, RED[1], 'stroke="#FCE7AE" stroke-width="1.6"') +
  path('M0-26C4-38 14-38 20-34C14-26 8-24 0-26Z', GREEN[1]) +
  line('M-6-18C-6-22-3-24 0-24', '#FFD0B8', 2.4);
const moon = place(
  path('M4-30A30 30 0 1 0 30 6A25 25 0 0 1 4-30Z', '#FFF3C4', 'stroke="#E8B64A" stroke-width="1.6"'),
  6,
  -22,
  0.8,
  20,
);

/**
 * Keys are `face-suit`, as `hero` and `picture` look them up, both without a check. Hats and held
 * things are finished strings, made once on loading, so their colours are the same on both
 * grounds.
 */
const HEROES: Readonly<Record<string, Hero>> = {
  '4-0': {
    look: { hair: '#2C201C' },
    robe: BLUE,
    cloak: PEARL,
    hat: cap(BLUE[1], PEARL[1]),
    held: bow,
    trees: BLUE,
  },
  '4-1': {
    look: { hair: '#B9762E' },
    robe: PEARL,
    cloak: GREEN,
    hat: cap(GREEN[1], RED[1]),
    held: pipe,
    trees: GREEN,
  },
  '4-2': {
    look: { hair: '#8A431C' },
    robe: GOLDEN,
    cloak: RED,
    hat: cap(GOLDEN[0], GREEN[1]) + place(plume(RED[2]), 30, -46, 0.9, 16),
    held: place(plume(GOLDEN[2]), 0, 12, 1.1, 12),
    trees: GOLDEN,
  },
  '4-3': {
    look: { hair: '#5B3220' },
    robe: RED,
    cloak: BLUE,
    hat: cap(RED[1], GOLDEN[1]),
    held: gusli,
    trees: RED,
  },
  '5-0': {
    look: { hair: '#2C201C' },
    robe: BLUE,
    cloak: VIOLET,
    hat: halo(BLUE[1]),
    held: moon,
    trees: BLUE,
  },
  '5-1': {
    look: { hair: '#8A5A2E' },
    robe: GREEN,
    cloak: PEARL,
    hat: halo(GREEN[1]),
    held: bough,
    trees: GREEN,
  },
  '5-2': {
    look: { hair: '#C07A2C' },
    robe: GOLDEN,
    cloak: GREEN,
    hat: halo(GOLDEN[0]),
    held: '',
    trees: GOLDEN,
  },
  '5-3': { look: { hair: '#6B3520' }, robe: RED, cloak: GOLDEN, hat: halo(RED[1]), held: apple, trees: RED },
  '6-0': {
    look: { hair: '#2C201C' },
    robe: VIOLET,
    cloak: BLUE,
    beard: 'full',
    hat: crown(GOLDEN[1]),
    held: sword,
    trees: BLUE,
  },
  '6-1': {
    look: { hair: '#7A4A26' },
    robe: GREEN,
    cloak: BROWN,
    beard: 'full',
    hat: crown(GOLDEN[1]),
    held: staff,
    trees: GREEN,
  },
  '6-2': {
    look: { hair: '#B4531F' },
    robe: GOLDEN,
    cloak: RED,
    beard: 'short',
    hat: crown(GOLDEN[1]),
    held: staff,
    trees: GOLDEN,
  },
  '6-3': {
    look: { hair: '#E9E4DA' },
    robe: RED,
    cloak: PEARL,
    beard: 'long',
    hat: crown(GOLDEN[1]),
    held: sword,
    trees: RED,
  },
};

/** A court figure, about 300 units high. It stands on the ground at y = 340 and is centred at x = 160. */
function hero(suit: Suit, face: number, gold: string): string {
  const { look: own, robe, cloak, beard = 'none', hat, held } = HEROES[`${face}-${suit}`]!;
  // The hero's own values come last and replace the defaults.
  const look: Look = {
    skin: '#F2C793',
    shade: '#C98A52',
    line: LINE,
    hair: '#5B3220',
    lips: '#B9352C',
    iris: '#3A2A22',
    ...own,
  };
  const isWoman = face === 5;
  const cape =
    cloth([148, 152, 110, 190, 108, 250, 84, 322], [178, 150, 196, 200, 190, 270, 158, 338], cloak, gold, 2) +
    cloth([176, 152, 214, 180, 204, 250, 238, 300], [166, 158, 178, 210, 170, 260, 196, 332], cloak, gold, 1);
  // Queens wear a wide gown down to the ground and kings a straight robe. Jacks have a short robe
  // that ends at about 268; it is drawn after the legs, which start at 252, and so hides their
  // tops.
  const gown = isWoman
    ? cloth([146, 146, 142, 200, 116, 270, 104, 342], [176, 146, 180, 200, 200, 270, 216, 342], robe, gold, 3)
    : face === 6
      ? cloth(
          [142, 146, 134, 200, 122, 270, 118, 340],
          [180, 146, 188, 200, 198, 270, 202, 340],
          robe,
          gold,
          3,
        )
      : cloth(
          [149, 252, 146, 280, 142, 300, 138, 330],
          [160, 252, 162, 280, 158, 300, 154, 332],
          BROWN,
          gold,
          1,
        ) +
        cloth(
          [165, 252, 166, 280, 172, 300, 176, 328],
          [178, 252, 182, 280, 186, 300, 190, 330],
          BROWN,
          gold,
          1,
        ) +
        path('M134 328C128 340 130 344 140 344H156V330ZM174 328V342H198C200 336 194 332 190 328Z', RED[1]) +
        cloth(
          [144, 146, 140, 190, 132, 230, 126, 268],
          [178, 146, 182, 190, 190, 230, 198, 266],
          robe,
          gold,
          3,
        );
  const belt = isWoman
    ? ''
    : line('M140 206C154 212 172 212 186 206', gold, 6) +
      beads('M142 206C154 211 172 211 184 206', RED[1], 3.4, 7);
  // A jack's robe is too short for a trim down to 338, which would hang between his legs. The
  // width of 0 makes the line invisible, and the beads are left out.
  const trim =
    line('M161 150V338', gold, face === 4 ? 0 : 7) +
    (face === 4 ? '' : beads('M161 156V338', RED[1], 3.6, 8));
  const leftArm =
    cloth([146, 150, 124, 164, 122, 190, 140, 210], [156, 160, 142, 172, 140, 186, 150, 200], robe, gold, 1) +
    circle(147, 207, 6, look.skin, `stroke="${LINE}" stroke-width="1"`);
  const rightArm =
    cloth([178, 150, 200, 162, 206, 180, 214, 176], [170, 162, 184, 184, 204, 200, 222, 184], robe, gold, 1) +
    circle(220, 178, 6.5, look.skin, `stroke="${LINE}" stroke-width="1"`);
  // The hair is kept apart from the head because it belongs behind the gown. Both need the same
  // position and scale, or they would come apart.
  const hair = path(
    isWoman
      ? 'M-38-30C-52 6-54 48-48 92C-45 124-36 150-28 168H28C36 150 45 124 48 92C54 48 52 6 38-30Z'
      : 'M-36-30C-48-6-46 22-40 40H40C46 22 48-6 36-30Z',
    look.hair,
  );
  const person = place(head(look, { beard, isWoman, turn: 4, weight: 2.6 }) + hat, 161, 116, 0.66);
  const neck = path('M154 134H169V150C164 156 158 156 153 150Z', look.shade);
  // The queen of suit 2 holds a firebird, which needs the gold of the current ground and so can't
  // be a ready string in `HEROES`. Her `held` is empty for this reason.
  const thing =
    suit === 2 && isWoman ? place(firebird(gold), 214, 164, 0.5, -20) : place(held, 221, 176, 0.72);
  // The cape and hair go behind the body, the arms over the robe, and the held thing over the
  // hand. The head with its hat comes last.
  return cape + place(hair, 161, 116, 0.66) + gown + trim + belt + neck + leftArm + rightArm + thing + person;
}

/**
 * Makes the whole deck for one ground. The strings before the inner functions are the same for
 * every card, so they are built once here.
 */
export function lacquer(isWhite: boolean): Deck {
  const ground = isWhite ? WHITE : BLACK;
  const { paper, edge, gold, inks } = ground;
  // Threads on figures need more contrast than the frame, so they are darker than `gold` on white
  // paper and lighter on black.
  const thread = isWhite ? '#8A5A1A' : '#F6D27A';

  const scroll =
    line('M0 0C14-12 30-6 28 6C26 14 16 12 18 4M28 6C36 18 52 14 54 2', gold, 1.6) +
    circle(18, 4, 1.8, gold) +
    circle(56, 0, 2.2, gold);
  const border = `<rect x="7" y="7" width="${WIDTH - 14}" height="${HEIGHT - 14}" rx="11" fill="none" stroke="${gold}" stroke-width="1.6"/>`;

  /**
   * The paper under the lower rank and suit. It hides the parts of robes and rocks that reach into this
   * corner.
   */
  const corner =
    path('M253 373H176V232Q176 220 188 220H253Z', paper) +
    line('M176 372V232Q176 220 188 220H252', gold, 1.6);

  // Gives the upper left corner only; `face` adds the turned one. There the sign's centre comes to
  // x = 260 - 44 = 216 and y = 380 - 124 = 256, inside the patch made by `corner`.
  function index({ suit, face }: Card): string {
    return (
      letters(
        'pen',
        RANKS[face]!,
        44,
        84,
        64,
        60,
        `fill="${inks[suit]}" stroke="${inks[suit]}" stroke-width="14"`,
      ) + pip(PIPS, suit, 44, 124, 54, inks[suit])
    );
  }

  function picture({ suit, face }: Card): string {
    const { trees } = HEROES[`${face}-${suit}`]!;
    const stars = isWhite
      ? ''
      : [
          [112, 40],
          [228, 30],
          [246, 92],
          [100, 98],
          [30, 196],
        ]
          .map(([x, y]) => place(around(4, path('M0-6L1.4 0H-1.4Z', gold)), x!, y!))
          .join('');
    const wood = place(tree(trees, thread), 44, 328, 1.2) + place(tree(trees, thread), 244, 320, 0.98);
    // Scaled by 1.15, the figure's centre comes to 160 * 1.15 - 34 = 150 and its ground line to
    // 340 * 1.15 - 52 = 339. The corner must follow the rocks and the figure to cover them, and
    // the border follows it to stay whole.
    return `${stars}${wood}${rocks(trees, thread)}${place(hero(suit, face, thread), -34, -52, 1.15)}${corner}${border}`;
  }

  /** The pale picture behind the signs of the cards from seven to ten. */
  function scene(face: number, suit: Suit): string {
    const silk = ([BLUE, GREEN, GOLDEN, RED] as const)[suit];
    const land = rocks(silk, gold);
    // The index is the face from 0 to 3: a large tree, a ship on waves, three towers and a
    // firebird. Another face would put the word "undefined" into the drawing, but `number` is
    // reached only for faces below 4.
    const pictures = [
      place(tree(silk, gold), 172, 346, 2.7),
      place(
        path('M-70 0C-50 30 50 30 76-6L58-4C30 4-30 6-70 0Z', BROWN[1]) +
          cloth([-4, -104, 40, -90, 52, -40, 34, -14], [-4, -104, 8, -80, 10, -40, -4, -12], silk, gold, 2) +
          line('M-4 2V-112', BROWN[1], 5) +
          cloth([-110, 22, -50, 8, 50, 36, 110, 18], [-110, 60, -50, 44, 50, 70, 110, 56], BLUE, gold, 2),
        166,
        300,
        1.1,
      ),
      place(
        [
          [-52, 0, 0.8],
          [0, 0, 1.2],
          [50, 0, 0.9],
        ]
          .map(([x, y, size]) =>
            place(
              path('M-22 0V-70H22V0Z', PEARL[1]) +
                path(
                  'M0-128C4-112 28-104 26-86C24-76 14-70 0-70C-14-70-24-76-26-86C-28-104-4-112 0-128Z',
                  silk[1],
                ) +
                line('M0-126C-14-106-14-84-8-71M0-126C14-106 14-84 8-71', gold, 1.6) +
                path('M-8 0V-36A8 8 0 0 1 8-36V0Z', silk[0]),
              x!,
              y!,
              size!,
            ),
          )
          .join(''),
        168,
        340,
        1.1,
      ),
      place(firebird(gold), 148, 290, 1.45, -6),
    ];
    // The opacity applies to the group as a whole, so the rocks still hide what is behind them
    // instead of letting it show through.
    return `<g opacity="${isWhite ? 0.26 : 0.32}">${pictures[face]}${land}</g>`;
  }

  function number({ suit, face }: Card): string {
    // With y from 0 to 1 the signs run from 46 to 334, at equal distances from the top and bottom
    // edges. Those below the middle are turned by 180 degrees.
    const signs = STEPPED_SPOTS[face]!.map(([x, y]) =>
      pip(PIPS, suit, 130 + 40 * x, 46 + 288 * y, 46, inks[suit], y > 0.5 ? 180 : 0),
    );
    return scene(face, suit) + border + signs.join('');
  }

  function ace({ suit }: Card): string {
    const silk = ([BLUE, GREEN, GOLDEN, RED] as const)[suit];
    // Twelve rays stand 30 degrees apart, and the wavy lines are turned by 15 to fall between
    // them.
    const sun = around(
      12,
      path('M0-56C10-70 8-86 0-98C-8-86-10-70 0-56Z', silk[1]) +
        line('M0-58V-90', thread, 1.2) +
        place(line('M0-58C6-66-6-74 0-84', gold, 2), 0, 0, 1, 15),
    );
    // The beads lie at 52.5, halfway across the ring between the radii 50 and 55. Their arc ends
    // 0.01 beside its start, because SVG draws nothing for an arc whose two ends are the same
    // point.
    const middle =
      circle(0, 0, 55, silk[0]) +
      circle(0, 0, 50, paper) +
      beads('M0-52.5A52.5 52.5 0 1 1-0.01-52.5', gold, 3.6, 7.5);
    const land = isWhite
      ? `<g opacity="0.3">${rocks(silk, gold)}${place(tree(silk, gold), 50, 340, 1.1)}</g>`
      : rocks(silk, thread) + place(tree(silk, thread), 44, 336, 1.1);
    // The rays reach 98 * 0.76, about 74, from the middle and so extend into the corner patch. The
    // sun is drawn after the patch, or it would be cut off there.
    return (
      land + corner + border + place(sun + middle + pip(PIPS, suit, 0, 0, 70, inks[suit]), 130, 190, 0.76)
    );
  }

  function face(card: Card): string {
    const content = card.face < 4 ? number(card) : card.face === 7 ? ace(card) : picture(card);
    // The corner signs come last, over the patch that `corner` leaves for the lower pair.
    return sheet(paper, edge, content + bothWays(index(card)));
  }

  /** The back, like the lid of a lacquer box: two firebirds in a golden wreath. */
  function lid(): string {
    // One piece of the wreath, starting 112 above the origin. Eight copies in steps of 45 degrees
    // make up the ring.
    const vine = (turn: number) =>
      place(
        line(
          'M0-112C30-118 56-104 70-82M38-112C46-126 62-122 60-110C58-104 50-106 52-112M60-96C74-102 84-92 76-84C70-80 66-86 70-90',
          gold,
          2.2,
        ),
        0,
        0,
        1,
        turn,
      );
    const bird = place(firebird(thread), -14, -34, 0.86, 8);
    // The bead path follows the red frame exactly, from 15 to 245 across and 15 to 365 down with
    // corners of 7, so the two must change together. Trees and scrolls are given for the upper
    // half, and `twice` adds the lower. The mirrored scroll stands at 260 - 28 = 232.
    return sheet(
      paper,
      edge,
      `${border}<rect x="15" y="15" width="230" height="350" rx="7" fill="none" stroke="${RED[1]}" stroke-width="5"/>${beads('M22 15H238A7 7 0 0 1 245 22V358A7 7 0 0 1 238 365H22A7 7 0 0 1 15 358V22A7 7 0 0 1 22 15', thread, 2.8, 8)}
${place(twice(bird, 0, 0), 130, 190)}${place([0, 45, 90, 135, 180, 225, 270, 315].map(vine).join(''), 130, 190, 0.84)}${twice(place(tree(GREEN, thread), 130, 112, 0.62) + place(scroll, 28, 38) + place(`<g transform="scale(-1 1)">${scroll}</g>`, 232, 38), 130, 190)}`,
    );
  }

  // `back` in this module is the helper for curves, so the drawing of the card's back has another
  // name and is assigned here explicitly.
  return { face, back: lid, colors: 96 };
}

export const deck = lacquer(false);
