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

/** Cards by suit, in the order in which the user wants his suits; each suit has its list. */
export type CardsBySuit = ReadonlyMap<Suit, readonly Card[]>;

/** All that the user may know of a deal, as its log shows it. By side; the talon has a column too. */
export interface RoundLogData {
  readonly numPlayers: number;
  readonly name: BySide<string>;
  /** What the deal changed; none while it goes on. */
  readonly scoresBySide?: BySide<number>;
  readonly playerToSide: (player: Player) => Side | undefined;
  /** All-pass deals in a row, with the price of the next. */
  readonly passLabel: string;
  /** The columns: the talon's, then the seats from the first hand on. */
  readonly playersOrder: readonly Player[];
  readonly hand: BySide<CardsBySuit | undefined>;
  readonly isBothWhist: boolean;
  readonly isOpen: boolean;
  /** Latest bids. */
  readonly trade: BySide<Bid | undefined>;
  readonly trade_highest: BySide<Bid | undefined>;
  /** The contract. */
  readonly bid: Bid;
  readonly start_bid: Bid;
  readonly trade_reply: BySide<BidReply | undefined>;
  readonly drop?: Drop;
  readonly trick: BySide<number>;
  readonly offers: readonly Offer[];
  /** An empty place stands for a trick of which no card was played. */
  readonly turns: readonly (Turn | undefined)[];
}
