/*
 * Draws one complete deck as SVG text: the fronts from suit and face numbers, and one back. `face`
 * sends faces 0 to 3 to `number`, 4 to 6 to `portrait` and 7 to `ace`, then lays the corner signs
 * from `index` over the result. Suits are the numbers 0 to 3 and pick entries from the colour
 * tables, so the order inside those tables matters.
 */
import { bothWays, type Card, type Deck, HEIGHT, sheet, WIDTH } from '../card';
import { engraving } from '../engravings';
import { letters, RANKS } from '../letters';
import { STEPPED_SPOTS } from '../spots';
import { pip, ROUND_PIPS, type Suit } from '../suits';
import { around, circle, line, mirrored, path, place } from '../svg';

/**
 * Colours of the suits, which can be told apart at arm's length, even by people who confuse red and green.
 */
export const INKS: Readonly<Record<Suit, string>> = ['#171B26', '#00705A', '#F0641E', '#C00D30'];
const GROUNDS: Readonly<Record<Suit, string>> = ['#D5E1EF', '#D6E8D2', '#FCE3BF', '#FAD6D3'];
const GOLD = '#F2B83B';
const PAPER = '#FFFEFB';
const EDGE = '#A39C8E';

/** The part of a card outside the two corners with rank and suit. */
const WINDOW = 'M84 0V152Q84 164 72 164H0V380H176V228Q176 216 188 216H260V0Z';

function face(card: Card): string {
  const content = card.face < 4 ? number(card) : card.face === 7 ? ace(card) : portrait(card);
  return sheet(PAPER, EDGE, content + bothWays(index(card)));
}

function index({ suit, face: rank }: Card): string {
  const ink = INKS[suit];
  return (
    letters('grotesk', RANKS[rank]!, 43, 84, 70, 66, `fill="${ink}"`) +
    pip(ROUND_PIPS, suit, 43, 126, 58, ink)
  );
}

/**
 * Spots come as fractions of the card: y 0 lands at 44 and y 1 at 336, equally far from the two
 * ends of a card 380 high. Signs below the middle are turned by 180 degrees, while one at exactly
 * 0.5 stays upright.
 */
function number({ suit, face: rank }: Card): string {
  return STEPPED_SPOTS[rank]!.map(([x, y]) =>
    pip(ROUND_PIPS, suit, 130 + 41 * x, 44 + 292 * y, 47, INKS[suit], y > 0.5 ? 180 : 0),
  ).join('');
}

/** The ace: one large suit sign. */
const ace = ({ suit }: Card): string => place(engravedSign(suit), WIDTH / 2, HEIGHT / 2, 1.3);

/** The suit sign with a flower engraved in it, 100 units high and centred at the origin. */
export function engravedSign(suit: Suit): string {
  const flower = mirrored(
    line('M0 34C0 20 4 10 13 8C22 6 27 14 22 19C18 23 12 19 15 15', GOLD, 2.6) +
      line('M0 12C2-2 8-10 16-10C23-10 24-2 18-1', GOLD, 2.6) +
      circle(27, 5, 2, GOLD) +
      circle(22, -17, 1.6, GOLD),
  );
  const bud = path('M0 8C8-3 8-14 0-26C-8-14-8-3 0 8Z', GOLD) + line('M0 34V8', GOLD, 2.6);
  const [y, size] = (
    [
      [4, 0.95],
      [3, 0.6],
      [0, 0.78],
      [-8, 0.95],
    ] as const
  )[suit];
  return `<clipPath id="sign"><path d="${ROUND_PIPS[suit]}"/></clipPath><g clip-path="url(#sign)">${
    path(ROUND_PIPS[suit], INKS[suit]) +
    line(ROUND_PIPS[suit], GOLD, 11) +
    line(ROUND_PIPS[suit], INKS[suit], 8.4)
  }</g>${place(flower + bud, 0, y, size)}`;
}

function portrait({ suit, face: rank }: Card): string {
  const ink = '#1B2130';
  const inks = { gold: GOLD, red: '#D2263C', blue: '#2B5FAE', black: ink, line: ink, weight: 8 };
  const { drawing, head } = engraving(suit, rank, inks, PAPER);
  // Subtracting the scaled `head` puts that x of the engraving at 172, midway between 84 and 260.
  // A head at 200 gives an offset of 102, and 102 + 70 = 172.
  const scale = 0.35;
  return `<clipPath id="window"><path d="${WINDOW}"/></clipPath><g clip-path="url(#window)"><rect width="${WIDTH}" height="${HEIGHT}" fill="${GROUNDS[suit]}"/>${place(drawing, 172 - head * scale, 0, scale)}</g><path d="${WINDOW}" fill="none" stroke="${ink}" stroke-width="3"/>`;
}

/** The back: a lattice of flowers in a frame, and the suits in a ring. It looks the same upside down. */
function back(): string {
  const ground = '#23498F';
  const light = '#F6EBD2';
  const flowerOf = (color: string) => around(4, path('M0 0C6-4 6-12 0-17C-6-12-6-4 0 0Z', color));
  const flower = flowerOf(light) + circle(0, 0, 3, GOLD);
  const lattice: string[] = [];
  for (let row = -5; row <= 5; row++) {
    for (let column = -3; column <= 3; column++) {
      const [x, y] = [column * 31, row * 31];
      // Cells nearer than 82 to the centre stay empty for the medallion of radius 72. Column 2 in
      // row 1 is 69.3 away and is skipped; column 2 in row 2 is 87.7 away and stays.
      if (Math.hypot(x, y) < 82) continue;
      lattice.push((row + column) % 2 === 0 ? place(flower, x, y, 0.8) : circle(x, y, 3.4, GOLD));
    }
  }
  // Items four places apart show the same suit and stand 180 degrees apart, so a half turn maps
  // the ring onto itself.
  const ring = ([0, 3, 1, 2, 0, 3, 1, 2] as const).map((suit, item) =>
    place(pip(ROUND_PIPS, suit, 0, -42, 26, suit < 2 ? ground : INKS[3]), 0, 0, 1, item * 45),
  );
  return sheet(
    light,
    EDGE,
    `<clipPath id="field"><rect x="17" y="17" width="226" height="346" rx="8"/></clipPath>
<rect x="12" y="12" width="236" height="356" rx="10" fill="${ground}"/>
<g clip-path="url(#field)">${place(lattice.join(''), 130, 190)}</g>
<rect x="18" y="18" width="224" height="344" rx="7" fill="none" stroke="${GOLD}" stroke-width="3"/>
${place(circle(0, 0, 72, ground) + circle(0, 0, 66, GOLD) + circle(0, 0, 62, light) + ring.join('') + flowerOf(GOLD), 130, 190)}`,
  );
}

export const deck: Deck = { face, back, colors: 64 };
