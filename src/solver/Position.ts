import { countBits } from '../core/utils/BitUtils';

/** A deal to be solved, as cards in sets: bit 8 × suit + face stands for a card, the seven being face 0. */
export interface Position {
  /** What each seat holds, the cards on the table included. */
  readonly hands: readonly [number, number, number];
  /** The cards of the open trick in the order played, as bit numbers. */
  readonly table: readonly number[];
  /** 0 to 3, or 4 for none. */
  readonly trump: number;
  /** The seat that leads the open trick. */
  readonly leader: number;
  /** The seat whose tricks are counted. */
  readonly player: number;
  /** The player tries to take as few tricks as he can, the others to give him as many. */
  readonly avoids: boolean;
}

const LENGTH = 56;
const CARD_SLOTS = 52;
const HAND = 10;

/** The solver's number of a card: 13 for each suit, the ace first. */
export const longCard = (bit: number): number => 13 * (bit >> 3) + 7 - (bit & 7);

/** Reads a position text; throws an error that names what is wrong with it. */
export function parsePosition(text: string): Position {
  if (!/^\d*$/.test(text)) throw new Error('A position has digits only');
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
    throw new Error(`The hands hold ${counts.join(', ')} cards; those in play must hold equally many`);
  }
}

/** The trick goes round from its leader; a seat without cards sits out. */
function orderTable(hands: readonly number[], laid: readonly number[], leader: number): number[] {
  const seats = [leader, (leader + 1) % 3, (leader + 2) % 3].filter((seat) => hands[seat] !== 0);
  const cards = seats.map((seat) => laid[seat]!);
  const count = cards.filter((card) => card !== -1).length;
  if (cards.slice(0, count).includes(-1)) throw new Error('The cards on the table do not follow the leader');
  if (count > 0 && count === seats.length) throw new Error('The trick on the table is complete');
  return cards.slice(0, count);
}
