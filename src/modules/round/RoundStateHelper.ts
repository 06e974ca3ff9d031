import { computed, computedStruct } from 'mobx';
import { Bid } from '../../core/model/Bid';
import type { BidReply } from '../../core/model/BidReply';
import type { Card } from '../../core/model/Card';
import type { Convention } from '../../core/model/Convention';
import type { Offer } from '../../core/model/Offer';
import { Player } from '../../core/model/Player';
import type { Round } from '../../core/model/Round';
import { RoundPhase } from '../../core/model/RoundPhase';
import * as StateOfferUtils from '../../core/utils/StateOfferUtils';
import * as StatePlayerUtils from '../../core/utils/StatePlayerUtils';
import * as StateTradeUtils from '../../core/utils/StateTradeUtils';
import { BySide } from '../game/BySide';
import { Side } from '../game/Side';

interface RoundStateHelperInput {
  readonly round: Round;
  readonly convention: Convention;
  /** The user's seat, or 3 if the user sits out this deal. */
  readonly userPlayer: Player;
  readonly isReplay: boolean;
  /** Returns 3 for a side that doesn't play in this deal: it is empty, or its player sits out. */
  readonly sideToPlayer: (side: Side) => Player;
  readonly playerToSide: (player: Player) => Side | undefined;
}

/**
 * The values of a deal that the table shows. Observers of a list or map are only notified if its content has
 * changed.
 */
export class RoundStateHelper {
  readonly #input: RoundStateHelperInput;

  constructor(input: RoundStateHelperInput) {
    this.#input = input;
  }

  get #round(): Round {
    return this.#input.round;
  }

  // Getters about the deal as a whole.

  get isRoundLoaded(): boolean {
    return !this.#round.isDummy;
  }

  @computed get phase(): RoundPhase {
    return this.#round.phase;
  }

  /** Whether all hands may be shown, because the deal is over. */
  @computed get isCompleteConfirmed(): boolean {
    return this.#round.isCompleteConfirmed;
  }

  /** The declarer's seat. */
  @computed get player(): Player | undefined {
    return this.#round.player;
  }

  /** The seat that has to act now. */
  @computed get current(): Player {
    return this.#round.current;
  }

  /**
   * The seat whose player decides now. That isn't always the seat that has to act, because a defender may
   * play the partner's hand as well.
   */
  @computed get actor(): Player {
    return StatePlayerUtils.getActor(this.#round);
  }

  /**
   * The seat that is marked as having to act. `undefined` if nobody has to. If the user plays two hands, the
   * marked seat is the one whose card comes next. If somebody else plays two hands, their own seat is marked.
   */
  @computed get shownTurn(): Player | undefined {
    if (StatePlayerUtils.isNobodysTurn(this.#round)) return undefined;
    return this.actor === this.userPlayer ? this.current : this.actor;
  }

  /** Number of tricks taken so far. */
  @computed get turn(): number {
    return this.#round.turn;
  }

  get first_round(): Player {
    return this.#round.first_round;
  }

  get current_bid(): Bid {
    return this.#round.current_bid;
  }

  @computed get remainTricks(): number {
    return this.#round.remainTricks;
  }

  /** The number of tricks of each seat and, at the end of the list, of the talon. */
  @computedStruct get tricks(): readonly number[] {
    return this.#round.tricks;
  }

  @computed get is_allpass(): boolean {
    return this.#round.is_allpass;
  }

  @computed get hasActiveOffer(): boolean {
    return this.#round.hasActiveOffer;
  }

  get activeOffer(): Offer | undefined {
    return this.#round.activeOffer;
  }

  @computedStruct get table_cards(): readonly Card[] {
    return this.#round.table_cards;
  }

  // Getters about bids and replies.

  @computed get currentPlayerBid(): Bid {
    return StatePlayerUtils.getBid(this.#round, this.#round.current);
  }

  /**
   * The lowest bid that the seat to act may make, or a pass if there is none. After the bidding, the highest
   * bid that was made.
   */
  @computedStruct get nextBid(): Bid {
    const round = this.#round;
    return round.phase === RoundPhase.TRADE_START
      ? StateTradeUtils.createNextBid(round)
      : StateTradeUtils.getHighestBid(round);
  }

  @computedStruct get trade(): BySide<Bid> {
    return this.#bySeatedSide((player) => StatePlayerUtils.getBid(this.#round, player));
  }

  @computedStruct get trade_reply(): BySide<BidReply> {
    return this.#bySeatedSide((player) => StatePlayerUtils.getBidReply(this.#round, player));
  }

  get trade_reply_by_player(): readonly BidReply[] {
    return this.#round.trade_reply;
  }

  @computed get isHalfWhistAllowed(): boolean {
    return StateTradeUtils.isHalfWhistAllowed(this.#round);
  }

  /** The first defender has to answer again because the second one half-whisted. */
  @computed get isHalfWhistReply(): boolean {
    return StateTradeUtils.isHalfWhistReply(this.#round);
  }

  @computed get isBothWhist(): boolean {
    return StateTradeUtils.isBothWhist(this.#round);
  }

  @computed get isGiveUpEnabled(): boolean {
    return this.#input.convention.give_up && !this.currentPlayerBid.is_misere;
  }

  // Getters about the user, and about who may do what.

  @computed get userPlayer(): Player {
    return this.#input.userPlayer;
  }

  @computed get userSide(): Side | undefined {
    return this.#input.playerToSide(this.userPlayer);
  }

  /** The user's last bid. A user who sits out the deal counts as having passed. */
  @computed get selfBid(): Bid {
    const { userPlayer } = this;
    return userPlayer === Player.TALON
      ? Bid.createPass(userPlayer)
      : StatePlayerUtils.getBid(this.#round, userPlayer);
  }

  @computedStruct get selfCards(): readonly Card[] {
    const { userPlayer } = this;
    return userPlayer === Player.TALON ? [] : StatePlayerUtils.getHandCards(this.#round, userPlayer);
  }

  /** Says for each seat whether a bot plays it. Online tables replace this value. */
  @computedStruct get isBotPlayer(): readonly boolean[] {
    return Player.ALL.map((player) => player !== this.userPlayer);
  }

  /** The cards that the seat to act may play. */
  @computedStruct get availableMoves(): readonly Card[] {
    return this.#round.availableMoves;
  }

  /** The seats that have to agree to an offer. */
  @computedStruct get requiredOfferAccept(): readonly Player[] {
    return StateOfferUtils.getRequiredAccept(this.#round);
  }

  // Getters about the cards in the hands and on the table.

  /** Says for each side whether the user sees its cards. */
  @computedStruct get sideOpenState(): BySide<boolean> {
    return BySide.create(
      Side.ALL,
      (side) =>
        side === this.userSide || StatePlayerUtils.isCardsOpen(this.#round, this.#input.sideToPlayer(side)),
    );
  }

  /** The cards that lie face up. `undefined` for a hand of which only the backs are shown. */
  @computedStruct get hand(): BySide<readonly Card[] | undefined> {
    return BySide.create(Side.ALL, (side) => {
      const player = this.#input.sideToPlayer(side);
      if (player === Player.TALON) return this.#isEndShown ? this.#round.talon : undefined;
      return this.sideOpenState[side] ? StatePlayerUtils.getDisplayHandCards(this.#round, player) : undefined;
    });
  }

  /** All hands and the talon during a replay. At other times, each value is `undefined`. */
  @computedStruct get replay_hand(): BySide<readonly Card[] | undefined> {
    return BySide.create(Side.ALL, (side) => {
      if (!this.#input.isReplay) return undefined;
      const player = this.#input.sideToPlayer(side);
      return player === Player.TALON
        ? this.#round.talon
        : StatePlayerUtils.getDisplayHandCards(this.#round, player);
    });
  }

  @computed get talon_length(): number {
    return StatePlayerUtils.getDisplayTalonCardsNum(this.#round);
  }

  @computedStruct get hand_length(): BySide<number> {
    return BySide.create(Side.ALL, (side) => {
      const player = this.#input.sideToPlayer(side);
      return player === Player.TALON
        ? this.talon_length
        : StatePlayerUtils.getHandCardsLength(this.#round, player);
    });
  }

  /** The talon card whose suit the current trick follows, if there is one. */
  @computed get tableTalonCard(): Card | undefined {
    const { is_allpass_talon_phase, talon, turn } = this.#round;
    return is_allpass_talon_phase ? talon[turn] : undefined;
  }

  /** The cards of the trick in progress, including the talon card whose suit it follows. */
  @computedStruct get tableCardsBySide(): BySide<Card> {
    const { playerToSide } = this.#input;
    const { table_moves, phase, isCompleteConfirmed } = this.#round;
    const cards: { [S in Side]?: Card } = {};
    const lay = (card: Card, player: Player) => {
      const side = playerToSide(player);
      if (side) cards[side] = card;
    };
    if (phase !== RoundPhase.COMPLETE && !isCompleteConfirmed) {
      for (const { card, owner } of table_moves) lay(card, owner);
    }
    if (this.tableTalonCard !== undefined) lay(this.tableTalonCard, Player.TALON);
    return cards;
  }

  /** The talon and the drop. `undefined` until all hands may be shown at the end of the deal. */
  @computedStruct get roundCompleteData():
    | { readonly talon: readonly Card[]; readonly drop?: readonly Card[] }
    | undefined {
    const { talon, drop } = this.#round;
    return this.#isEndShown ? { talon, drop: drop?.cards } : undefined;
  }

  @computed get isRoundComplete(): boolean {
    return this.#isEndShown && this.table_cards.length === 0;
  }

  /** Whether this is an all-pass deal in a game for two, in which the dummy doesn't take part. */
  @computed get isTwoPlayers(): boolean {
    return this.phase === RoundPhase.PASSOUT && this.#input.convention.numPlayers === 2;
  }

  // Getters about skipping the rest of the deal and about confirming what happened.

  /**
   * Users who sit out an all-pass deal can't skip its first two tricks: the talon may take them, and then
   * they count for the user.
   */
  get isSkipDeniedByAllPassPhase(): boolean {
    return this.phase === RoundPhase.PASSOUT && this.userPlayer === Player.TALON && this.turn <= 1;
  }

  /** Whether the user has nothing left to play in this deal and may skip the rest. */
  @computed get isSkipRoundEnabled(): boolean {
    const { phase } = this;
    return (
      this.isRoundLoaded &&
      phase > RoundPhase.TRADE_COMPLETE &&
      phase < RoundPhase.COMPLETE &&
      !this.#round.isSkipped &&
      !StatePlayerUtils.requiresConfirm(this.#round, this.userPlayer) &&
      !this.isSkipDeniedByAllPassPhase
    );
  }

  /**
   * Whether the user has to confirm what just happened. Users needn't confirm their own give-up. Before the
   * first card, the only defender who whists needn't confirm either.
   */
  @computed get isConfirmRequired(): boolean {
    const { acceptedOffer, trade_reply, player: declarer } = this.#round;
    const { userPlayer } = this;
    if (acceptedOffer?.isGiveUp) return acceptedOffer.owner !== userPlayer;
    const other = Player.ALL.find((player) => player !== userPlayer && player !== declarer)!;
    const isOnlyWhister =
      userPlayer !== Player.TALON && trade_reply[userPlayer].is_whist && trade_reply[other].is_pass;
    return this.hasActiveOffer || this.phase >= RoundPhase.TRADE_COMPLETE || !isOnlyWhister;
  }

  get #isEndShown(): boolean {
    return this.phase === RoundPhase.COMPLETE && this.isCompleteConfirmed;
  }

  #bySeatedSide<T>(getValue: (player: Player) => T): BySide<T> {
    const { sideToPlayer } = this.#input;
    const sides = Side.ALL.filter((side) => sideToPlayer(side) !== Player.TALON);
    return BySide.create(sides, (side) => getValue(sideToPlayer(side)));
  }
}
