import { Bid } from './Bid';
import { BidReply } from './BidReply';
import type { Card } from './Card';
import type { Convention } from './Convention';
import type { Drop } from './Drop';
import type { Offer } from './Offer';
import type { Player, Seats } from './Player';
import type { RoundPhase } from './RoundPhase';

/** What is known as soon as the cards are dealt. A deal that is played again starts with these values. */
interface DealtFields {
  readonly convention: Convention;
  /** Position of the deal in its game, counted from 0. */
  readonly roundNum: number;
  /** The ten cards dealt to seat 0, or an empty list if they are hidden. The same for seats 1 and 2. */
  readonly player0: readonly Card[];
  readonly player1: readonly Card[];
  readonly player2: readonly Card[];
  /**
   * The cards of the talon, without hidden ones. If all-pass play turns them up, it does so in this order.
   */
  readonly talon: readonly Card[];
  /** The first hand: the seat that bids first and leads to the first trick. */
  readonly first_round: Player;
  /** The lowest bid allowed. It can rise after all-pass deals. */
  readonly start_bid: Bid;
}

/** What has happened since the cards were dealt. */
interface PlayedFields {
  /** All cards played so far, in order. */
  readonly turns: readonly Card[];
  /** Whether the whist is open. `undefined` until that is decided, false in all-pass play. */
  readonly is_phase_open: boolean | undefined;
  /** Whether the talon has been shown and the declarer has taken it. `undefined` before that. */
  readonly is_phase_talon_show: boolean | undefined;
  readonly drop: Drop | undefined;
  /** The latest bid of each seat. */
  readonly trade: Seats<Bid>;
  /** The highest bid of each seat, even if the seat has passed since. */
  readonly trade_highest: Seats<Bid>;
  readonly trade_reply: Seats<BidReply>;
  /**
   * The contract. Its `owner` is the declarer. In an all-pass deal the contract is a pass without an `owner`.
   */
  readonly current_bid: Bid;
  /** All offers made in this deal, oldest first. Only the last one can still be open. */
  readonly offers: readonly Offer[];
  /** The phases in which the user asked for a hint or took back a move. Each is listed once. */
  readonly hints: readonly RoundPhase[];
  /**
   * How many of the remaining tricks each seat got when the user skipped the rest of the deal. Otherwise
   * empty.
   */
  readonly skipRoundTricks: readonly number[];
  /** Whether all hands may be shown, because the deal is over. */
  readonly isCompleteConfirmed: boolean;
  /** False from the moment an offer is made until the vote on it is closed. Otherwise true. */
  readonly is_offer_confirmed: boolean;
}

/** Temporary state of the deal in progress. Stored deals and copies for the bots don't have it. */
interface TransientFields {
  /** Whether this is a placeholder, used where there is no deal. */
  readonly isDummy: boolean;
  /**
   * Whether a complete trick still lies on the table. Online, this is also true while the user has to confirm
   * anything else.
   */
  readonly isLastTurnRequiresConfirm: boolean;
  /** Whether the last card that somebody tried to play was legal. */
  readonly isValidMove: boolean;
  /** For each seat: cards that it can't hold because other players showed them when they made an offer. */
  readonly deal_cards_out: Seats<readonly Card[]>;
}

/** The fields that are stored when a deal is saved or sent. */
export type RecordedFields = DealtFields & PlayedFields;

/** The complete data of a deal. Everything else (see `Round`) is derived from it. */
export interface RoundFields extends DealtFields, PlayedFields, TransientFields {}

/** The data to create a deal from. Only the convention and the first hand are required. */
export type RoundInit = Pick<RoundFields, 'convention' | 'first_round'> & Partial<RoundFields>;

const NO_CARDS: readonly Card[] = [];

const DEALT_DEFAULTS: Omit<DealtFields, 'convention' | 'first_round'> = {
  roundNum: 0,
  player0: NO_CARDS,
  player1: NO_CARDS,
  player2: NO_CARDS,
  talon: NO_CARDS,
  start_bid: Bid.create('006'),
};

const PLAYED_DEFAULTS: PlayedFields = {
  turns: NO_CARDS,
  is_phase_open: undefined,
  is_phase_talon_show: undefined,
  drop: undefined,
  trade: [Bid.UNSET, Bid.UNSET, Bid.UNSET],
  trade_highest: [Bid.UNSET, Bid.UNSET, Bid.UNSET],
  trade_reply: [BidReply.UNSET, BidReply.UNSET, BidReply.UNSET],
  current_bid: Bid.UNSET,
  offers: [],
  hints: [],
  skipRoundTricks: [],
  isCompleteConfirmed: false,
  is_offer_confirmed: true,
};

const TRANSIENT_DEFAULTS: TransientFields = {
  isDummy: false,
  isLastTurnRequiresConfirm: false,
  isValidMove: true,
  deal_cards_out: [NO_CARDS, NO_CARDS, NO_CARDS],
};

const DEFAULTS = { ...DEALT_DEFAULTS, ...PLAYED_DEFAULTS, ...TRANSIENT_DEFAULTS };
const DEFAULT_NAMES = Object.keys(DEFAULTS) as (keyof typeof DEFAULTS)[];

export const RoundFields = {
  /** Fills in the defaults, also for fields that are given as `undefined`. */
  create: (init: RoundInit): RoundFields => {
    const fields: Record<string, unknown> = { ...DEFAULTS, ...init };
    for (const name of DEFAULT_NAMES) if (fields[name] === undefined) fields[name] = DEFAULTS[name];
    return fields as unknown as RoundFields;
  },

  /** Returns the deal as it was before the first bid. */
  initial: (fields: RoundFields): RoundFields => ({ ...fields, ...PLAYED_DEFAULTS, ...TRANSIENT_DEFAULTS }),

  withoutTransient: (fields: RoundFields): RoundFields => ({ ...fields, ...TRANSIENT_DEFAULTS }),
};
