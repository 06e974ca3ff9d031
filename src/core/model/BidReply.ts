import type { Player } from './Player';

interface BidReplyInit {
  readonly is_pass?: boolean;
  readonly is_whist?: boolean;
  readonly is_halfwhist?: boolean;
  readonly is_pass_confirm?: boolean;
  readonly owner?: Player;
}

export type BidReplyValue = 'pass' | 'whist' | 'passconfirm' | 'halfwhist' | 'not_set';

/** A defender's answer to the contract. */
export class BidReply {
  readonly is_pass: boolean;
  readonly is_whist: boolean;
  readonly is_halfwhist: boolean;
  /** Whether the first defender passes again after the second has half-whisted, which ends the deal. */
  readonly is_pass_confirm: boolean;
  readonly owner: Player | undefined;

  constructor(init: BidReplyInit = {}) {
    this.is_pass = init.is_pass ?? false;
    this.is_whist = init.is_whist ?? false;
    this.is_halfwhist = init.is_halfwhist ?? false;
    this.is_pass_confirm = init.is_pass_confirm ?? false;
    this.owner = init.owner;
  }

  static readonly UNSET = new BidReply();

  /** Creates a reply from the text that `serialize` writes. Throws if it is malformed. */
  static create(text: string | null | undefined, owner?: Player): BidReply {
    switch (text) {
      case null:
      case undefined:
      case '':
        return BidReply.UNSET;
      case 'halfwhist':
        return new BidReply({ is_halfwhist: true, owner });
      case 'pass':
        return new BidReply({ is_pass: true, owner });
      case 'passconfirm':
        return new BidReply({ is_pass_confirm: true, owner });
      case 'whist':
        return new BidReply({ is_whist: true, owner });
      default:
        throw new Error(`value \`${text}\` not supported for BidReply construction`);
    }
  }

  /** Whether the defender has answered. A reply only counts if its `owner`, the defender's seat, is known. */
  get is_active(): boolean {
    return this.owner !== undefined && this.value() !== 'not_set';
  }

  value(): BidReplyValue {
    if (this.is_pass) return 'pass';
    if (this.is_whist) return 'whist';
    if (this.is_pass_confirm) return 'passconfirm';
    if (this.is_halfwhist) return 'halfwhist';
    return 'not_set';
  }

  /** Returns the text that stands for this reply in stored deals and messages. */
  serialize(): string {
    const value = this.value();
    return value === 'not_set' ? '' : value;
  }

  toString(): string {
    return this.serialize();
  }
}
