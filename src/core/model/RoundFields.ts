import { Bid } from './Bid';
import { BidReply } from './BidReply';
import type { Card } from './Card';
import type { Convention } from './Convention';
import type { Drop } from './Drop';
import type { Offer } from './Offer';
import type { Player, Seats } from './Player';
import type { RoundPhase } from './RoundPhase';

/** What stands when the cards are dealt; a deal that is played again begins with it. */
interface DealtFields {
  readonly convention: Convention;
  /** Number of the deal in its game, from 0. */
  readonly roundNum: number;
  /** The ten cards dealt to seat 0; empty where they are not known. */
  readonly player0: readonly Card[];
  readonly player1: readonly Card[];
  readonly player2: readonly Card[];
  /** In deal order: in all-pass play the first rules the first trick, the second the second. */
  readonly talon: readonly Card[];
  /** The first hand: bids first and leads first. */
  readonly first_round: Player;
  /** The lowest bid that opens the trade. */
  readonly start_bid: Bid;
}

/** What has happened since. */
interface PlayedFields {
  /** Every card played, in order. */
  readonly turns: readonly Card[];
  /** Open (true) or closed whist, once chosen. */
  readonly is_phase_open: boolean | undefined;
  readonly is_phase_talon_show: boolean | undefined;
  readonly drop: Drop | undefined;
  /** Latest bids. */
  readonly trade: Seats<Bid>;
  readonly trade_highest: Seats<Bid>;
  readonly trade_reply: Seats<BidReply>;
  /** The contract; its owner is the declarer. A pass in an all-pass deal. */
  readonly current_bid: Bid;
  /** Oldest first. */
  readonly offers: readonly Offer[];
  /** The phases in which the user took a hint or a move back, each once. */
  readonly hints: readonly RoundPhase[];
  /** Tricks of each seat in the rest of the deal that the user skipped; empty while he plays on. */
  readonly skipRoundTricks: readonly number[];
  /** The end of the deal is acknowledged, and all hands may be shown. */
  readonly isCompleteConfirmed: boolean;
  /** False from the moment an offer is made until it is settled. */
  readonly is_offer_confirmed: boolean;
}

/** What belongs to the moment: neither a stored deal nor a copy for the bots has it. */
interface TransientFields {
  /** The placeholder that stands for no deal. */
  readonly isDummy: boolean;
  /** A trick is complete and still lies on the table. */
  readonly isLastTurnRequiresConfirm: boolean;
  /** Whether the last card that was tried obeyed the rules. */
  readonly isValidMove: boolean;
  /** For each seat the cards of others that their offers have laid open. */
  readonly deal_cards_out: Seats<readonly Card[]>;
}

/** What the record of a deal must tell. */
export type RecordedFields = DealtFields & PlayedFields;

/** All that is known of a deal; everything else follows from it. */
export interface RoundFields extends DealtFields, PlayedFields, TransientFields {}

/** What a deal is built from; all but the rules and the first hand has a default. */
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
  /** A value that is given as undefined is as good as none. */
  create: (init: RoundInit): RoundFields => {
    const fields: Record<string, unknown> = { ...DEFAULTS, ...init };
    for (const name of DEFAULT_NAMES) if (fields[name] === undefined) fields[name] = DEFAULTS[name];
    return fields as unknown as RoundFields;
  },

  /** The deal as its cards were dealt. */
  initial: (fields: RoundFields): RoundFields => ({ ...fields, ...PLAYED_DEFAULTS, ...TRANSIENT_DEFAULTS }),

  /** The deal without what belongs to the moment. */
  withoutTransient: (fields: RoundFields): RoundFields => ({ ...fields, ...TRANSIENT_DEFAULTS }),
};
