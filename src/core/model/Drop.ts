import * as LangUtils from '../utils/LangUtils';
import { roundTo } from '../utils/NumberUtils';
import { Card } from './Card';

interface DropInit {
  readonly cards: readonly Card[];
  readonly weight?: number;
  readonly misere_force?: boolean;
  readonly suit_maxed?: boolean;
}

/** The two cards that the declarer puts aside after taking the talon, or a pair that a bot considers. */
export class Drop {
  /** The cards of the drop: always two, or none. */
  readonly cards: readonly Card[];
  /** How many tricks this drop costs or, on a misère, saves. -1 unless a bot has estimated it. */
  readonly weight: number;
  /** Whether a bot that plays misère keeps this drop on its shortlist in any case. */
  readonly misere_force: boolean;
  /**
   * Whether one of the cards comes from a suit that can't get any better by dropping cards. Only bots set
   * this.
   */
  readonly suit_maxed: boolean;

  constructor({ cards, weight = -1, misere_force = false, suit_maxed = false }: DropInit) {
    this.cards = cards;
    this.weight = weight;
    this.misere_force = misere_force;
    this.suit_maxed = suit_maxed;
  }

  /** Creates a drop from its cards. Throws unless there are two of them or none. */
  static create(cards: readonly Card[]): Drop;
  static create(cards: readonly Card[] | null | undefined): Drop | undefined;
  static create(cards: readonly Card[] | null | undefined): Drop | undefined {
    if (!cards) return undefined;
    if (cards.length !== 2 && cards.length !== 0) {
      throw new Error(`Drop must have 2 or 0 cards, passed: ${cards.length}`);
    }
    return new Drop({ cards });
  }

  /** Creates a drop with hidden cards, for players who may not see them. */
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
