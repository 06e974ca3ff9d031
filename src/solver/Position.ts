import { countBits } from '../core/utils/BitUtils';

/**
 * A position to solve. In a set of cards, bit 8 × suit + rank stands for a card (as in `CardSet`). A single
 * card is given as the number of its bit.
 */
export interface Position {
  /** The cards of each seat, including those that it has already played to the current trick. */
  readonly hands: readonly [number, number, number];
  /** The cards of the current trick in the order played, as bit numbers. */
  readonly table: readonly number[];
  /** The trump suit, 0 to 3, or 4 if there is none. */
  readonly trump: number;
  /** The seat that leads the current trick. */
  readonly leader: number;
  /** The seat whose tricks are counted. */
  readonly player: number;
  /** Whether the player wants as few tricks as possible, as in a misère. The others want the opposite. */
  readonly avoids: boolean;
}

/** Number of digits in the text form of a position: see `parsePosition`. */
const LENGTH = 56;
/** How many digits of a position's text form stand for cards. */
const CARD_SLOTS = 52;
const HAND = 10;

/** Converts a bit number to the position of the card in the text form: 13 per suit, from the ace down. */
export const longCard = (bit: number): number => 13 * (bit >> 3) + 7 - (bit & 7);

/**
 * Reads a position from its text form, and throws an error that says what is wrong if it is malformed. The
 * text consists of these digits:
 *
 * - 52 for the cards: 13 per suit, from the ace down, although those below the seven don't exist. 0 means
 *   that nobody holds the card. Otherwise the digit is the seat, counted from 1, plus 4 if the card is on the
 *   table.
 * - The trump suit, or 4 for none.
 * - The seat that leads, counted from 1.
 * - The seat whose tricks are counted, also from 1.
 * - 1 if this seat avoids tricks, as in a misère or an all-pass deal, otherwise 0.
 */
export function parsePosition(text: string): Position {
  if (!/^\d*$/.test(text)) throw new Error('A position must only consist of digits');
  if (text.length !== LENGTH) throw new Error(`A position has ${LENGTH} digits, not ${text.length}`);

  const hands: [number, number, number] = [0, 0, 0];
  const laid = [-1, -1, -1];
  for (let slot = 0; slot < CARD_SLOTS; slot++) {
    const digit = Number(text[slot]);
    if (digit === 0) continue;
    const rank = slot % 13;
    if (rank > 7 || digit === 4 || digit > 7) throw new Error(`Digit ${slot + 1} cannot be ${digit}`);
    const seat = (digit & 3) - 1;
    const card = 8 * Math.floor(slot / 13) + 7 - rank;
    hands[seat]! |= 1 << card;
    if (digit < 4) continue;
    if (laid[seat] !== -1) throw new Error(`Player ${seat} has two cards on the table`);
    laid[seat] = card;
  }

  const trump = readDigit(text, 53, 0, 4);
  const leader = readDigit(text, 54, 1, 3) - 1;
  const player = readDigit(text, 55, 1, 3) - 1;
  const avoids = readDigit(text, 56, 0, 1) === 1;
  checkCounts(hands);
  return { hands, table: orderTable(hands, laid, leader), trump, leader, player, avoids };
}

function readDigit(text: string, place: number, least: number, most: number): number {
  const digit = Number(text[place - 1]);
  if (digit < least || digit > most)
    throw new Error(`Digit ${place} must be ${least} to ${most}, not ${digit}`);
  return digit;
}

function checkCounts(hands: readonly number[]): void {
  const counts = hands.map(countBits);
  const most = Math.max(...counts);
  if (most > HAND) throw new Error(`A hand holds at most ${HAND} cards, not ${most}`);
  if (counts.some((count) => count !== 0 && count !== most)) {
    throw new Error(`The hands hold ${counts.join(', ')} cards. Their number must be equal or 0`);
  }
}

/** Puts the cards on the table in the order played. A seat without cards doesn't take part. */
function orderTable(hands: readonly number[], laid: readonly number[], leader: number): number[] {
  const seats = [leader, (leader + 1) % 3, (leader + 2) % 3].filter((seat) => hands[seat] !== 0);
  const cards = seats.map((seat) => laid[seat]!);
  const count = cards.filter((card) => card !== -1).length;
  if (cards.slice(0, count).includes(-1))
    throw new Error('The cards on the table must begin with that of the leader');
  if (count > 0 && count === seats.length) throw new Error('The trick on the table is complete');
  return cards.slice(0, count);
}
