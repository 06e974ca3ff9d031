import * as LangUtils from '../utils/LangUtils';
import { roundTo } from '../utils/NumberUtils';
import { Card } from './Card';

interface DropInit {
  readonly cards: readonly Card[];
  readonly weight?: number;
  readonly misere_force?: boolean;
  readonly suit_maxed?: boolean;
}

/** The two cards that the declarer lays away after taking the talon. */
export class Drop {
  /** Two cards, or none. */
  readonly cards: readonly Card[];
  /** What the choice of the drop gave this candidate; -1 when it was not weighed. */
  readonly weight: number;
  /** The rules of misère must keep this candidate. */
  readonly misere_force: boolean;
  /** A dropped card's suit is as good as it can be. */
  readonly suit_maxed: boolean;

  constructor({ cards, weight = -1, misere_force = false, suit_maxed = false }: DropInit) {
    this.cards = cards;
    this.weight = weight;
    this.misere_force = misere_force;
    this.suit_maxed = suit_maxed;
  }

  /** Throws unless there are two cards or none. */
  static create(cards: readonly Card[]): Drop;
  static create(cards: readonly Card[] | null | undefined): Drop | undefined;
  static create(cards: readonly Card[] | null | undefined): Drop | undefined {
    if (!cards) return undefined;
    if (cards.length !== 2 && cards.length !== 0) {
      throw new Error(`Drop must have 2 or 0 cards, passed: ${cards.length}`);
    }
    return new Drop({ cards });
  }

  /** The drop as those see it who may not know it. */
  static createDummy(): Drop {
    return new Drop({ cards: [Card.HIDDEN, Card.HIDDEN] });
  }

  get isDummy(): boolean {
    return this.cards.includes(Card.HIDDEN);
  }

  serialize(): Card[] {
    return [...this.cards];
  }

  print(): string {
    return LangUtils.prettyPrintList(this.cards) + (this.weight === -1 ? '' : `(${roundTo(this.weight, 3)})`);
  }

  toString(): string {
    return this.print();
  }
}
