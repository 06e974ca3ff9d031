/*
 * Derives the state of play from one set of fields, on demand. The rule functions get the snapshot
 * itself and may read its other getters, so one read can set off a chain of further calculations.
 * Nothing clears the kept values, so `fields` and the lists in it must not be changed in place.
 * Progress is made by `with` and `appendCard`, which return new snapshots with nothing calculated
 * yet, apart from the complete tricks that `appendCard` hands on.
 */
import { listAvailableMoves, validateMove } from '../utils/moveRules';
import { calcCurrent, calcIsCardsOpen, calcIsTalonOpened, calcRoundPhase } from '../utils/phaseRules';
import { serialize } from '../utils/roundRecord';
import * as StateValidateUtils from '../utils/StateValidateUtils';
import { toReadable } from '../utils/toReadable';
import { calcCurrentTricks, calcTurnHistory } from '../utils/trickRules';
import type { Card } from './Card';
import { HandState } from './HandState';
import type { Move } from './Move';
import type { Offer } from './Offer';
import type { Player, Seats } from './Player';
import type { Round } from './Round';
import type { RoundFields } from './RoundFields';
import type { RoundPhase } from './RoundPhase';
import { RoundReader } from './RoundReader';
import type { Suit } from './Suit';
import type { Turn } from './Turn';

const NO_MOVES: readonly Move[] = [];

/**
 * A deal at one moment. It never changes, so many derived values are computed on first use and then kept:
 * bots try thousands of snapshots and ask each many times.
 */
export class RoundSnapshot extends RoundReader implements Round {
  /**
   * Must be the first tricks of exactly this deal, in order, because `calcTurnHistory` receives
   * them as already known.
   */
  readonly #completeTurns: readonly Turn[];
  /**
   * In this and the following fields, `undefined` means not calculated yet. The getters fill them
   * with `??=`, which keeps 0 and false, so seat 0 or a closed hand isn't calculated again.
   */
  #phase?: RoundPhase;
  #current?: Player;
  #turn_history?: readonly Turn[];
  #table_cards?: readonly Card[];
  #tricks?: readonly number[];
  #is_cards_open?: boolean;
  #hands?: Seats<HandState>;
  #availableMoves?: readonly Card[];

  /**
   * `completeTurns` are complete tricks that an earlier snapshot of this deal has already computed. Passing
   * them saves work.
   */
  constructor(
    readonly fields: RoundFields,
    completeTurns: readonly Turn[] = [],
  ) {
    // `fields` is assigned only after this call, so the base class can't read it while it is being
    // constructed.
    super();
    this.#completeTurns = completeTurns;
  }

  /** Returns a copy with some fields replaced. */
  with(changes: Partial<RoundFields>): RoundSnapshot {
    // The known tricks aren't handed on, since a change of `turns` or `current_bid` could make
    // them wrong.
    return new RoundSnapshot({ ...this.fields, ...changes });
  }

  /** Returns the deal after the seat to act has played a card. An illegal card only clears `isValidMove`. */
  appendCard(card: Card): RoundSnapshot {
    // `turns` stays as it was, so callers have to check `isValidMove` to notice the refusal.
    if (validateMove(this, card)) return this.with({ isValidMove: false });
    const { turn_history } = this;
    // A trick without `take` is still open and will change with the new card, so it is left out.
    // After seven cards, two of three tricks are handed on; after six, both. An empty history
    // stays empty.
    const complete = turn_history.at(-1)?.take === undefined ? turn_history.slice(0, -1) : turn_history;
    return new RoundSnapshot({ ...this.fields, turns: [...this.turns, card], isValidMove: true }, complete);
  }

  get phase(): RoundPhase {
    return (this.#phase ??= calcRoundPhase(this));
  }

  get current(): Player {
    return (this.#current ??= calcCurrent(this));
  }

  get player(): Player | undefined {
    return this.current_bid.owner;
  }

  get trump(): Suit {
    return this.current_bid.bs;
  }

  get is_allpass(): boolean {
    return this.current_bid.is_pass;
  }

  get is_misere(): boolean {
    return this.current_bid.is_misere;
  }

  get is_drop_set(): boolean {
    return this.drop !== undefined;
  }

  get is_whist_kind_set(): boolean {
    return this.is_phase_open !== undefined;
  }

  /**
   * The suit has to match `start_bid` in either variant. If `start_bid` has risen to seven spades,
   * `STALINGRAD_MIN_GAME` needs seven spades, but `STALINGRAD_6` still six spades.
   */
  get is_stalingrad(): boolean {
    const { current_bid, start_bid } = this;
    const { stalingrad } = this.convention;
    if (current_bid.bs !== start_bid.bs) return false;
    if (stalingrad === 'STALINGRAD_MIN_GAME') return current_bid.bc === start_bid.bc;
    return stalingrad === 'STALINGRAD_6' && current_bid.bc === 6;
  }

  /**
   * `turn` is 0 or 1 here. It stays 1 while the second trick lies on the table, so the phase lasts
   * until that trick is gone.
   */
  get is_allpass_talon_phase(): boolean {
    return this.is_allpass && this.convention.pass_show_talon && this.turn < 2;
  }

  get is_talon_open(): boolean {
    return calcIsTalonOpened(this);
  }

  get is_cards_open(): boolean {
    return (this.#is_cards_open ??= calcIsCardsOpen(this));
  }

  get turn_history(): readonly Turn[] {
    return (this.#turn_history ??= calcTurnHistory(this, this.#completeTurns));
  }

  /**
   * An accepted and confirmed offer also empties the table, even in the middle of a trick.
   */
  get table_moves(): readonly Move[] {
    const trick = this.turn_history.at(-1);
    return !trick || trick.take !== undefined || this.isCompleteByOffer ? NO_MOVES : trick.moves;
  }

  get table_cards(): readonly Card[] {
    return (this.#table_cards ??= this.table_moves.map((move) => move.card));
  }

  /**
   * With seven cards played, the history has three tricks and one is open, so this is 2. With six
   * cards it is 1 until the second trick is confirmed, then 2. `Math.max` prevents -1 when a
   * confirmation is pending before the first trick.
   */
  get turn(): number {
    const isOnTable = this.table_moves.length > 0 || this.isLastTurnRequiresConfirm;
    return Math.max(0, this.turn_history.length - (isOnTable ? 1 : 0));
  }

  /**
   * Unlike `turn`, this ignores pending confirmations. Seven cards give 10 - 3 + 1 = 8, and six
   * cards give 10 - 2 = 8.
   */
  get remainTricks(): number {
    if (this.isSkipped) return 0;
    const { turn_history } = this;
    const isOpen = turn_history.length > 0 && turn_history.at(-1)?.take === undefined;
    return 10 - turn_history.length + (isOpen ? 1 : 0);
  }

  get tricks(): readonly number[] {
    return (this.#tricks ??= calcCurrentTricks(this));
  }

  get isSkipped(): boolean {
    return this.skipRoundTricks.length > 0;
  }

  get activeOffer(): Offer | undefined {
    return this.is_offer_confirmed ? undefined : this.offers.at(-1);
  }

  get acceptedOffer(): Offer | undefined {
    const offer = this.offers.at(-1);
    return offer?.isAccepted ? offer : undefined;
  }

  /**
   * Acceptance alone isn't enough: until the vote is closed, the deal goes on in its phase.
   */
  get isCompleteByOffer(): boolean {
    return this.is_offer_confirmed && this.acceptedOffer !== undefined;
  }

  /**
   * Without an active offer the left side is `undefined`, so the comparison with false also gives
   * false.
   */
  get hasActiveOffer(): boolean {
    return this.activeOffer?.isGiveUp === false;
  }

  get isGiveUp(): boolean {
    return this.isCompleteByOffer && this.acceptedOffer?.isGiveUp === true;
  }

  get hands(): Seats<HandState> {
    return (this.#hands ??= [new HandState(this, 0), new HandState(this, 1), new HandState(this, 2)]);
  }

  get availableMoves(): readonly Card[] {
    return (this.#availableMoves ??= listAvailableMoves(this));
  }

  /**
   * The validators return something only if they object, hence the negation. The cheap flag comes
   * first and spares the check after an illegal card.
   */
  get isValidEvaluated(): boolean {
    return this.isValidMove && !StateValidateUtils.validateEvaluated(this);
  }

  get isValidFinal(): boolean {
    return !StateValidateUtils.validateFinal(this);
  }

  print(): string {
    return toReadable(serialize(this));
  }

  override toString(): string {
    return this.print();
  }
}
