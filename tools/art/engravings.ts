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

function skin(...strokes: number[][]): Tint {
  return { color: SKIN, strokes };
}
function hair(color: string, ...strokes: number[][]): Tint {
  return { color, strokes };
}

/** Where the head of each engraved figure stands, and how its open fields are coloured. */
const FIGURES = {
  'S-J': { head: 730, tints: [skin([800, 330], [1130, 540], [1220, 560, 1220, 650])] },
  'C-J': { head: 660, tints: [skin([550, 330], [420, 200], [140, 560], [40, 530, 40, 640])] },
  'D-J': { head: 650, tints: [skin([600, 400], [845, 190], [855, 235], [120, 560], [40, 600, 40, 710])] },
  'H-J': { head: 620, tints: [skin([750, 200], [1120, 680], [1220, 580, 1230, 700])] },
  'S-Q': {
    head: 470,
    tints: [skin([380, 380], [600, 320], [1050, 790]), hair(BROWN, [340, 20, 390, 60], [440, 10, 540, 60])],
  },
  'C-Q': {
    head: 580,
    tints: [skin([550, 300], [1160, 830], [1190, 800, 1200, 880]), hair(DARK, [430, 20, 650, 20])],
  },
  'D-Q': {
    head: 530,
    tints: [
      skin([420, 350], [655, 195], [1120, 730], [1230, 680, 1200, 770]),
      hair(FAIR, [420, 60, 640, 30]),
    ],
  },
  'H-Q': {
    head: 620,
    tints: [skin([600, 420], [1190, 700], [1230, 670, 1250, 800]), hair(RED, [510, 20, 700, 30])],
  },
  'S-K': {
    head: 790,
    tints: [
      skin([780, 360], [906, 274], [60, 960]),
      hair(DARK, [460, 400, 690, 400], [1000, 300, 1035, 330], [1005, 410, 1040, 440], [395, 490, 430, 480]),
    ],
  },
  'C-K': {
    head: 700,
    tints: [
      skin([630, 350], [540, 274], [1180, 940]),
      hair(BROWN, [790, 350, 930, 350], [423, 327], [423, 425], [830, 505, 1000, 505]),
    ],
  },
  'D-K': { head: 700, tints: [skin([550, 350], [90, 560]), hair(GREY, [740, 350, 970, 350])] },
  'H-K': {
    head: 690,
    tints: [skin([620, 320], [1170, 240]), hair(FAIR, [700, 350, 960, 350], [398, 316], [388, 447])],
  },
} satisfies Record<string, { head: number; tints: Tint[] }>;

/** A court figure with both its halves, coloured, and where its upper head stands across. */
export function engraving(suit: Suit, face: number, inks: Inks, fineLines = false) {
  const name = `${'SCDH'[suit]}-${'JQK'[face - 4]}` as keyof typeof FIGURES;
  const { head, tints } = FIGURES[name];
  const lines = twice(court(name, inks, fineLines), COURT_WIDTH / 2, COURT_HEIGHT / 2);
  const colors = twice(tint(lines, COURT_WIDTH, COURT_HEIGHT, tints), COURT_WIDTH / 2, COURT_HEIGHT / 2);
  return { drawing: colors + lines, head };
}
