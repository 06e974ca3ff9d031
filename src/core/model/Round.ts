import type { Card } from './Card';
import type { HandState } from './HandState';
import type { Move } from './Move';
import type { Offer } from './Offer';
import type { Player, Seats } from './Player';
import type { RoundFields } from './RoundFields';
import type { RoundPhase } from './RoundPhase';
import type { Suit } from './Suit';
import type { Turn } from './Turn';

/** A deal as the rules and the bots read it: a fixed position, or the live deal as it stands now. */
export interface Round extends RoundFields {
  readonly fields: RoundFields;
  readonly phase: RoundPhase;
  /** The seat to act. */
  readonly current: Player;
  /** The declarer; none before the contract and in an all-pass deal. */
  readonly player: Player | undefined;
  /** Suit of the contract: 4 or -1 where there is no trump. */
  readonly trump: Suit;
  readonly is_allpass: boolean;
  readonly is_misere: boolean;
  readonly is_drop_set: boolean;
  readonly is_whist_kind_set: boolean;
  /** The contract must be whisted. */
  readonly is_stalingrad: boolean;
  /** A card of the talon rules the trick. */
  readonly is_allpass_talon_phase: boolean;
  readonly is_talon_open: boolean;
  /** The defenders' cards are shown. */
  readonly is_cards_open: boolean;

  /** The tricks of the deal, that in progress last. */
  readonly turn_history: readonly Turn[];
  /** The moves of the trick in progress. */
  readonly table_moves: readonly Move[];
  readonly table_cards: readonly Card[];
  /** Tricks collected: one that awaits its confirmation does not count. */
  readonly turn: number;
  readonly remainTricks: number;
  /** Tricks by seat, those that an offer or a skip has settled included; 3 is the talon's. */
  readonly tricks: readonly number[];

  readonly isSkipped: boolean;
  /** The last offer until it is settled. */
  readonly activeOffer: Offer | undefined;
  /** The last offer if everybody accepted it, settled or not. */
  readonly acceptedOffer: Offer | undefined;
  readonly isCompleteByOffer: boolean;
  /** An offer that is not a give-up waits to be settled. */
  readonly hasActiveOffer: boolean;
  /** The declarer has conceded. */
  readonly isGiveUp: boolean;

  readonly hands: Seats<HandState>;
  /** The cards that the seat to act may play. */
  readonly availableMoves: readonly Card[];

  /** The last card obeyed the rules, and cards and history agree. */
  readonly isValidEvaluated: boolean;
  /** The position can be solved: cards and history agree, and all seats hold as many cards. */
  readonly isValidFinal: boolean;

  /** The record of the deal as text, for logs and error messages. */
  print(): string;
}
