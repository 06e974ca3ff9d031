import type { BidType } from './BidType';
import type { Player } from './Player';
import { Suit } from './Suit';

interface BidInit {
  readonly is_pass?: boolean;
  readonly is_misere?: boolean;
  readonly bs?: Suit;
  readonly bc?: number;
  readonly owner?: Player;
}

const TYPES: Record<number, BidType> = { 6: 'SIX', 7: 'SEVEN', 8: 'EIGHT', 9: 'NINE', 10: 'TEN' };

/** A bid. Also used for the lowest bid allowed in a deal and for its contract. */
export class Bid {
  readonly is_pass: boolean;
  readonly is_misere: boolean;
  /** The suit of the bid, or 4 for no trump. -1 if there is no bid yet. A pass has either 4 or -1. */
  readonly bs: Suit;
  /** The number of tricks, 6 to 10. 0 for a misère, -1 for a pass or if there is no bid yet. */
  readonly bc: number;
  readonly owner: Player | undefined;

  constructor({ is_pass = false, is_misere = false, bs = -1, bc = -1, owner }: BidInit = {}) {
    this.is_pass = is_pass;
    this.is_misere = is_misere;
    this.bs = bs;
    this.bc = bc;
    this.owner = owner;
  }

  static readonly UNSET = new Bid();

  /** Creates a bid from the text that `serialize` writes. Throws if it is malformed. */
  static create(text: string | null | undefined, owner?: Player): Bid {
    if (!text) return Bid.UNSET;
    if (text === 'misere') return Bid.createMisere(owner);
    if (text === 'pass') return Bid.createPass(owner);

    const value = Number.parseInt(text, 10) || 0;
    const bs = Math.floor(value / 100);
    const bc = value % 100;
    if (bc > 10 || bc < 6 || bs < 0 || bs > Suit.NO_TRUMP) {
      throw new Error(`check Bid raw data: bc: ${bc}, bs: ${Suit.toString(bs)}, value: ${text}`);
    }
    return new Bid({ bs, bc, owner });
  }

  static createPass(owner?: Player): Bid {
    return new Bid({ is_pass: true, bs: Suit.NO_TRUMP, owner });
  }

  static createMisere(owner?: Player): Bid {
    return new Bid({ is_misere: true, bs: Suit.NO_TRUMP, bc: 0, owner });
  }

  /**
   * Whether there is a bid. It can be a bid without an `owner`, such as the lowest bid allowed and the
   * contract of an all-pass deal.
   */
  get is_active(): boolean {
    return this.owner !== undefined || this.is_pass || this.is_misere || (this.bs !== -1 && this.bc !== -1);
  }

  get type(): BidType {
    if (!this.is_active) return 'not_set';
    if (this.is_pass) return 'pass';
    if (this.is_misere) return 'misere';
    return TYPES[this.bc] ?? 'not_set';
  }

  /** The text used in stored deals and messages: "006" is six spades, "410" is ten without trump. */
  serialize(): string {
    if (!this.is_active) return '';
    if (this.is_pass) return 'pass';
    if (this.is_misere) return 'misere';
    return `${this.bs}${String(this.bc).padStart(2, '0')}`;
  }

  /** Describes the bid for logs and error messages. */
  print(): string {
    if (!this.is_active) return 'not_set';
    if (this.is_pass) return 'pass';
    if (this.is_misere) return 'misere';
    return `${Suit.toString(this.bs)} ${this.bc}`;
  }

  toString(): string {
    return this.print();
  }
}
