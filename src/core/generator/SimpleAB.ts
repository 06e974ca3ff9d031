import { countBits } from '../utils/BitUtils';

/** How a suit, played out between three hands, ends for the first of them. */
export interface SuitPlay {
  readonly tricks: number;
  /** The card that leads the first trick on the way there; none when there was nothing to play. */
  readonly firstMoveCard?: number;
}

/** What a seat without a card of the suit plays. */
const NO_CARD = -1;

/** The remaining cards of each hand are a set of bits: places in the hand's list. */
interface Position {
  readonly own: number;
  readonly next: number;
  readonly last: number;
  readonly leader: number;
  readonly table: readonly number[];
  readonly tricks: number;
  readonly firstMoveCard: number;
}

/**
 * Plays out one suit, any numbers of which the higher beats the lower. The holder or the seat after him leads.
 * He takes as many tricks as he can, or as few as he can, and both others work against him. Of several ways that
 * are worth the same the first one found counts: the order of the cards may change the answer.
 */
export function calc(
  own: readonly number[],
  next: readonly number[],
  last: readonly number[],
  isFirst: boolean,
  isTake: boolean,
): SuitPlay {
  if (own.length === 0) return { tricks: 0 };
  if (next.length === 0 && last.length === 0) return { tricks: own.length };
  return new Search([own, next, last], isTake).run(isFirst ? 0 : 1);
}

class Search {
  readonly #cards: readonly (readonly number[])[];
  readonly #isTake: boolean;
  /** The first end found of each value. */
  readonly #ends = new Map<number, SuitPlay>();

  constructor(cards: readonly (readonly number[])[], isTake: boolean) {
    this.#cards = cards;
    this.#isTake = isTake;
  }

  run(leader: number): SuitPlay {
    const [own, next, last] = this.#cards.map((cards) => (1 << cards.length) - 1);
    const start = { own, next, last, leader, table: [], tricks: 0, firstMoveCard: NO_CARD };
    return this.#ends.get(this.#value(start, -Infinity, Infinity))!;
  }

  #value(position: Position, alpha: number, beta: number): number {
    const seat = (position.leader + position.table.length) % 3;
    const hand = seat === 0 ? position.own : seat === 1 ? position.next : position.last;
    const isHolder = seat === 0;
    let best = isHolder ? -Infinity : Infinity;

    // An empty hand takes part once, without a card.
    for (let rest = hand || 1, place = 0; rest > 0; rest >>= 1, place++) {
      if ((rest & 1) === 0) continue;
      const child = this.#play(
        position,
        seat,
        hand === 0 ? NO_CARD : this.#cards[seat][place],
        hand & (1 << place),
      );
      const isEnd = child.table.length === 0 && isOver(child);
      const value = isEnd ? this.#endValue(child) : this.#value(child, alpha, beta);
      if (isHolder) {
        best = Math.max(best, value);
        alpha = Math.max(alpha, best);
      } else {
        best = Math.min(best, value);
        beta = Math.min(beta, best);
      }
      if (alpha >= beta) break;
      if (isEnd && !this.#ends.has(best)) this.#ends.set(best, this.#end(child));
    }
    return best;
  }

  #play(position: Position, seat: number, card: number, bit: number): Position {
    const own = seat === 0 ? position.own ^ bit : position.own;
    const next = seat === 1 ? position.next ^ bit : position.next;
    const last = seat === 2 ? position.last ^ bit : position.last;
    const table = [...position.table, card];
    const { tricks, firstMoveCard } = position;
    if (table.length < 3) return { own, next, last, leader: position.leader, table, tricks, firstMoveCard };

    const winner = (position.leader + table.indexOf(Math.max(...table))) % 3;
    return {
      own,
      next,
      last,
      leader: this.#leader(winner, own, next, last),
      table: [],
      tricks: winner === 0 ? tricks + 1 : tricks,
      firstMoveCard: firstMoveCard === NO_CARD ? table[0] : firstMoveCard,
    };
  }

  /** The winner of a trick leads the next one, unless his cards run out. */
  #leader(winner: number, own: number, next: number, last: number): number {
    if (this.#isTake) {
      const isShort = winner !== 0 && countBits(winner === 1 ? next : last) < countBits(own);
      return isShort ? 0 : winner;
    }
    const leader = winner === 2 && last === 0 ? 1 : winner;
    return leader === 1 && next === 0 ? 2 : leader;
  }

  #endValue({ own, tricks }: Position): number {
    return this.#isTake ? tricks : countBits(own) - tricks;
  }

  /** The holder's last cards win when he takes tricks, and when he cannot help leading them. */
  #end({ own, leader, tricks, firstMoveCard }: Position): SuitPlay {
    return { tricks: tricks + (this.#isTake || leader === 0 ? countBits(own) : 0), firstMoveCard };
  }
}

const isOver = ({ own, next, last }: Position) => own === 0 || (next | last) === 0;
