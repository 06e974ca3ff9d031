import { Bid } from './Bid';
import { BidReply } from './BidReply';
import type { Card } from './Card';
import type { Convention } from './Convention';
import type { Drop } from './Drop';
import type { Offer } from './Offer';
import type { Player, Seats } from './Player';
import type { RoundPhase } from './RoundPhase';

/** All that is recorded of a deal; everything else follows from it. */
export interface RoundFields {
  readonly convention: Convention;
  /** The placeholder that stands for no deal. */
  readonly isDummy: boolean;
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

  /** Every card played, in order. */
  readonly turns: readonly Card[];
  /** Open (true) or closed whist, once chosen. */
  readonly is_phase_open?: boolean;
  readonly is_phase_talon_show?: boolean;
  readonly drop?: Drop;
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
  /** A trick is complete and still lies on the table. */
  readonly isLastTurnRequiresConfirm: boolean;
  /** The end of the deal is acknowledged, and all hands may be shown. */
  readonly isCompleteConfirmed: boolean;
  /** False from the moment an offer is made until it is settled. */
  readonly is_offer_confirmed: boolean;
  /** Whether the last card that was tried obeyed the rules. */
  readonly isValidMove: boolean;
  /** For each seat the cards of others that their offers have laid open. */
  readonly deal_cards_out: Seats<readonly Card[]>;
}

/** What a deal is built from; all but the rules and the first hand has a default. */
export type RoundInit = Pick<RoundFields, 'convention' | 'first_round'> & Partial<RoundFields>;

const START_BID = Bid.create('006');
const NO_BIDS: Seats<Bid> = [Bid.UNSET, Bid.UNSET, Bid.UNSET];
const NO_REPLIES: Seats<BidReply> = [BidReply.UNSET, BidReply.UNSET, BidReply.UNSET];
const NO_CARDS: readonly Card[] = [];
const NO_CARDS_OUT: Seats<readonly Card[]> = [NO_CARDS, NO_CARDS, NO_CARDS];

export const RoundFields = {
  create: (init: RoundInit): RoundFields => ({
    convention: init.convention,
    isDummy: init.isDummy ?? false,
    roundNum: init.roundNum ?? 0,
    player0: init.player0 ?? NO_CARDS,
    player1: init.player1 ?? NO_CARDS,
    player2: init.player2 ?? NO_CARDS,
    talon: init.talon ?? NO_CARDS,
    first_round: init.first_round,
    start_bid: init.start_bid ?? START_BID,
    turns: init.turns ?? NO_CARDS,
    is_phase_open: init.is_phase_open,
    is_phase_talon_show: init.is_phase_talon_show,
    drop: init.drop,
    trade: init.trade ?? NO_BIDS,
    trade_highest: init.trade_highest ?? NO_BIDS,
    trade_reply: init.trade_reply ?? NO_REPLIES,
    current_bid: init.current_bid ?? Bid.UNSET,
    offers: init.offers ?? [],
    hints: init.hints ?? [],
    skipRoundTricks: init.skipRoundTricks ?? [],
    isLastTurnRequiresConfirm: init.isLastTurnRequiresConfirm ?? false,
    isCompleteConfirmed: init.isCompleteConfirmed ?? false,
    is_offer_confirmed: init.is_offer_confirmed ?? true,
    isValidMove: init.isValidMove ?? true,
    deal_cards_out: init.deal_cards_out ?? NO_CARDS_OUT,
  }),
};
