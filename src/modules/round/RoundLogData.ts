import type { Bid } from '../../core/model/Bid';
import type { BidReply } from '../../core/model/BidReply';
import type { Card } from '../../core/model/Card';
import type { Drop } from '../../core/model/Drop';
import type { Offer } from '../../core/model/Offer';
import type { Player } from '../../core/model/Player';
import type { Suit } from '../../core/model/Suit';
import type { Turn } from '../../core/model/Turn';
import type { BySide } from '../game/BySide';
import type { Side } from '../game/Side';

/** Cards by suit, with the suits in the user's order. The list of a suit may be empty. */
export type CardsBySuit = ReadonlyMap<Suit, readonly Card[]>;

/**
 * Everything that the user may know about a deal, for the deal's log. The talon has a side, too: the one that
 * doesn't play in this deal.
 */
export interface RoundLogData {
  readonly numPlayers: number;
  readonly name: BySide<string>;
  /** How the deal has changed everybody's score. `undefined` until it is over, and in a replay. */
  readonly scoresBySide?: BySide<number>;
  readonly playerToSide: (player: Player) => Side | undefined;
  /**
   * What it would mean for this deal if everybody passed: its position in the series of all-pass deals and
   * the factor for the scores, as in "3, x2".
   */
  readonly passLabel: string;
  /** The order of the columns: the talon, the first hand, and the seats after it. */
  readonly playersOrder: readonly Player[];
  readonly hand: BySide<CardsBySuit | undefined>;
  readonly isBothWhist: boolean;
  readonly isOpen: boolean;
  /** The latest bid of each side. */
  readonly trade: BySide<Bid | undefined>;
  readonly trade_highest: BySide<Bid | undefined>;
  /** The contract. */
  readonly bid: Bid;
  readonly start_bid: Bid;
  readonly trade_reply: BySide<BidReply | undefined>;
  readonly drop?: Drop;
  readonly trick: BySide<number>;
  readonly offers: readonly Offer[];
  /**
   * The tricks in order. If an offer ended the deal before the first card of a trick, that trick is
   * `undefined`.
   */
  readonly turns: readonly (Turn | undefined)[];
}
