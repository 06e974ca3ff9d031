import type { Position } from './Position';

const KEEP = new Int32Array(32);
const MOVE = new Int32Array(32);
for (let card = 0; card < 32; card++) {
  const suit = 0xff << (card & 24);
  const below = (1 << card) - 1;
  KEEP[card] = ~suit | (suit & below);
  MOVE[card] = suit & ~below & (0x7f << (card & 24));
}

const SIZE_BITS = 15;
const table = new Int32Array(4 << SIZE_BITS);

let trumpFloor = 32;
let avoids = false;
let context = 0;
export const counts = { nodes: 0 };

const top = (cards: number): number => 31 - Math.clz32(cards);
const squeeze = (hand: number, card: number): number => (hand & KEEP[card]!) | ((hand >>> 1) & MOVE[card]!);

function legal(hand: number, led: number): number {
  const same = hand & (0xff << (led & 24));
  if (same !== 0) return same;
  if (trumpFloor === 24) {
    const trumps = hand & 0xff000000;
    if (trumps !== 0) return trumps;
  }
  return hand;
}

const beats = (y: number, x: number): boolean => y > x && ((y ^ x) < 8 || y >= trumpFloor);

function lead(a: number, b: number, c: number, d: number, left: number, need: number): boolean {
  if (need <= 0) return true;
  if (need > left) return false;
  counts.nodes++;
  const k1 = a | c;
  const k2 = b | c;
  const h = Math.imul(k1, 0x9e3779b1) ^ Math.imul(k2, 0x85ebca6b) ^ (d * 0x27d4eb2f);
  const slot = ((h ^ (h >>> 15)) & ((1 << SIZE_BITS) - 1)) << 2;
  const tag = (context << 2) | d;
  let low = 0;
  let high = left;
  if (table[slot] === k1 && table[slot + 1] === k2 && table[slot + 2]! >>> 8 === tag) {
    const v = table[slot + 2]!;
    low = v & 15;
    high = (v >> 4) & 15;
    if (need <= low) return true;
    if (need > high) return false;
  }
  const wants = (d === 0) !== avoids;
  let result = !wants;
  for (let moves = a & ~((a << 1) & 0xfefefefe); moves !== 0; moves &= moves - 1) {
    const x = top(moves & -moves);
    if (second(a, b, c, d, left, need, x) === wants) {
      result = wants;
      break;
    }
  }
  if (result) low = need;
  else high = need - 1;
  table[slot] = k1;
  table[slot + 1] = k2;
  table[slot + 2] = (tag << 8) | (high << 4) | low;
  return result;
}

function second(a: number, b: number, c: number, d: number, left: number, need: number, x: number): boolean {
  if (b === 0) return third(a, b, c, d, left, need, x, x);
  const wants = (d === 1) !== avoids;
  const cards = legal(b, x);
  for (let moves = cards & ~((cards << 1) & 0xfefefefe); moves !== 0; moves &= moves - 1) {
    const y = top(moves & -moves);
    if (third(a, b, c, d, left, need, x, y) === wants) return wants;
  }
  return !wants;
}

function third(
  a: number,
  b: number,
  c: number,
  d: number,
  left: number,
  need: number,
  x: number,
  y: number,
): boolean {
  if (c === 0) return finish(a, b, c, d, left, need, x, y, x);
  const wants = (d === 2) !== avoids;
  const cards = legal(c, x);
  for (let moves = cards & ~((cards << 1) & 0xfefefefe); moves !== 0; moves &= moves - 1) {
    const z = top(moves & -moves);
    if (finish(a, b, c, d, left, need, x, y, z) === wants) return wants;
  }
  return !wants;
}

function finish(
  a: number,
  b: number,
  c: number,
  d: number,
  left: number,
  need: number,
  x: number,
  y: number,
  z: number,
): boolean {
  // From the highest down, so that a removal moves no card that is still to go.
  const high = Math.max(x, y, z);
  const low = Math.min(x, y, z);
  const middle = x + y + z - high - low;
  a = squeeze(a, high);
  b = squeeze(b, high);
  c = squeeze(c, high);
  if (middle !== high) {
    a = squeeze(a, middle);
    b = squeeze(b, middle);
    c = squeeze(c, middle);
  }
  if (low !== middle) {
    a = squeeze(a, low);
    b = squeeze(b, low);
    c = squeeze(c, low);
  }
  const best = beats(y, x) ? y : x;
  if (beats(z, best)) return lead(c, a, b, d === 2 ? 0 : d + 1, left - 1, d === 2 ? need - 1 : need);
  if (best === y && y !== x) return lead(b, c, a, d === 0 ? 2 : d - 1, left - 1, d === 1 ? need - 1 : need);
  return lead(a, b, c, d, left - 1, d === 0 ? need - 1 : need);
}

/** Plain for now. */
export function search(p: Position): { card: number; tricks: number; left: number; nodes: number } {
  counts.nodes = 0;
  const all = p.hands[0] | p.hands[1] | p.hands[2];
  if (all === 0) return { card: -1, tricks: 0, left: 0, nodes: 0 };
  // Trumps become the last suit.
  const swap = (hand: number): number => {
    if (p.trump > 2) return hand;
    const s = 8 * p.trump;
    const t = (hand >>> s) & 255;
    const last = hand >>> 24;
    return (hand & ~(0xff << s) & 0xffffff) | (last << s) | (t << 24);
  };
  const swapCard = (card: number): number => {
    const suit = card >> 3;
    if (p.trump > 2) return card;
    return suit === 3 ? p.trump * 8 + (card & 7) : suit === p.trump ? 24 + (card & 7) : card;
  };
  const hands = p.hands.map(swap);
  const gone = ~swap(all);
  const pack = (card: number): number => {
    let r = card;
    for (let below = card - 1; below >= (card & 24); below--) if ((gone >>> below) & 1) r--;
    return r;
  };
  for (let card = 31; card >= 0; card--)
    if ((gone >>> card) & 1) for (let s = 0; s < 3; s++) hands[s] = squeeze(hands[s]!, card);

  let leader = p.leader;
  while (hands[leader] === 0) leader = (leader + 1) % 3;
  const a = hands[leader]!;
  const b = hands[(leader + 1) % 3]!;
  const c = hands[(leader + 2) % 3]!;
  const d = (p.player - leader + 3) % 3;
  const played = p.table.map((card) => pack(swapCard(card)));
  let left = 0;
  for (let r = a; r !== 0; r &= r - 1) left++;

  trumpFloor = p.trump < 4 ? 24 : 32;
  avoids = p.avoids;
  context = (p.trump < 4 ? 1 : 0) | (p.avoids ? 2 : 0) | 4;

  const order = [0, 1, 2].filter((i) => [a, b, c][i] !== 0);
  const mover = order[played.length]!;
  const hand = [a, b, c][mover]!;
  const cards = played.length === 0 ? hand : legal(hand, played[0]!);
  const ask = (card: number, need: number): boolean => {
    const [x, y, z] = [...played, card];
    if (order.length === 1) return finish(a, b, c, d, left, need, x!, x!, x!);
    if (y === undefined) return second(a, b, c, d, left, need, x!);
    if (b === 0) return finish(a, b, c, d, left, need, x!, x!, y);
    if (z === undefined) return third(a, b, c, d, left, need, x!, y);
    return finish(a, b, c, d, left, need, x!, y, z);
  };
  const wants = (mover === d) !== avoids;
  let tricks = wants ? -1 : 99;
  let best = -1;
  for (let card = 0; card < 32; card++) {
    if (!((cards >>> card) & 1)) continue;
    let value = 0;
    while (value < left && ask(card, value + 1)) value++;
    if (wants ? value > tricks : value < tricks) {
      tricks = value;
      best = card;
    }
  }
  // Back to a real card.
  for (let card = 0; card < 32; card++)
    if ((all >>> card) & 1 && pack(swapCard(card)) === best)
      return { card, tricks, left, nodes: counts.nodes };
  throw new Error('no card');
}
