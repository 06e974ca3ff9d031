import { countBits } from '../utils/BitUtils';

/*
 * Plays out a single suit among three hands, as if there were no other cards, to find out how many tricks the
 * first hand (the holder) takes. It tries all lines of play, as in chess: the holder picks the best for
 * itself, and both others pick the worst for the holder. Lines that can't change the result any more are
 * skipped (alpha-beta search). A suit has eight cards, so this takes a fraction of a millisecond.
 */

/** The result of playing out one suit, for the hand whose tricks are counted. */
export interface SuitPlay {
  readonly tricks: number;
  /** The card led to the first trick in the best line of play. `undefined` if nothing was played. */
  readonly firstMoveCard?: number;
}

/** Stands for the card of a seat that is out of the suit. */
const NO_CARD = -1;

/**
 * A position in the search. In each of the three hands `own`, `next` and `last`, bit n is set until the
 * hand's n-th card is played.
 */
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
 * Plays out one suit and counts the tricks of one hand, the holder. `own` are the holder's cards, `next` and
 * `last` those of the hands after it. Cards are any numbers, and the higher one wins. If `isFirst`, the
 * holder leads, otherwise the next hand does. If `isTake`, the holder wants as many tricks as possible,
 * otherwise as few as possible.
 *
 * If several lines of play are equally good, the result is the first one found. So the order of the cards can
 * change it.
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
  /**
   * The results of complete lines of play. The key is the value that `#value` gives to a line. If several
   * lines have the same value, only the first one is kept.
   */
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

  /**
   * Rates a position for the holder, the hand whose tricks are counted. Higher is better, even if the holder
   * avoids tricks.
   */
  #value(position: Position, alpha: number, beta: number): number {
    const seat = (position.leader + position.table.length) % 3;
    const hand = seat === 0 ? position.own : seat === 1 ? position.next : position.last;
    const isHolder = seat === 0;
    let best = isHolder ? -Infinity : Infinity;

    // If the hand is out of the suit, the loop runs once and plays `NO_CARD`.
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

  /**
   * Returns the hand that leads the next trick. Usually this is the winner of the last one. There are two
   * exceptions:
   *
   * - If the holder (the hand whose tricks are counted) wants tricks and has more cards left than the
   *   opponent who won, the holder leads.
   * - If the holder avoids tricks and the opponent who won has no cards left, the other opponent leads.
   */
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

  /**
   * Returns the result of a complete line of play. If only the holder (the hand whose tricks are counted) has
   * cards left, each of them takes a trick. But a holder who avoids tricks only has to play them when
   * leading.
   */
  #end({ own, leader, tricks, firstMoveCard }: Position): SuitPlay {
    return { tricks: tricks + (this.#isTake || leader === 0 ? countBits(own) : 0), firstMoveCard };
  }
}

const isOver = ({ own, next, last }: Position) => own === 0 || (next | last) === 0;
