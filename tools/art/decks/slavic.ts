/*
 * Turns a card into the SVG markup of its front and also draws the shared back. `face` chooses the
 * middle of the card by its number: spots below 4, a stitched star for 7, and a costumed figure
 * for 4 to 6, then lays the index over it. A figure comes from `COSTUMES`, whose entries supply
 * colours and layers that `picture` stacks with the neck, coat and head. Embroidery is described
 * by yes-or-no functions of column and row, which `stitches` turns into a grid. The helpers only
 * build strings and change no shared state, but the order in which those strings are joined
 * decides what covers what.
 */
import { bothWays, type Card, type Deck, HEIGHT, sheet } from '../card';
import { letters, RANKS } from '../letters';
import { beads, head, type Look, pearls } from '../person';
import { STEPPED_SPOTS } from '../spots';
import { stitchedSign, stitches } from '../stitches';
import type { Suit } from '../suits';
import { circle, line, mirrored, path, place } from '../svg';

// A deck with old Slavic costumes on embroidered linen. Each court card has a single large figure.

const INKS: Readonly<Record<Suit, string>> = ['#1E1B24', '#0F6E52', '#E66A1A', '#B81228'];
/**
 * Used for the sheet and again for the panel in `picture`, so that the panel looks like bare card.
 * Both uses need the same colour.
 */
const LINEN = '#FCF8EE';
const LINE = '#2A1A1C';
/**
 * Names and values are matched by position, so a new colour must be added at the same place in
 * both lists.
 */
const [RED, BLUE, GREEN, GOLD, CREAM, FUR] = [
  '#C3272B',
  '#27568A',
  '#2D7250',
  '#E9AE3C',
  '#FBEFD6',
  '#6A4028',
];
/**
 * Fills the arch behind a figure. The area outside the arch gets the stronger colour from `INKS`.
 */
const GROUNDS: Readonly<Record<Suit, string>> = ['#C9D8E4', '#CFE0C2', '#F9DFA8', '#F6CFC0'];

/**
 * The rank and the sign share the centre x 41, which also fits the border strip and the panel in
 * `picture`. Move them together.
 */
function index({ suit, face }: Card): string {
  const ink = INKS[suit];
  return (
    letters('ustav', RANKS[face]!, 41, 82, 62, 66, `fill="${ink}"`) + stitchedSign(suit, 41, 130, 58, ink)
  );
}

/** The pattern of the border: diamonds one below the other, with a dot between them. */
function isInBorder(column: number, row: number): boolean {
  // Folds the grid around column 4 and around row 4 of every block of ten, so one quarter
  // describes the whole diamond. Row 13 becomes 3, so y is 1.
  const [x, y] = [Math.abs(column - 4), Math.abs((row % 10) - 4)];
  const distance = x + y;
  // Distance 4 is the outline, and 0 and 1 form a small cross of five stitches. The last row of a
  // block has y 5, where only columns 0, 1, 7 and 8 are stitched.
  return distance === 4 || distance === 0 || distance === 1 || (y === 5 && x > 2);
}

/**
 * The spots are relative: x counts steps of 41 from the middle at 130, and y is a share of the
 * height. A y of 0 gives 44 and a y of 1 gives 336, both 146 away from the middle at 190.
 */
function number({ suit, face }: Card): string {
  return STEPPED_SPOTS[face]!.map(([x, y]) =>
    stitchedSign(suit, 130 + 41 * x, 44 + 292 * y, 50, INKS[suit], 0.16),
  ).join('');
}

function ace({ suit }: Card): string {
  const ink = INKS[suit];
  // The grid is 33 times 4, or 132 wide, so starting at 64 and 124 puts its middle at 130, 190,
  // close to the suit sign. Suits 0 and 1 get a red star and the others a dark one, so the star
  // never has the colour of its sign.
  const star = stitches(
    (column, row) => isInStar(column, row),
    33,
    33,
    64,
    124,
    4,
    suit < 2 ? INKS[3] : INKS[0],
    0.16,
  );
  return star + stitchedSign(suit, 130, 192, 58, ink);
}

/** The pattern of the ace: a star with eight points and room for the suit sign in the middle. */
function isInStar(column: number, row: number): boolean {
  const [x, y] = [Math.abs(column - 16), Math.abs(row - 16)];
  // Sorting the two distances folds the grid along its diagonals too, so each rule below holds for
  // all eight points at once.
  const [far, near] = [Math.max(x, y), Math.min(x, y)];
  const diamond = x + y;
  // Must come first, because the rules below would otherwise put stitches under the suit sign.
  if (far <= 8 && diamond <= 12) return false;
  // A square band at distance 10 and 11 and a diamond band at 15 and 16 cross to form the star.
  // Beyond 11 the tips are a chequered pattern: column 16, row 4 has far 12 and near 0 and is
  // stitched, while row 3 has 13 and stays empty.
  return (
    (far <= 11 && (far >= 10 || diamond <= 13)) ||
    (diamond <= 16 && diamond >= 15) ||
    (far > 11 && near <= 16 - far && (far + near) % 2 === 0)
  );
}

interface Costume {
  /**
   * Replaces only the named parts of the standard look in `picture`. Where `draw` adds hair of its
   * own, it repeats the hair colour given here, so change both.
   */
  readonly look: Partial<Look>;
  readonly coat: string;
  readonly trim: string;
  /**
   * `behind` is painted before the neck and coat, `over` between coat and head, and `front` last
   * of all.
   */
  readonly draw: () => { readonly behind?: string; readonly over?: string; readonly front: string };
  readonly beard?: 'none' | 'moustache' | 'short' | 'full' | 'long';
  readonly isWoman?: boolean;
  /**
   * Goes to `head` alone. The layers from `draw` don't receive it, so a headdress has to fit the
   * head at a small turn.
   */
  readonly turn?: number;
}

/**
 * `more` lands beside the stroke attributes. Don't repeat one of those in it, because an element
 * with the same attribute twice is invalid XML.
 */
const outline = (d: string, fill: string, more = '') =>
  path(d, fill, `stroke="${LINE}" stroke-width="2.4" stroke-linejoin="round" ${more}`);

/** A roll of fur around the forehead. */
function furBrim(color: string, y = 0): string {
  return place(
    outline(
      'M-41-24C-47-30-45-42-38-44C-30-52-14-50 0-50C14-50 30-52 38-44C45-42 47-30 41-24C34-16 14-20 0-20C-14-20-34-16-41-24Z',
      color,
    ) +
      line(
        'M-32-40L-28-30M-20-44L-18-33M-7-46L-6-34M7-46L6-34M20-44L18-33M32-40L28-30',
        '#3B2116',
        1.8,
        'opacity="0.7"',
      ),
    0,
    y,
  );
}

/**
 * The highlight scales with the stone: for size 9 it sits 3 to the left and 3 up, with a radius of
 * about 2.6.
 */
function gem(x: number, y: number, size: number, color: string): string {
  return (
    circle(x, y, size, color, `stroke="${LINE}" stroke-width="1.8"`) +
    circle(x - size / 3, y - size / 3, size / 3.5, '#FFFFFF', 'opacity="0.8"')
  );
}

/**
 * A closed shape that also spans the head, so it belongs in `behind`, where the head covers its
 * middle.
 */
const bob = (color: string) =>
  outline('M-36-30C-50-6-48 26-42 44C-36 52-24 50-20 44H20C24 50 36 52 42 44C48 26 50-6 36-30Z', color);
/**
 * Only the left side is listed. The centres are at most 17 apart and the radius is 11, so
 * neighbouring curls overlap into one lock.
 */
const curls = (color: string) =>
  mirrored(
    [
      [-37, -14],
      [-42, 2],
      [-41, 18],
      [-36, 32],
    ]
      .map(([x, y]) => circle(x!, y!, 11, color, `stroke="${LINE}" stroke-width="2.4"`))
      .join(''),
  );

/** Braids that hang down in front. */
function plait(color: string, ribbon: string): string {
  // Each link is 13 lower and 2 further right than the last and tilts the other way. The first is
  // at -40, 44 and the seventh at -28, 122.
  const strands = Array.from({ length: 7 }, (_, step) =>
    outline(
      'M-10 0C-10-11 10-11 10 0C10 11-10 11-10 0Z',
      color,
      `transform="translate(${-40 + step * 2} ${44 + step * 13}) rotate(${step % 2 ? 24 : -24})"`,
    ),
  );
  // The ribbon has fixed coordinates just below the seventh link, so it must move when the number
  // or spacing of the links changes.
  return strands.join('') + outline('M-36 132L-22 132L-17 146L-28 140L-41 146Z', ribbon);
}

/** Strings of pearls that hang from a headdress at the temples. */
const pendants = mirrored(pearls('M-40-2V44', CREAM, LINE, 5) + pearls('M-47 2V36', GOLD, LINE, 5));
/**
 * Each queen adds this after her headdress, so that the pearls lie over its lower edge.
 */
const fringe = pearls('M-33-22C-18-14 18-14 33-22', CREAM, LINE, 5);

/**
 * The key is the face, 4 to 6, then the suit, 0 to 3. Coordinates are relative to the head, with
 * negative y upwards; `picture` enlarges them 1.34 times. The top of the tallest helmet, at -122,
 * therefore lands near 18 on the card, which leaves little room for anything higher.
 */
const COSTUMES: Readonly<Record<string, Costume>> = {
  // The jacks of the four suits.
  '4-0': {
    look: { hair: '#3A2A22', iris: '#3B5B3A' },
    coat: BLUE,
    trim: GOLD,
    turn: -4,
    // The fur comes last because it hides the straight lower edge of the cap at y -40.
    draw: () => ({
      behind: bob('#3A2A22'),
      front:
        place(
          outline('M-38-40C-40-66-18-84 8-86C30-84 44-66 38-40Z', BLUE) +
            line('M-24-46C-22-64-8-76 8-82M18-46C22-58 18-72 8-82', GOLD, 2.6) +
            gem(8, -88, 6, GOLD),
          0,
          0,
        ) + furBrim(FUR),
    }),
  },
  '4-1': {
    look: { hair: '#C98B3C' },
    coat: CREAM,
    trim: RED,
    turn: 4,
    draw: () => ({
      behind: curls('#C98B3C'),
      front:
        outline(
          'M-37-22C-42-58-20-66 0-66C20-66 42-58 37-22C30-42 16-46 0-46C-16-46-30-42-37-22Z',
          '#C98B3C',
        ) +
        outline('M-38-24C-24-40 24-40 38-24L37-34C24-50-24-50-37-34Z', RED) +
        beads('M-32-33C-18-43 18-43 32-33', CREAM, 3.6),
    }),
  },
  '4-2': {
    look: { hair: '#A3481F' },
    coat: GREEN,
    trim: GOLD,
    turn: -3,
    draw: () => ({
      behind: bob('#A3481F'),
      front:
        outline('M-37-30C-36-60-26-82 6-96C34-104 54-88 50-66C44-76 34-78 30-66C34-54 36-42 37-30Z', RED) +
        line('M-10-44C-10-64 4-82 24-90', LINE, 1.8) +
        furBrim('#D9B88A'),
    }),
  },
  '4-3': {
    look: { hair: '#6A3A22' },
    coat: RED,
    trim: CREAM,
    turn: 3,
    draw: () => ({
      behind: curls('#6A3A22'),
      front:
        outline('M-37-34C-34-62-18-74-2-104C16-74 34-62 37-34Z', '#B9C4CC') +
        line('M-18-40C-16-62-6-78-2-98M18-40C16-62 6-78-2-98', LINE, 1.8) +
        outline('M-41-24C-41-40-36-42 0-42C36-42 41-40 41-24C24-32-24-32-41-24Z', GOLD) +
        beads('M-33-34H33', RED, 4.5, 8.5),
    }),
  },
  // The four queens. Each wears another headdress.
  '5-0': {
    look: { hair: '#3A2A22', iris: '#3E6B8C' },
    coat: BLUE,
    trim: CREAM,
    isWoman: true,
    turn: 3,
    // The large disc stands behind the head, while its stones are in `front`, since they must also
    // lie above the band on the forehead.
    draw: () => ({
      behind:
        outline('M-58 2C-70-58-40-112 0-112C40-112 70-58 58 2C48 16-48 16-58 2Z', BLUE) +
        beads('M-54-8C-60-62-34-102 0-102C34-102 60-62 54-8', CREAM, 6.5) +
        beads('M-44-22C-44-62-26-84 0-84C26-84 44-62 44-22', GOLD, 4),
      front:
        gem(0, -68, 9, RED) +
        gem(-24, -58, 6, GOLD) +
        gem(24, -58, 6, GOLD) +
        outline('M-36-18C-30-46-14-50 0-50C14-50 30-46 36-18C22-34-22-34-36-18Z', CREAM) +
        fringe +
        pendants,
    }),
  },
  '5-1': {
    look: { hair: '#B4742E', iris: '#3B6B4A' },
    coat: GREEN,
    trim: CREAM,
    isWoman: true,
    turn: -3,
    // The braid is in `over` because it has to lie on the coat but start beneath the head.
    draw: () => ({
      over: plait('#B4742E', RED),
      behind: outline('M-46 4C-52-30-46-46-34-52H34C46-46 52-30 46 4Z', '#B4742E'),
      front:
        outline(
          'M-40-26L-46-78C-30-70-24-92-12-80C-8-98 8-98 12-80C24-92 30-70 46-78L40-26C20-38-20-38-40-26Z',
          GREEN,
        ) +
        beads('M-38-34C-20-46 20-46 38-34', CREAM, 6) +
        beads('M-40-62C-20-72 20-72 40-62', GOLD, 4, 8) +
        gem(0, -60, 7, GOLD) +
        gem(-24, -54, 5, RED) +
        gem(24, -54, 5, RED) +
        fringe,
    }),
  },
  '5-2': {
    look: { hair: '#8A3E1C', iris: '#5B4A2A' },
    coat: '#D9822B',
    trim: CREAM,
    isWoman: true,
    turn: 3,
    draw: () => ({
      behind:
        outline('M-44 60C-58 20-50-40 0-56C50-40 58 20 44 60Z', CREAM) +
        line('M-44 30C-46 6-42-18-34-30M44 30C46 6 42-18 34-30', '#CDB88F', 2),
      front:
        outline('M-38-22C-44-56-34-92 0-118C34-92 44-56 38-22C20-40-20-40-38-22Z', '#D9822B') +
        beads('M-35-36C-36-62-24-88 0-106C24-88 36-62 35-36', CREAM, 6) +
        gem(0, -70, 9, RED) +
        gem(0, -90, 5, GOLD) +
        gem(-15, -54, 5, GREEN) +
        gem(15, -54, 5, GREEN) +
        fringe,
    }),
  },
  '5-3': {
    look: { hair: '#6E3218', iris: '#3E6B8C' },
    coat: RED,
    trim: GOLD,
    isWoman: true,
    turn: -3,
    draw: () => ({
      over: plait('#6E3218', GOLD),
      behind:
        outline('M-64-24C-66-70-36-94 0-94C36-94 66-70 64-24C52-40 46 6 40 8H-40C-46 6-52-40-64-24Z', RED) +
        beads('M-58-34C-56-66-32-84 0-84C32-84 56-66 58-34', CREAM, 6.5),
      front:
        outline('M-38-16C-36-48-18-56 0-56C18-56 36-48 38-16C24-36-24-36-38-16Z', GOLD) +
        beads('M-30-36C-18-48 18-48 30-36', RED, 5, 8.5) +
        gem(0, -70, 7, GOLD) +
        gem(-26, -64, 5, CREAM) +
        gem(26, -64, 5, CREAM) +
        fringe +
        pendants,
    }),
  },
  // Kings: a prince in a cap with fur, a warrior, a merchant's tall hat, an elder with a crown.
  '6-0': {
    look: { hair: '#2C2320' },
    coat: '#3B3F6B',
    trim: GOLD,
    beard: 'full',
    turn: 3,
    draw: () => ({
      behind: bob('#2C2320'),
      front:
        outline('M-38-40C-38-70-20-86 0-100C20-86 38-70 38-40Z', GOLD) +
        line('M-16-46C-16-68-8-84 0-96M16-46C16-68 8-84 0-96', LINE, 1.8) +
        gem(0, -66, 7, RED) +
        gem(-25, -58, 5, GREEN) +
        gem(25, -58, 5, GREEN) +
        gem(0, -104, 6, CREAM) +
        furBrim(FUR),
    }),
  },
  '6-1': {
    look: { hair: '#7A4A26' },
    coat: '#8FA0AB',
    trim: GREEN,
    beard: 'short',
    turn: -3,
    // The rows of rings run straight from about -65 to 70, so the clip path cuts them to the hood.
    // It repeats the outline of the hood, and both copies must change together. Odd rows start 4.5
    // further right, half the spacing of 9, so that the rings are staggered.
    draw: () => ({
      behind: `${outline('M-42-30C-46 10-44 40-68 66L-56 92H56L68 66C44 40 46 10 42-30Z', '#9AA9B3')}<clipPath id="mail"><path d="M-42-30C-46 10-44 40-68 66L-56 92H56L68 66C44 40 46 10 42-30Z"/></clipPath><g clip-path="url(#mail)">${[0, 1, 2, 3, 4, 5, 6, 7, 8, 9, 10].map((row) => beads(`M${-65 + (row % 2) * 4.5} ${-16 + row * 9}H70`, '#66757F', 4, 9)).join('')}</g>`,
      front:
        outline('M-40-22C-40-64-14-84-4-122H4C14-84 40-64 40-22C24-32-24-32-40-22Z', '#C4CED5') +
        line('M-20-32C-18-62-6-80-2-112M20-32C18-62 6-80 2-112', LINE, 1.8) +
        outline('M-42-20C-42-36-30-40 0-40C30-40 42-36 42-20C24-30-24-30-42-20Z', GOLD) +
        outline('M-5-34H5L4 8C2 12-2 12-4 8Z', GOLD) +
        beads('M-34-31C-20-36 20-36 34-31', GREEN, 4.5, 8.5),
    }),
  },
  '6-2': {
    look: { hair: '#B9511F' },
    coat: '#B4552A',
    trim: GOLD,
    beard: 'full',
    turn: 4,
    // The tufts are given for the left half only and mirrored. This hat is fur throughout, so it
    // has no separate brim.
    draw: () => ({
      behind: bob('#B9511F'),
      front:
        outline(
          'M-37-26C-40-60-46-84-52-104C-30-116 30-116 52-104C46-84 40-60 37-26C20-36-20-36-37-26Z',
          FUR,
        ) +
        mirrored(
          line(
            'M-12-44L-14-60M-26-40L-29-56M-16-74L-18-92M-32-68L-36-86M-2-58L-2-74M-2-90V-104M-40-92L-43-100',
            '#3B2116',
            2,
            'opacity="0.75"',
          ),
        ),
    }),
  },
  '6-3': {
    look: { hair: '#E8E4DC' },
    coat: RED,
    trim: GOLD,
    beard: 'long',
    turn: -3,
    // The cap comes before the crown so that it shows between the points, and the pearls at x -16
    // and 16 sit on the two highest points.
    draw: () => ({
      behind: bob('#E8E4DC'),
      front:
        outline('M-36-40C-34-62-18-72 0-76C18-72 34-62 36-40Z', RED) +
        outline('M-40-34L-44-76L-26-60L-16-88L0-64L16-88L26-60L44-76L40-34Z', GOLD) +
        gem(0, -52, 6.5, RED) +
        gem(-22, -48, 5, BLUE) +
        gem(22, -48, 5, BLUE) +
        gem(-16, -90, 4, CREAM) +
        gem(16, -90, 4, CREAM) +
        furBrim('#F4EEE2'),
    }),
  },
};

/** A coat with an embroidered collar, breast and shoulders. */
function coat(color: string, trim: string): string {
  // The thread has to stand out from the trim: red on cream or gold, cream on any other colour. A
  // new pale trim needs its own case here.
  const stitch = trim === CREAM ? RED : trim === GOLD ? RED : CREAM;
  // The collar comes last to cover the upper ends of the coat and the middle strip. The stitched
  // grid is 7 times 2.57, or 18 wide, and starts at -9, so it is centred on the strip of 24. Its
  // pattern repeats every six rows, and the first row of each repeat is empty, which keeps the
  // diamonds apart.
  return (
    outline('M-16 62C-44 70-66 80-76 104L-84 190H84L76 104C66 80 44 70 16 62Z', color) +
    mirrored(
      outline('M-74 108C-66 84-50 76-40 72C-46 88-56 104-70 130Z', trim) +
        beads('M-66 112C-60 98-54 90-48 84', stitch, 4, 6.4),
    ) +
    outline('M-12 62H12V190H-12Z', trim) +
    stitches(
      (column, row) =>
        Math.abs(column - 3) + Math.abs((row % 6) - 3) === 2 || (column === 3 && row % 6 === 3),
      7,
      42,
      -9,
      74,
      2.57,
      stitch,
    ) +
    outline('M-22 50C-10 62 10 62 22 50L28 64C12 80-12 80-28 64Z', trim) +
    beads('M-22 62C-10 72 10 72 22 62', stitch, 4, 6.4)
  );
}

function picture({ suit, face }: Card): string {
  // The exclamation mark only silences the type checker. A face and suit without an entry would
  // fail at `costume.draw`.
  const costume = COSTUMES[`${face}-${suit}`]!;
  // The costume is spread last so that its values win. The jack of suit 0 replaces hair and iris
  // but keeps this skin and these lips.
  const look: Look = {
    skin: '#F6D2AC',
    shade: '#DFA67A',
    line: LINE,
    hair: FUR,
    lips: '#C4433A',
    iris: '#3E6B8C',
    ...costume.look,
  };
  const { behind = '', over = '', front } = costume.draw();
  const { beard = 'none', isWoman = false, turn = 0 } = costume;
  // Filled with the shade of the skin, to set the neck off from the face. Its lower end disappears
  // under the coat, which is painted after it.
  const neck = outline('M-14 30H14V60C6 68-6 68-14 60Z', look.shade);
  const figure =
    behind + neck + coat(costume.coat, costume.trim) + over + head(look, { beard, isWoman, turn }) + front;
  // Spans x 82 to 260 with its tip above 171, the same x at which the figure is placed.
  const arch = 'M82 380V120C82 70 130 62 171 6C212 62 260 70 260 120V380Z';
  // The clip is needed because the enlarged coat is about 113 wide on each side of 171 and would
  // run over the border on the left. The linen panel is painted after the figure to clear the
  // lower right corner for the second index: its centre, 219, is as far from the right edge as 41
  // is from the left.
  return (
    `<clipPath id="field"><rect x="82" width="178" height="${HEIGHT}"/></clipPath><g clip-path="url(#field)">` +
    `<rect x="82" width="178" height="${HEIGHT}" fill="${INKS[suit]}"/>${path(arch, GROUNDS[suit])}${line(arch, GOLD, 5)}${place(figure, 171, 182, 1.34)}</g>` +
    line(`M82 0V${HEIGHT}`, LINE, 2.4) +
    stitches((column, row) => isInBorder(column, row), 9, 38, 19, 190, 5, INKS[suit]) +
    path('M178 380V214H260V380Z', LINEN) +
    line('M178 380V214H260', LINE, 2.4)
  );
}

/** The back: an embroidered towel with red stars in a lattice. */
function back(): string {
  // With stitches of 5 the grid measures 225 by 345. The margins of 17.5 bring that to 260 by 380.
  // Both counts are odd, so there is a middle stitch and the back looks the same upside down.
  const [columns, rows] = [45, 69];
  const field = stitches(
    (column, row) => {
      const [x, y] = [Math.abs(column - 22), Math.abs(row - 34)];
      // The outer two stitches on each side form a chequered edge, and the next line leaves one
      // empty stitch inside it. Both must return before the lattice is tested, or it would run
      // into the edge.
      if (x > 20 || y > 32) return (column + row) % 2 === 0;
      if (x === 20 || y === 32) return false;
      // The distance to the nearest multiple of 12, from 0 to 6. Both 10 and 14 give 2, so the
      // lattice repeats evenly from the middle outwards.
      const [u, v] = [Math.abs(((x + 6) % 12) - 6), Math.abs(((y + 6) % 12) - 6)];
      // A sum of 6 draws the diagonal lattice. The other rules make the star around each multiple
      // of 12: diagonal arms, straight arms, and the eight stitches at 1 and 3 between them. Sums
      // above 6 match nothing, which leaves the diamonds between the stars empty.
      return (
        u + v === 6 ||
        (u === v && u < 3) ||
        (u + v < 3 && u * v === 0) ||
        (u + v === 4 && u !== v && u * v > 0)
      );
    },
    columns,
    rows,
    17.5,
    17.5,
    5,
    INKS[3],
    0.1,
  );
  return sheet(LINEN, '#B3A58F', field);
}

function face(card: Card): string {
  // Faces 0 to 3 are numbers, 4 to 6 are court cards and 7 is the ace. Anything else would reach
  // `picture` and find no costume.
  const content = card.face < 4 ? number(card) : card.face === 7 ? ace(card) : picture(card);
  // The index follows the content because a court card paints its linen panel where the turned
  // index goes.
  return sheet(LINEN, '#B3A58F', content + bothWays(index(card)));
}

export const deck: Deck = { face, back, colors: 64 };
