import type { Card } from './Card';
import type { HandState } from './HandState';
import type { Move } from './Move';
import type { Offer } from './Offer';
import type { Player, Seats } from './Player';
import type { RoundFields } from './RoundFields';
import type { RoundPhase } from './RoundPhase';
import type { Suit } from './Suit';
import type { Turn } from './Turn';

/**
 * Everything that can be known about a deal, recorded or derived. The rules and the bots take this type, so
 * that they work both on the deal in progress (`RoundState`) and on a fixed moment of one (`RoundSnapshot`).
 */
export interface Round extends RoundFields {
  readonly fields: RoundFields;
  readonly phase: RoundPhase;
  /** The seat that has to act now. */
  readonly current: Player;
  /** The declarer. `undefined` until there is a contract, and in an all-pass deal. */
  readonly player: Player | undefined;
  /**
   * The trump suit. 4 if the contract has none, -1 if there is no contract yet. All-pass play has 4 or -1.
   */
  readonly trump: Suit;
  readonly is_allpass: boolean;
  readonly is_misere: boolean;
  readonly is_drop_set: boolean;
  readonly is_whist_kind_set: boolean;
  /** Whether the whist is forced: both defenders have to whist this contract, except in a game for two. */
  readonly is_stalingrad: boolean;
  /**
   * Whether the current trick follows the suit of a talon card. Some conventions want this for the first two
   * tricks of an all-pass deal.
   */
  readonly is_allpass_talon_phase: boolean;
  readonly is_talon_open: boolean;
  /** Whether the defenders' cards lie face up. */
  readonly is_cards_open: boolean;

  /** All tricks from the first on. The last one may still be in progress. */
  readonly turn_history: readonly Turn[];
  /** The moves of the trick in progress. Empty once it is complete. */
  readonly table_moves: readonly Move[];
  readonly table_cards: readonly Card[];
  /** Number of tricks taken so far. The last one only counts when it has left the table. */
  readonly turn: number;
  /** Number of tricks still to be taken, including the one in progress. 0 if the user skipped the rest. */
  readonly remainTricks: number;
  /**
   * Number of tricks of each seat and, at position 3, of the talon. This includes tricks that weren't played
   * but agreed on in an offer, or estimated because the user skipped the rest of the deal.
   */
  readonly tricks: readonly number[];

  readonly isSkipped: boolean;
  /** The offer that players are voting on. It stays here until the vote is closed. */
  readonly activeOffer: Offer | undefined;
  /** The last offer, if everybody has accepted it. */
  readonly acceptedOffer: Offer | undefined;
  readonly isCompleteByOffer: boolean;
  /** Whether there is an `activeOffer` other than a give-up. */
  readonly hasActiveOffer: boolean;
  /** Whether the declarer gave up, which ended the deal. */
  readonly isGiveUp: boolean;

  readonly hands: Seats<HandState>;
  /** The cards that the seat to act may play now. */
  readonly availableMoves: readonly Card[];

  /**
   * Whether a bot's guess at the hidden cards is possible: the last card was legal, and the hands match the
   * cards played.
   */
  readonly isValidEvaluated: boolean;
  /**
   * Whether the solver can take a bot's guess at the hidden cards: the hands match the cards played and are
   * equally long.
   */
  readonly isValidFinal: boolean;

  /** Writes the record of the deal as text, for logs and error messages. */
  print(): string;
}
