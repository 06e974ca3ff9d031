/*
 * Draws playing cards as SVG strings in two layouts that share their court figures, suit signs and
 * back. ball takes the layout flag and returns a face function, which picks a number card, court
 * card or ace by rank and lays the corner indices on top. For a court card, guest takes an entry
 * from GUESTS and joins its layers from back to front, so the order of the strings decides what
 * covers what. The cloth is filled through a pattern with a fixed id, so pattern and shapes must
 * stay in one card.
 */
import { bothWays, type Card, type Deck, HEIGHT, sheet, WIDTH } from '../card';
import { letters, RANKS } from '../letters';
import { type Beard, beads, head, type Look, pearls } from '../person';
import { SPOTS, STEPPED_SPOTS } from '../spots';
import { type Pips, pip, type Suit } from '../suits';
import { around, circle, line, mirrored, path, place } from '../svg';

// A deck with guests of an old Russian palace ball, in brocade, pearls and fur.

const INKS: Readonly<Record<Suit, string>> = ['#1C1D2B', '#14594C', '#D4621A', '#A5122E'];
const PAPER = '#FDF9F0';
const EDGE = '#AD9F87';
const LINE = '#2B1B1A';
const [GOLD, DEEP_GOLD, PEARL, SABLE] = ['#E3AE45', '#A8742A', '#FFF8E8', '#4A2F22'];

/** Suit signs with the curves of an onion dome. */
const PIPS: Pips = [
  'M0-52C2-38 10-30 22-20C36-8 46 4 44 18C42 33 26 40 10 30C11 40 15 46 22 50H-22C-15 46-11 40-10 30C-26 40-42 33-44 18C-46 4-36-8-22-20C-10-30-2-38 0-52Z',
  'M0-52C4-45 21-41 21-26C21-16 13-10 7-7C13-14 23-19 32-14C43-8 47 3 41 13C34 23 18 22 8 12C9 30 13 42 22 50H-22C-13 42-9 30-8 12C-18 22-34 23-41 13C-47 3-43-8-32-14C-23-19-13-14-7-7C-13-10-21-16-21-26C-21-41-4-45 0-52Z',
  'M0-50C4-38 14-28 24-16C32-7 36-3 40 0C36 3 32 7 24 16C14 28 4 38 0 50C-4 38-14 28-24 16C-32 7-36 3-40 0C-36-3-32-7-24-16C-14-28-4-38 0-50Z',
  'M0 52C-2 38-12 28-24 16C-38 2-48-10-46-26C-43-42-26-50-12-42C-5-38-1-32 0-24C1-32 5-38 12-42C26-50 43-42 46-26C48-10 38 2 24 16C12 28 2 38 0 52Z',
];

/** Creates an SVG pattern of woven flowers. Shapes can be filled with it by its name. */
function brocade(name: string, thread: string, kind: number): string {
  // kind picks one of these three motifs, so it must be 0, 1 or 2. The space between the threads
  // stays transparent.
  const motif = [
    mirrored(path('M0-17C9-10 11 0 0 11C3 2 3-8 0-17Z', thread)) +
      line('M0 11C-8 16-16 12-16 3M0 11C8 16 16 12 16 3', thread, 1.7),
    around(6, path('M0-4C5-8 4-14 0-16C-4-14-5-8 0-4Z', thread)) + circle(0, 0, 3, thread),
    line('M0-18C14-8 14 8 0 18C-14 8-14-8 0-18Z', thread, 1.8) +
      path('M0-9C6-3 6 3 0 9C-6 3-6-3 0-9Z', thread),
  ][kind]!;
  // One motif sits in the middle of the 34 by 44 tile and one on each corner. The tile cuts the
  // corner ones to quarters, which its neighbours complete, so the flowers stand in staggered rows
  // without a seam. A new tile size needs new centre and corner positions too.
  return `<pattern id="${name}" width="34" height="44" patternUnits="userSpaceOnUse">${place(motif, 17, 22, 0.82)}${[0, 34].flatMap((x) => [0, 44].map((y) => place(motif, x, y, 0.82))).join('')}</pattern>`;
}

/**
 * What differs between court figures. The drawings use the figure's own coordinates: the head lies
 * around the origin, y grows downwards and the coat runs to y 300.
 */
interface Guest {
  readonly look: Partial<Look>;
  /** The brocade: background colour, thread colour, and the number of the pattern. */
  readonly cloth: readonly [string, string, number];
  readonly beard?: Beard;
  readonly isWoman?: boolean;
  /**
   * Goes to head only; the hat and the layer behind are joined on unturned.
   */
  readonly turn: number;
  readonly behind?: string;
  readonly hat: string;
  /** The object in the raised hand, centred at (58, 120). */
  readonly held?: string;
}

const shape = (d: string, fill: string, more = '') =>
  path(d, fill, `stroke="${LINE}" stroke-width="1.8" stroke-linejoin="round" ${more}`);
/**
 * The setting is 2 wider than the stone. For size 6 it has radius 8, and the glint has radius 1.5,
 * 2 left of and 2 above the middle.
 */
const jewel = (x: number, y: number, size: number, color: string) =>
  circle(x, y, size + 2, GOLD, `stroke="${LINE}" stroke-width="1.2"`) +
  circle(x, y, size, color) +
  circle(x - size / 3, y - size / 3, size / 4, '#FFFFFF');

const sideHair = (color: string) =>
  shape('M-35-30C-46-4-46 20-40 38C-32 48-22 44-18 38H18C22 44 32 48 40 38C46 20 46-4 35-30Z', color);

/** Soft fur around a hat. */
function sable(width: number, y: number, color: string, height = 22): string {
  // The upper edge is a row of small arcs, each a quarter of width wide. For width 36 they are 9
  // wide and start at -36, so the eighth ends at 36.
  const tufts = Array.from({ length: 9 }, (_, index) => {
    const x = -width + (index * width) / 4;
    return `Q${x + width / 8} ${y - height - 5} ${x + width / 4} ${y - height + (index < 4 ? -1 : 1)}`;
  });
  // Eight arcs are joined because a ninth would run past the right side, to 45 for width 36. The
  // lower edge bows upwards, so the band seems to curve round the forehead.
  return shape(
    `M${-width - 2} ${y}C${-width - 8} ${y - height} ${-width} ${y - height} ${-width} ${y - height}${tufts.slice(0, 8).join('')}C${width + 8} ${y - height} ${width + 6} ${y} ${width + 2} ${y}C${width / 2} ${y - 7} ${-width / 2} ${y - 7} ${-width - 2} ${y}Z`,
    color,
  );
}

/** The tall headdress of a queen, with pearls along its rim. */
function crescent(color: string, height: number, width: number, stones: string): string {
  // The first two curves form the outer rim, the last two return along the inner edge. The pearls
  // follow only the part before 'C44-20', so the inner edge must keep starting with that text. If
  // it were not found, indexOf would give -1, the slice would drop just the closing Z, and pearls
  // would line the inner edge too.
  const d = `M${-width} 0C${-width - 6}-44 -34 ${-height} 0 ${-height}C34 ${-height} ${width + 6}-44 ${width} 0C44-20 38-34 0-38C-38-34-44-20 ${-width} 0Z`;
  return (
    shape(d, color) +
    line(
      `M${-width + 9}-20C${-width + 8}-50 -28 ${-height + 10} 0 ${-height + 10}C28 ${-height + 10} ${width - 8}-50 ${width - 9}-20`,
      GOLD,
      2.4,
    ) +
    pearls(d.slice(0, d.indexOf('C44-20')), PEARL, LINE, 5) +
    mirrored(line('M14-48C24-52 34-48 36-38M14-60C26-66 38-58 42-46M10-72C18-78 28-76 32-68', GOLD, 2)) +
    stones +
    pearls('M-34-20C-20-12 20-12 34-20', PEARL, LINE, 4.6)
  );
}

/**
 * With the origin at (58, 66) the shaft runs from y -4 to 166 and so passes through the raised
 * hand at y 120.
 */
const axe = place(
  shape('M-3-70H3V100H-3Z', DEEP_GOLD) +
    shape('M3-52C20-66 34-62 40-70C44-50 44-30 40-10C34-20 20-18 3-30Z', '#D5DCE0') +
    line('M34-58C37-46 37-34 34-22', '#8C98A0', 2),
  58,
  66,
);
const fan = place(
  [-50, -25, 0, 25, 50]
    .map((turn) => place(shape('M0 0C-11-16-12-36 0-50C12-36 11-16 0 0Z', '#F7E3C4'), 0, 0, 1, turn))
    .join('') + jewel(0, 0, 4, '#A5122E'),
  58,
  108,
  0.9,
);
const staff = place(shape('M-3-60H3V100H-3Z', DEEP_GOLD) + jewel(0, -68, 9, '#1F6B5B'), 58, 70);
/**
 * The stem ends 40 below the origin, which lands at 84 + 40 * 0.9 = 120, the middle of the hand.
 */
const flower = place(
  line('M0 40C2 24-2 14 0 4', '#2E6B45', 3) +
    around(6, shape('M0-4C8-8 8-18 0-22C-8-18-8-8 0-4Z', '#C62C44')) +
    circle(0, 0, 5, GOLD),
  58,
  84,
  0.9,
);

/**
 * Keyed by rank and suit: 4, 5 and 6 are jack, queen and king, so '5-3' is the queen of suit 3.
 * guest takes an entry apart without a check and would throw on a missing one, so all twelve pairs
 * are needed.
 */
const GUESTS: Readonly<Record<string, Guest>> = {
  // The jacks of the four suits.
  '4-0': {
    look: { hair: '#33241E', iris: '#4C5B6B' },
    cloth: ['#F3EEE4', '#CDBE9E', 1],
    turn: -5,
    held: axe,
    behind: sideHair('#33241E'),
    hat:
      shape(
        'M-35-30C-34-62-30-90-24-98C-10-104 10-104 24-98C30-90 34-62 35-30C20-38-20-38-35-30Z',
        '#F8F4EA',
      ) +
      line('M-14-44C-15-66-12-84-9-94M14-44C15-66 12-84 9-94', '#CFC4AE', 2) +
      jewel(0, -72, 6, '#28437E') +
      sable(36, -22, '#FBF7EF', 16),
  },
  '4-1': {
    look: { hair: '#A6662B' },
    cloth: ['#1F6B5B', '#D9B45A', 0],
    turn: 5,
    behind: sideHair('#A6662B'),
    hat:
      shape('M-34-34C-38-66-12-92 10-88C34-82 40-60 34-34Z', '#1F6B5B') +
      line('M10-88C4-74-4-56-6-40', GOLD, 2.4) +
      place(
        shape('M0 0C-8-14-6-40 12-56C18-40 14-14 0 0Z', '#F7E3C4') +
          line('M1-2C2-20 6-36 11-50', DEEP_GOLD, 1.6),
        18,
        -56,
      ) +
      jewel(18, -54, 5, '#A5122E') +
      sable(37, -22, SABLE),
    held: flower,
  },
  '4-2': {
    look: { hair: '#B4531F' },
    cloth: ['#C4702A', '#F4D48A', 2],
    turn: -5,
    behind: sideHair('#B4531F'),
    hat:
      shape('M-33-34L-28-76C-14-88 14-88 28-76L33-34Z', '#8A2E22') +
      mirrored(line('M10-42C16-54 16-68 8-80', GOLD, 2.4)) +
      jewel(0, -62, 6, '#1F6B5B') +
      sable(36, -22, '#C9A06B'),
    held: place(
      shape('M-14-30H14C14-12 6-4 3 2V18H12V26H-12V18H-3V2C-6-4-14-12-14-30Z', GOLD) +
        beads('M-10-22H10', '#A5122E', 4, 6.6),
      58,
      86,
    ),
  },
  '4-3': {
    look: { hair: '#5A3220' },
    cloth: ['#A5122E', '#E9BE62', 1],
    turn: 5,
    held: axe,
    behind: sideHair('#5A3220'),
    hat:
      shape('M-34-32C-36-58-20-76 0-80C20-76 36-58 34-32Z', '#A5122E') +
      line('M0-78V-42M-18-72C-22-60-22-50-20-42M18-72C22-60 22-50 20-42', GOLD, 2.2) +
      jewel(0, -84, 5, PEARL) +
      sable(36, -22, SABLE),
  },
  // The queens of the four suits.
  '5-0': {
    look: { hair: '#33241E', iris: '#3D6A94' },
    cloth: ['#28437E', '#C8D3EA', 1],
    isWoman: true,
    turn: 5,
    behind: shape('M-46-24C-56 30-54 70-62 104H62C54 70 56 30 46-24Z', '#E5ECF5', 'opacity="0.95"'),
    hat: crescent(
      '#28437E',
      112,
      48,
      jewel(0, -74, 8, '#C62C44') + jewel(-22, -66, 4.5, PEARL) + jewel(22, -66, 4.5, PEARL),
    ),
    held: fan,
  },
  '5-1': {
    look: { hair: '#8C5A2A', iris: '#3C7257' },
    cloth: ['#1F6B5B', '#E2C572', 2],
    isWoman: true,
    turn: -5,
    behind: shape('M-42-24C-52 20-46 50-50 74H50C46 50 52 20 42-24Z', '#8C5A2A'),
    hat:
      shape('M-40-18L-50-84C-32-80-22-98 0-104C22-98 32-80 50-84L40-18C20-32-20-32-40-18Z', '#1F6B5B') +
      pearls('M-48-80C-32-76-22-94 0-100C22-94 32-76 48-80', PEARL, LINE, 5) +
      mirrored(line('M10-48C24-46 34-56 34-70M8-66C14-78 24-78 28-84', GOLD, 2.2)) +
      jewel(0, -70, 8, '#C62C44') +
      pearls('M-36-24C-20-16 20-16 36-24', PEARL, LINE, 4.6),
    held: flower,
  },
  '5-2': {
    look: { hair: '#C07A2C', iris: '#6B5430' },
    cloth: ['#D9862E', '#FBE3A8', 0],
    isWoman: true,
    turn: 5,
    behind: shape('M-44-24C-54 30-50 70-56 96H56C50 70 54 30 44-24Z', '#FBF1DC'),
    hat:
      shape('M-42-14C-46-60-22-104 0-126C22-104 46-60 42-14C22-34-22-34-42-14Z', '#C4602A') +
      pearls('M-41-20C-42-62-20-98 0-118C20-98 42-62 41-20', PEARL, LINE, 5) +
      mirrored(line('M8-50C20-48 28-56 28-66M6-74C12-82 18-80 18-88', GOLD, 2.2)) +
      jewel(0, -62, 8, '#1F6B5B') +
      jewel(0, -92, 5, PEARL) +
      pearls('M-34-22C-20-14 20-14 34-22', PEARL, LINE, 4.6),
    held: fan,
  },
  '5-3': {
    look: { hair: '#6B3520', iris: '#3D6A94' },
    cloth: ['#A5122E', '#F0C2A8', 0],
    isWoman: true,
    turn: -5,
    behind: shape('M-46-24C-56 30-54 70-62 104H62C54 70 56 30 46-24Z', '#FBE6DF'),
    hat: crescent(
      '#A5122E',
      104,
      56,
      jewel(0, -70, 8, '#1F6B5B') + jewel(-24, -64, 5, '#E3AE45') + jewel(24, -64, 5, '#E3AE45'),
    ),
  },
  // The kings of the four suits.
  '6-0': {
    look: { hair: '#2B211E' },
    cloth: ['#2D2F55', '#D9B45A', 0],
    beard: 'full',
    turn: 5,
    held: staff,
    behind: sideHair('#2B211E'),
    hat:
      shape('M-36-26C-38-64-42-92-48-110C-26-120 26-120 48-110C42-92 38-64 36-26C20-34-20-34-36-26Z', SABLE) +
      mirrored(
        line(
          'M-10-40L-12-60M-24-38L-28-58M-18-70L-21-90M-33-64L-38-86M-3-66V-84M-8-96L-9-110M-30-96L-33-108',
          '#7A5540',
          2,
        ),
      ),
  },
  '6-1': {
    look: { hair: '#80502A' },
    cloth: ['#1F5A4C', '#E2C572', 1],
    beard: 'short',
    turn: -5,
    behind: sideHair('#80502A'),
    hat:
      shape('M-35-36C-34-66-14-80 0-90C14-80 34-66 35-36Z', GOLD) +
      line('M0-88V-44M-20-72C-24-60-24-50-22-44M20-72C24-60 24-50 22-44', DEEP_GOLD, 2.2) +
      jewel(0, -62, 6, '#A5122E') +
      jewel(-24, -56, 4, '#28437E') +
      jewel(24, -56, 4, '#28437E') +
      jewel(0, -95, 5, PEARL) +
      sable(37, -22, SABLE),
    held: staff,
  },
  '6-2': {
    look: { hair: '#B4531F' },
    cloth: ['#B5552A', '#F4D48A', 2],
    beard: 'full',
    turn: 5,
    held: staff,
    behind: sideHair('#B4531F'),
    hat:
      shape('M-34-34C-46-60-36-82-14-84C8-98 40-88 40-62C40-50 36-42 34-34Z', '#7E2A20') +
      line('M-14-82C-4-70-2-56-4-42M16-88C16-72 14-56 12-42', GOLD, 2.2) +
      jewel(-18, -56, 5, '#1F6B5B') +
      sable(37, -22, '#C9A06B'),
  },
  '6-3': {
    look: { hair: '#DDD8D0' },
    cloth: ['#8E1430', '#E9BE62', 2],
    beard: 'long',
    turn: -5,
    held: staff,
    behind: sideHair('#DDD8D0'),
    hat:
      shape('M-38-30L-44-84L-26-62L-14-96L0-66L14-96L26-62L44-84L38-30Z', GOLD) +
      jewel(0, -50, 7, '#A5122E') +
      jewel(-23, -46, 5, '#1F6B5B') +
      jewel(23, -46, 5, '#1F6B5B') +
      mirrored(
        circle(14, -99, 4.5, PEARL, `stroke="${LINE}" stroke-width="1.2"`) +
          circle(44, -87, 4.5, PEARL, `stroke="${LINE}" stroke-width="1.2"`),
      ) +
      sable(38, -22, '#F6F0E6', 18),
  },
};

/** The face of a court figure, with calm eyes under heavy lids. */
function features(look: Look, isWoman: boolean, beard: Beard, weight: number): string {
  // One eye, which mirrored doubles. The lid comes after the white and the iris because it has to
  // cover their tops, and the lash line then covers the lid's edge. Brows are thin and
  // outline-coloured for women, hair-coloured and twice as thick for men.
  const eye =
    path('M6-2C10-8 19-8 24-2C19 3 11 3 6-2Z', '#FFFFFF') +
    circle(15, -2.5, 3.8, look.iris) +
    path('M5-3C10-11 20-11 25-3C20-6 11-6 5-3Z', look.shade) +
    line('M5-2.5C10-6.5 19-6.5 25-2.5', look.line, weight * 1.2) +
    line('M5-14C11-19 20-19 27-13', isWoman ? look.line : look.hair, isWoman ? weight : weight * 2);
  const mouth =
    isWoman || beard === 'none'
      ? path('M-8 27C-5 24-2 24 0 25.5C2 24 5 24 8 27C4 32-4 32-8 27Z', look.lips)
      : path('M-6 27C-3 25 3 25 6 27C3 31-3 31-6 27Z', look.lips);
  return mirrored(eye) + line('M3-4C3 4 5 10 6 14C3 17-1 17-3 15', look.line, weight * 0.8) + mouth;
}

/** The sleeve of the raised arm, from the cuff to the elbow. */
const SLEEVE =
  'M80 132C100 150 122 186 126 224C128 250 104 264 88 250C76 238 74 212 66 190C62 176 56 164 48 152Z';

function guest(suit: Suit, face: number): string {
  const {
    look: own,
    cloth,
    beard = 'none',
    isWoman = false,
    turn,
    behind = '',
    hat,
    held = '',
  } = GUESTS[`${face}-${suit}`]!;
  const look: Look = {
    skin: '#F7DCC0',
    shade: '#E2B08A',
    line: LINE,
    hair: SABLE,
    lips: '#B93A3E',
    iris: '#5B4A35',
    ...own,
  };
  // Draws the shape twice: first in the ground colour, then with the brocade, whose gaps would
  // otherwise show whatever lies behind. The second pass also adds the outline.
  const woven = (d: string) => path(d, cloth[0]) + shape(d, 'url(#brocade)');
  const coat =
    mirrored(woven('M66 80C112 92 138 140 150 230L104 320L92 150Z')) +
    woven('M-18 60C-60 66-88 84-98 118L-104 300H104L98 118C88 84 60 66 18 60Z') +
    mirrored(line('M60 108C66 150 62 220 56 290', LINE, 1.8));
  // The + signs bind tighter than &&, so an empty held leaves out the whole arm, shadow and hand
  // included, as for '5-3'. The object lies over the sleeve but under the hand, so the fingers
  // seem to close around it.
  const arm =
    held &&
    path(SLEEVE, LINE, 'opacity="0.3" transform="translate(-7 7)"') +
      woven(SLEEVE) +
      held +
      shape('M82 128L46 152L42 142L76 118Z', GOLD) +
      beads('M48 145L76 126', PEARL, 4, 7) +
      shape('M46 138C40 126 46 114 56 112C66 110 76 114 74 120Z', look.skin) +
      line('M50 122L60 117M50 129L62 121', LINE, 1.6);
  // For men the rank decides the collar: a jack gets gold with beads, a king gets fur with hair
  // strokes and three clasps, 22 apart.
  const front = isWoman
    ? shape(
        'M-20 50C-44 62-58 78-60 96C-30 124 30 124 60 96C58 78 44 62 20 50C10 62-10 62-20 50Z',
        cloth[1],
      ) +
      pearls('M-54 94C-28 116 28 116 54 94', PEARL, LINE, 5) +
      pearls('M-38 76C-20 92 20 92 38 76', PEARL, LINE, 4.6) +
      beads('M-46 85C-24 104 24 104 46 85', INKS[3], 4, 9) +
      shape('M-9 112H9V300H-9Z', GOLD) +
      beads('M0 122V300', PEARL, 5, 13)
    : shape(
        'M-26 46C-50 58-78 70-90 92C-60 104-30 112-13 140V300H13V140C30 112 60 104 90 92C78 70 50 58 26 46C12 66-12 66-26 46Z',
        face === 4 ? GOLD : SABLE,
      ) +
      (face === 4
        ? beads('M-74 88C-44 98-20 110-4 132M74 88C44 98 20 110 4 132', INKS[3], 4, 9) +
          beads('M0 146V300', PEARL, 5, 13)
        : mirrored(line('M34 66L30 76M50 74L44 84M66 82L58 92M26 84L22 94M38 92L32 100', '#7A5540', 2)) +
          [150, 172, 194]
            .map(
              (y) =>
                line(`M-34 ${y}H34`, GOLD, 4.5) +
                circle(0, y, 4.5, PEARL, `stroke="${LINE}" stroke-width="1.2"`),
            )
            .join(''));
  // The neck comes before the collar, which hides its lower end, and the head comes after the arm,
  // so a raised object cannot cover the face. Figures with different cloth use the same pattern
  // id, so one document should hold only one of them.
  return `<defs>${brocade('brocade', cloth[1], cloth[2])}</defs>${behind}${coat}${shape('M-13 30H13V60C6 68-6 68-13 60Z', look.shade)}${front}${arm}${head(look, { beard, isWoman, turn, weight: 1.8, features })}${hat}`;
}

/** A golden ornament for the two corners without rank and suit. */
const filigree =
  line(
    'M0 0C10 24 30 30 40 20C46 12 38 4 32 9C28 13 32 18 36 16M0 0C24 10 30 30 20 40C12 46 4 38 9 32C13 28 18 32 16 36',
    DEEP_GOLD,
    1.8,
  ) + circle(0, 0, 3.4, GOLD);

/** The background of the court cards: the wall of a ballroom. */
const WALL =
  `<rect width="${WIDTH}" height="${HEIGHT}" fill="#F7EEDB"/>` +
  line([42, 86, 130, 174, 218, 262].map((x) => `M${x} -9V${HEIGHT + 9}`).join(''), '#EFE2C6', 16);

/**
 * The flag changes the layout, not the art: true gives small indices and double figures in a
 * frame, false gives large indices and a single figure that fills the card.
 */
export function ball(isOriginal: boolean): Deck {
  function index({ suit, face }: Card): string {
    const ink = INKS[suit];
    return isOriginal
      ? letters('palace', RANKS[face]!, 21, 42, 27, 28, `fill="${ink}"`) + pip(PIPS, suit, 21, 64, 24, ink)
      : letters('palace', RANKS[face]!, 42, 80, 62, 60, `fill="${ink}"`) + pip(PIPS, suit, 42, 125, 52, ink);
  }

  /** A court card like those of old decks: a double figure in a frame. */
  function doubled({ suit, face }: Card): string {
    const seam = `M40 ${HEIGHT / 2}H220`;
    // The clip keeps the upper half of the frame, from y 22 to 22 + 168 = 190. The guest stands at
    // y 100 with scale 0.57, so it is cut at about 90 / 0.57 = 158 in its own units, below the
    // raised hand at 120.
    const half = `<clipPath id="half"><rect x="40" y="22" width="180" height="168"/></clipPath><g clip-path="url(#half)">${WALL}${place(guest(suit, face), 130, 100, 0.57)}</g>`;
    // Three strokes on one line, each thinner than the last, leave borders: 13 under 10.5 shows
    // 1.25 of the outline colour on each side, and 10.5 under 6.5 shows 2 of the suit's ink.
    const sash =
      line(seam, LINE, 13) +
      line(seam, INKS[suit], 10.5) +
      line(seam, GOLD, 6.5) +
      beads(seam, PEARL, 4.4, 8);
    const frame = `<rect x="40" y="22" width="180" height="336" rx="3" fill="none" stroke="${LINE}" stroke-width="2"/><rect x="36" y="18" width="188" height="344" rx="5" fill="none" stroke="${GOLD}" stroke-width="3"/>`;
    // The sash has to follow both halves, because it hides the seam where they meet. The frame
    // then covers the clipped edges.
    return bothWays(half + pip(PIPS, suit, 62, 48, 32, INKS[suit])) + sash + frame;
  }

  function picture({ suit, face }: Card): string {
    // Laid over the figure to keep the index readable. It ends at y 160; the sign of the index,
    // about 52 high around y 125, ends near 151.
    const corner = `<path d="M0 0H82V148Q82 160 70 160H0Z" fill="${PAPER}"/>`;
    return `${WALL}${place(guest(suit, face), 150, 124, 0.94)}${bothWays(corner)}`;
  }

  function number({ suit, face }: Card): string {
    const [spots, across, top, size] = isOriginal ? [SPOTS, 51, 60, 49] : [STEPPED_SPOTS, 40, 42, 42];
    // x counts steps from the middle line, and y is a share of the space between the margins. On a
    // card 380 high with top 60, y 0, 0.5 and 1 land at 60, 190 and 320. Signs below the middle
    // are turned over; one at exactly 0.5 stays upright.
    const signs = spots[face]!.map(([x, y]) =>
      pip(PIPS, suit, 130 + across * x, top + (HEIGHT - 2 * top) * y, size, INKS[suit], y > 0.5 ? 180 : 0),
    );
    // The ornament grows right and down from its origin, so a quarter turn makes it grow left and
    // down, inwards from the top right corner.
    return signs.join('') + (isOriginal ? bothWays(place(filigree, 246, 14, 0.6, 90)) : '');
  }

  function ace({ suit }: Card): string {
    // The rays start at radius 62, so the disc of radius 63 drawn over them hides their feet.
    const rays = around(
      16,
      path('M0-62C7-72 6-84 0-94C-6-84-7-72 0-62Z', GOLD) + line('M12-64C16-72 18-76 17-84', DEEP_GOLD, 1.8),
    );
    // Each smaller disc leaves a ring of the one below. The circle of pearls stops 0.01 short of
    // its start, because an SVG arc whose ends coincide is not drawn.
    const medal =
      rays +
      circle(0, 0, 63, DEEP_GOLD) +
      circle(0, 0, 60, GOLD) +
      pearls('M0-54A54 54 0 1 1-0.01-54', PEARL, LINE, 5.2) +
      circle(0, 0, 47, PAPER, `stroke="${DEEP_GOLD}" stroke-width="2"`);
    // The rays reach radius 94: at 1.05 they span x 31 to 229, at 0.84 only 51 to 209, which
    // leaves room for the large index.
    return (
      place(medal + pip(PIPS, suit, 0, 0, 66, INKS[suit]), 130, 190, isOriginal ? 1.05 : 0.84) +
      bothWays(place(filigree, 246, 14, 0.95, 90))
    );
  }

  function face(card: Card): string {
    const content =
      card.face < 4 ? number(card) : card.face === 7 ? ace(card) : isOriginal ? doubled(card) : picture(card);
    // The index goes on last, above the paper corners that picture lays down.
    return sheet(PAPER, EDGE, content + bothWays(index(card)));
  }

  return { face, back, colors: 80 };
}

/** The back: crimson brocade in a golden frame. */
function back(): string {
  const [ground, thread] = ['#8E1430', '#D9A040'];
  const motif =
    mirrored(
      path('M0-30C18-16 22 4 0 24C7 6 7-12 0-30Z', thread) +
        line('M0 24C16 36 34 28 34 8C34-2 24-4 22 4C21 10 27 12 28 8', thread, 2.6) +
        path('M34 8C44 0 44-12 36-20C30-12 28-2 34 8Z', thread),
    ) + path('M0-30C-4-38-4-46 0-54C4-46 4-38 0-30Z', thread);
  // Holds the upper half only; bothWays adds it again turned round, so the back looks alike from
  // either end. The lowest flowers end near y 188, so the halves do not collide at 190.
  const tiles: string[] = [];
  // Rows climb from y 165 to -19 in steps of 46, and odd rows shift by 36, half a column. Even
  // rows run from x -14 to 274, past both sides of the card, so the pattern has no gaps at the
  // edges.
  for (let row = 0; row < 5; row++)
    for (let column = -2; column <= 2; column++)
      tiles.push(place(motif, 130 + column * 72 + (row % 2 ? 36 : 0), 165 - row * 46, 0.74));
  // The plain border is 14 wide around x 19, so it covers 12 to 26, from the field's edge to the
  // thin gold line. It hides the cut flowers, and the gold lines must follow it.
  return sheet(
    PAPER,
    EDGE,
    `<clipPath id="field"><rect x="12" y="12" width="236" height="356" rx="8"/></clipPath><g clip-path="url(#field)"><rect width="260" height="380" fill="${ground}"/>${bothWays(tiles.join(''))}</g>
<rect x="19" y="19" width="222" height="342" rx="5" fill="none" stroke="${ground}" stroke-width="14"/><rect x="20" y="20" width="220" height="340" rx="5" fill="none" stroke="${thread}" stroke-width="2.5"/><rect x="26" y="26" width="208" height="328" rx="3" fill="none" stroke="${thread}" stroke-width="1.2"/>`,
  );
}

export const deck = ball(false);
