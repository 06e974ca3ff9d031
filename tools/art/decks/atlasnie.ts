/*
 * Draws the cards of a deck as SVG text. `satin` fixes one of two layouts and returns the
 * functions for the faces and the back, which share the paper, inks and suit signs defined here. A
 * face is built in layers: first spots, a court figure or an ace, then the index in two opposite
 * corners, all on the common sheet. Coordinates are drawing units on a card of 260 by 380.
 */
import { bothWays, type Card, type Deck, HEIGHT, sheet, WIDTH } from '../card';
import { engraving } from '../engravings';
import { letters, RANKS } from '../letters';
import { SPOTS, STEPPED_SPOTS } from '../spots';
import { type Pips, pip, type Suit } from '../suits';
import { circle, line, mirrored, path, place, round } from '../svg';

// A classic deck: engraved double figures in a frame, on glossy paper.

const PAPER = '#FCF5E6';
/**
 * Indexed by suit: spades, clubs, diamonds, hearts. `PIPS` and `TURNED` have the same order, so
 * the three must stay in step.
 */
const SIGN_INKS: Readonly<Record<Suit, string>> = ['#2A2320', '#1B6B50', '#D66C1C', '#A41D2A'];
const INKS = {
  gold: '#DDA84A',
  red: '#B9382F',
  blue: '#3E5F7E',
  black: '#33292A',
  line: '#2F2624',
  weight: 6,
};

/** Slender suit signs. The clubs have three separate leaves, and the sides of the diamonds curve inwards. */
const PIPS: Pips = [
  'M0-50C7-33 18-24 29-12C39-2 44 7 41 19C38 32 20 37 6 24C7 36 11 44 20 50H-20C-11 44-7 36-6 24C-20 37-38 32-41 19C-44 7-39-2-29-12C-18-24-7-33 0-50Z',
  'M0-50C13-50 21-40 20-29C19-20 13-14 7-9C12-13 19-17 27-16C38-15 46-6 45 5C44 17 34 25 23 23C14 22 8 15 4 9C5 25 9 41 20 50H-20C-9 41-5 25-4 9C-8 15-14 22-23 23C-34 25-44 17-45 5C-46-6-38-15-27-16C-19-17-12-13-7-9C-13-14-19-20-20-29C-21-40-13-50 0-50Z',
  'M0-50C7-30 19-13 36 0C19 13 7 30 0 50C-7 30-19 13-36 0C-19-13-7-30 0-50Z',
  'M0 50C-6 30-20 18-32 5C-42-6-46-16-44-27C-41-41-24-49-12-42C-5-38-1-31 0-22C1-31 5-38 12-42C24-49 41-41 44-27C46-16 42-6 32 5C20 18 6 30 0 50Z',
];

/** Court figures that are mirrored, so that they don't cover the rank in the corner. */
const TURNED: Readonly<Record<Suit, readonly number[]>> = [[5], [4, 5], [4, 5], [4]];

/**
 * Creates the deck in one of two layouts. The original one has a small index beside a narrower
 * picture; the other has an index about twice as large, and a picture that nearly fills the card
 * and makes room for it in the corners.
 */
export function satin(isOriginal: boolean): Deck {
  // The frame of the court figures. Both variants are centred: 38 + 184 / 2 and 13 + 234 / 2 are
  // 130, half the card's width. The height follows from the margin `y`, giving 320 or 354.
  const field = isOriginal ? { x: 38, y: 30, width: 184 } : { x: 13, y: 13, width: 234 };
  const height = HEIGHT - 2 * field.y;

  function index({ suit, face }: Card): string {
    const [x, size] = isOriginal ? [20, 30] : [41, 66];
    const look = `fill="${SIGN_INKS[suit]}"`;
    return isOriginal
      ? letters('didone', RANKS[face]!, x, 46, size, 28, look) + pip(PIPS, suit, x, 64, 24, SIGN_INKS[suit])
      : letters('didone', RANKS[face]!, x, 86, size, 58, look) + pip(PIPS, suit, x, 118, 50, SIGN_INKS[suit]);
  }

  // Draws jack, queen or king, faces 4 to 6. The figure is stretched from 1300 by 2000 units to
  // the field, for example by 0.18 across and 0.177 down in the large layout.
  function picture({ suit, face }: Card): string {
    const { drawing } = engraving(suit, face, INKS, 'none', true);
    const turned = TURNED[suit].includes(face);
    // Transforms apply from right to left: the mirroring happens first, in the figure's own units,
    // where x becomes 1300 - x and so stays inside the figure.
    const figure = `<g transform="translate(${field.x} ${field.y}) scale(${field.width / 1300} ${height / 2000})${turned ? ' matrix(-1 0 0 1 1300 0)' : ''}">${drawing}</g>`;
    // The tag is left open because it is used twice: as the clipping shape, and with a stroke as
    // the visible frame.
    const frame = `<rect x="${field.x}" y="${field.y}" width="${field.width}" height="${height}"`;
    // Lies above the figure. In the large layout, it is a patch of paper that clears the corner
    // for the index, with a line along its inner sides.
    const corner = isOriginal
      ? pip(PIPS, suit, field.x + 32, field.y + 36, 50, SIGN_INKS[suit])
      : `<path d="M0 0H76V138Q76 148 66 148H0Z" fill="${PAPER}"/>${line('M76 13V138Q76 148 66 148H13', INKS.line, 2)}`;
    return `<clipPath id="field">${frame}/></clipPath><g clip-path="url(#field)">${figure}</g>${frame} fill="none" stroke="${INKS.line}" stroke-width="2"/>${bothWays(corner)}`;
  }

  function number({ suit, face }: Card): string {
    // Spots are given relative to the card: x in steps of `across` from the middle, y as a
    // fraction of the height between the margins. In the original layout, y = 0 is at 60 and y = 1
    // at 320. Signs below the middle are upside down; one at exactly 0.5 stays upright.
    const [spots, across, top, size] = isOriginal ? [SPOTS, 52, 60, 51] : [STEPPED_SPOTS, 40, 42, 42];
    return spots[face]!.map(([x, y]) =>
      pip(
        PIPS,
        suit,
        130 + across * x,
        top + (HEIGHT - 2 * top) * y,
        size,
        SIGN_INKS[suit],
        y > 0.5 ? 180 : 0,
      ),
    ).join('');
  }

  function face(card: Card): string {
    const content =
      card.face < 4
        ? number(card)
        : card.face === 7
          ? place(ace(card.suit), WIDTH / 2, HEIGHT / 2, isOriginal ? 1.4 : 0.98)
          : picture(card);
    // The index has to come last, or the paper patch of a court card would hide it.
    return sheet(PAPER, '#A99C86', content + bothWays(index(card)));
  }

  return { face, back, colors: 64 };
}

/** The ace: the suit sign in a wreath of fine lines. */
function ace(suit: Suit): string {
  // Everything here is drawn around the origin; `face` moves the ace to the middle of the card and
  // scales it.
  const color = SIGN_INKS[suit];
  const sprig = line('M0 74C26 74 50 58 62 30C70 10 68-14 58-32', INKS.gold, 2.4);
  // Position and direction of five pairs of leaves along the right sprig. The two leaves of a pair
  // are 100 degrees apart, and the left half of the wreath comes from mirroring.
  const leaves = [
    [20, 71, 60],
    [40, 58, 40],
    [56, 38, 22],
    [65, 14, 2],
    [64, -12, -14],
  ].map(
    ([x, y, turn]) =>
      place(path('M0 0C-9-7-9-18 0-27C9-18 9-7 0 0Z', INKS.gold), x!, y!, 0.8, turn! - 40) +
      place(path('M0 0C-9-7-9-18 0-27C9-18 9-7 0 0Z', INKS.gold), x!, y!, 0.8, turn! + 60),
  );
  return mirrored(sprig + leaves.join('')) + place(path(PIPS[suit], color), 0, 6, 0.94);
}

/** The back: fine geometric rosettes in one shade of red. */
function back(): string {
  // The radius swings between `inner` and `outer` as the angle grows. `petals` is odd, so one turn
  // ends in the middle of a wave: with 100, 62 and 25, the radius is 100 at 0 degrees but 62 at
  // 360. The line closes after two turns, hence 721 points, one per degree.
  const rosette = (outer: number, inner: number, petals: number) => {
    const points = Array.from({ length: 721 }, (_, index) => {
      const angle = (index * Math.PI) / 180;
      const radius = (outer + inner) / 2 + ((outer - inner) / 2) * Math.cos((petals / 2) * angle);
      return `${round(radius * Math.cos(angle))} ${round(radius * Math.sin(angle))}`;
    });
    return line(`M${points.join('L')}Z`, PAPER, 1.5);
  };
  // Three rosettes whose rings overlap, so that their lines cross and form a finer pattern.
  const middle = [
    [100, 62, 25],
    [92, 30, 17],
    [58, 14, 13],
  ].map(([outer, inner, petals]) => rosette(outer!, inner!, petals!));
  const corner = rosette(46, 14, 13) + circle(0, 0, 7, PAPER);
  const corners = [
    [20, 20],
    [240, 20],
    [20, 360],
    [240, 360],
    [130, 20],
    [130, 360],
    [20, 190],
    [240, 190],
  ];
  // The order of the layers matters. The side rosettes reach to within 64 units of the centre, so
  // a plain disc of radius 104 covers their ends before the middle is drawn. The clipping cuts off
  // what the outer rosettes have beyond the field.
  return sheet(
    PAPER,
    '#A99C86',
    `<clipPath id="field"><rect x="14" y="14" width="232" height="352" rx="6"/></clipPath><g clip-path="url(#field)"><rect width="260" height="380" fill="#A63A33"/>
${corners.map(([x, y]) => place(corner, x!, y!)).join('')}${place(circle(0, 0, 104, '#A63A33') + middle.join('') + circle(0, 0, 10, PAPER), 130, 190)}</g>
<rect x="19" y="19" width="222" height="342" rx="4" fill="none" stroke="${PAPER}" stroke-width="2"/>`,
  );
}

export const deck = satin(false);
