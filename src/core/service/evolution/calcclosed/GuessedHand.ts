import * as CountService from '../../../generator/CountService';
import type { Card } from '../../../model/Card';

/** Ten cards that a hidden hand may have been dealt. */
export interface GuessedHand {
  readonly cards: readonly Card[];
  /** Expected tricks, added up over the suits. */
  readonly weight: number;
}

const HAND_SIZE = 10;

/**
 * Lists the hands of ten cards that can be made from one sequence of each suit. A sequence is a set of cards
 * of one suit. The last suit changes fastest.
 */
export function* combineSequences(
  suits: readonly (readonly (readonly Card[])[])[],
): Generator<GuessedHand, void> {
  const [first, second, third, last] = suits.map((sequences) =>
    unique(sequences).map((cards) => ({ cards, weight: takeMean(cards) })),
  );
  for (const a of first) {
    for (const b of second) {
      for (const c of third) {
        const missing = HAND_SIZE - a.cards.length - b.cards.length - c.cards.length;
        for (const d of last) {
          if (d.cards.length !== missing) continue;
          yield {
            cards: [...a.cards, ...b.cards, ...c.cards, ...d.cards],
            weight: a.weight + b.weight + c.weight + d.weight,
          };
        }
      }
    }
  }
}

const unique = (sequences: readonly (readonly Card[])[]): (readonly Card[])[] => [
  ...new Map(sequences.map((cards) => [cards.join(), cards])).values(),
];

/** Expected tricks of a hand in one suit if the hand itself leads the suit. */
export const takeMean = (cards: readonly Card[]): number => CountService.calc_suit(cards, [], true).take_mean;
