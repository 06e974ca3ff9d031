import { COURT_HEIGHT, COURT_WIDTH, court, type Inks } from './courts';
import type { Suit } from './suits';
import { twice } from './svg';
import { type Tint, tint } from './tints';

const SKIN = '#F8DCC0';
const FAIR = '#F3CC7A';
const BROWN = '#A9683C';
const GREY = '#C9CDD2';
const DARK = '#6B4A3A';
const RED = '#C9683A';
const SILK = '#CBD9E8';

function skin(...strokes: number[][]): Tint {
  return { color: SKIN, strokes };
}
/** Colours hair, and clothes that would look empty in white. */
function dyed(color: string, ...strokes: number[][]): Tint {
  return { color, strokes };
}

/**
 * For each court figure: the horizontal position of its head, and the colours of the areas between its lines.
 */
const FIGURES = {
  'S-J': { head: 758, tints: [skin([800, 330], [1130, 540], [1240, 545, 1240, 645])] },
  'C-J': { head: 636, tints: [skin([550, 330], [425, 216, 440, 220], [140, 560], [40, 530, 40, 640])] },
  'D-J': { head: 650, tints: [skin([600, 400], [845, 190], [855, 235], [120, 560], [40, 600, 40, 710])] },
  'H-J': {
    head: 643,
    tints: [skin([750, 200], [682, 455], [1120, 680], [1220, 580, 1230, 700]), dyed(FAIR, [650, 1000])],
  },
  'S-Q': {
    head: 492,
    tints: [
      skin([380, 380], [632, 361], [1050, 790]),
      dyed(BROWN, [340, 20, 390, 60], [440, 10, 540, 60]),
      dyed(SILK, [94, 941], [918, 807]),
    ],
  },
  'C-Q': {
    head: 580,
    tints: [
      skin(
        [550, 300],
        [620, 172, 632, 172],
        [1105, 820, 1140, 790],
        [1225, 772, 1240, 776],
        [1160, 830],
        [1190, 800, 1200, 880],
      ),
      dyed(DARK, [430, 20, 650, 20]),
    ],
  },
  'D-Q': {
    head: 530,
    tints: [
      skin([420, 350], [655, 195], [1120, 730], [1230, 680, 1200, 770], [1250, 700, 1250, 750]),
      dyed(FAIR, [420, 60, 640, 30]),
    ],
  },
  'H-Q': {
    head: 620,
    tints: [skin([600, 420], [1190, 700], [1230, 670, 1250, 800]), dyed(RED, [510, 20, 700, 30])],
  },
  'S-K': {
    head: 790,
    tints: [
      skin([780, 360], [945, 283, 970, 290], [62, 945, 50, 1060], [143, 992]),
      dyed(
        DARK,
        [460, 400, 690, 400],
        [1000, 300, 1035, 330],
        [1003, 312, 1003, 330],
        [1005, 395, 1045, 455],
        [395, 490, 430, 480],
      ),
    ],
  },
  'C-K': {
    head: 680,
    tints: [
      skin([630, 350], [540, 274], [1180, 940], [1228, 915, 1228, 1020]),
      dyed(
        BROWN,
        [790, 350, 930, 350],
        [423, 327],
        [440, 345, 448, 310],
        [423, 425],
        [432, 405, 445, 430],
        [755, 440, 770, 520],
        [830, 505, 1015, 505],
      ),
    ],
  },
  'D-K': {
    head: 692,
    tints: [skin([550, 350], [90, 560]), dyed(GREY, [740, 350, 970, 350]), dyed(FAIR, [640, 1000])],
  },
  'H-K': {
    head: 665,
    tints: [
      skin([620, 320], [1170, 240], [1130, 185, 1225, 195], [363, 840], [480, 806, 480, 884]),
      dyed(FAIR, [700, 350, 960, 350], [398, 316], [388, 447], [420, 415], [400, 510, 460, 540]),
      { color: 'none', strokes: [[1010, 420]] },
    ],
  },
} satisfies Record<string, { head: number; tints: Tint[] }>;

/** Returns the stroke that colours the same place in the lower half of the figure. */
function turned(stroke: readonly number[]): number[] {
  return stroke.map((value, index) => (index % 2 === 0 ? COURT_WIDTH : COURT_HEIGHT) - value);
}

/** Keeps the background around a figure free of colour. */
const GROUND: Tint = {
  color: 'none',
  strokes: [
    [4, 380, 4, 4, 150, 4],
    [COURT_WIDTH - 150, 4, COURT_WIDTH - 4, 4, COURT_WIDTH - 4, 380],
  ],
};

/**
 * Draws both halves of a court figure in colour. Also returns the horizontal position of its upper head.
 * White clothes get the colour `linen`, so that the background doesn't show through.
 */
export function engraving(suit: Suit, face: number, inks: Inks, linen = 'none', fineLines = false) {
  const name = `${'SCDH'[suit]}-${'JQK'[face - 4]}` as keyof typeof FIGURES;
  const { head, tints } = FIGURES[name];
  const [lines, drawing] = [false, fineLines].map((fine) =>
    twice(court(name, inks, fine), COURT_WIDTH / 2, COURT_HEIGHT / 2),
  );
  const both = [...tints, GROUND].map(({ color, strokes }) => ({
    color,
    strokes: [...strokes, ...strokes.map(turned)],
  }));
  const colors = tint(lines!, COURT_WIDTH, COURT_HEIGHT, both, linen);
  return { drawing: colors + drawing, head };
}
