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
  /** 3 when the user sits the deal out. */
  readonly userPlayer: Player;
  readonly isReplay: boolean;
  /** 3 for the talon's side: an empty one, or that of the player who sits the deal out. */
  readonly sideToPlayer: (side: Side) => Player;
  readonly playerToSide: (player: Player) => Side | undefined;
}

/** What the table shows of a deal. Lists and maps change only with their content. */
export class RoundStateHelper {
  readonly #input: RoundStateHelperInput;

  constructor(input: RoundStateHelperInput) {
    this.#input = input;
  }

  get #round(): Round {
    return this.#input.round;
  }

  // The deal.

  get isRoundLoaded(): boolean {
    return !this.#round.isDummy;
  }

  @computed get phase(): RoundPhase {
    return this.#round.phase;
  }

  /** The end is acknowledged, and all hands may be shown. */
  @computed get isCompleteConfirmed(): boolean {
    return this.#round.isCompleteConfirmed;
  }

  /** The declarer. */
  @computed get player(): Player | undefined {
    return this.#round.player;
  }

  /** The seat to act. */
  @computed get current(): Player {
    return this.#round.current;
  }

  /** Who decides for it. */
  @computed get actor(): Player {
    return StatePlayerUtils.getActor(this.#round);
  }

  /**
   * The seat that is shown as the one to act, if there is any: for whoever plays two hands the one from which he has to
   * play, for the others that of the player.
   */
  @computed get shownTurn(): Player | undefined {
    if (StatePlayerUtils.isNobodysTurn(this.#round)) return undefined;
    return this.actor === this.userPlayer ? this.current : this.actor;
  }

  /** Tricks collected. */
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

  /** By seat; 3 is the talon's. */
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

  // Bids and replies.

  @computed get currentPlayerBid(): Bid {
    return StatePlayerUtils.getBid(this.#round, this.#round.current);
  }

  /** The lowest bid that the seat to act may make; after the trade the highest that was made. */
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

  /** The seat to act is asked again, since the other defender half-whisted. */
  @computed get isHalfWhistReply(): boolean {
    return StateTradeUtils.isHalfWhistReply(this.#round);
  }

  @computed get isBothWhist(): boolean {
    return StateTradeUtils.isBothWhist(this.#round);
  }

  @computed get isGiveUpEnabled(): boolean {
    return this.#input.convention.give_up && !this.currentPlayerBid.is_misere;
  }

  // The user.

  @computed get userPlayer(): Player {
    return this.#input.userPlayer;
  }

  @computed get userSide(): Side | undefined {
    return this.#input.playerToSide(this.userPlayer);
  }

  /** The user's last bid; who sits the deal out has passed. */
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

  /** By seat. */
  @computedStruct get isBotPlayer(): readonly boolean[] {
    return Player.ALL.map((player) => player !== this.userPlayer);
  }

  /** The cards that the seat to act may play. */
  @computedStruct get availableMoves(): readonly Card[] {
    return this.#round.availableMoves;
  }

  /** Whose consent an offer needs. */
  @computedStruct get requiredOfferAccept(): readonly Player[] {
    return StateOfferUtils.getRequiredAccept(this.#round);
  }

  // Hands and table.

  /** The hands that the user sees. */
  @computedStruct get sideOpenState(): BySide<boolean> {
    return BySide.create(
      Side.ALL,
      (side) =>
        side === this.userSide || StatePlayerUtils.isCardsOpen(this.#round, this.#input.sideToPlayer(side)),
    );
  }

  /** Cards face up; none where a hand is drawn as backs. */
  @computedStruct get hand(): BySide<readonly Card[] | undefined> {
    return BySide.create(Side.ALL, (side) => {
      const player = this.#input.sideToPlayer(side);
      if (player === Player.TALON) return this.#isEndShown ? this.#round.talon : undefined;
      return this.sideOpenState[side] ? StatePlayerUtils.getDisplayHandCards(this.#round, player) : undefined;
    });
  }

  /** All hands and the talon, during a replay only. */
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

  /** The talon's card that rules the trick. */
  @computed get tableTalonCard(): Card | undefined {
    const { is_allpass_talon_phase, talon, turn } = this.#round;
    return is_allpass_talon_phase ? talon[turn] : undefined;
  }

  /** The trick in progress, with the talon's card that rules it. */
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

  /** What lay hidden, once the end is acknowledged. */
  @computedStruct get roundCompleteData():
    | { readonly talon: readonly Card[]; readonly drop?: readonly Card[] }
    | undefined {
    const { talon, drop } = this.#round;
    return this.#isEndShown ? { talon, drop: drop?.cards } : undefined;
  }

  @computed get isRoundComplete(): boolean {
    return this.#isEndShown && this.table_cards.length === 0;
  }

  /** Only two hands take tricks. */
  @computed get isTwoPlayers(): boolean {
    return this.phase === RoundPhase.PASSOUT && this.#input.convention.numPlayers === 2;
  }

  // Skipping and confirming.

  /** Who sits the deal out sees the talon's tricks of an all-pass deal. */
  get isSkipDeniedByAllPassPhase(): boolean {
    return this.phase === RoundPhase.PASSOUT && this.userPlayer === Player.TALON && this.turn <= 1;
  }

  /** The user has no part in the rest of the deal. */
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

  /** The deal waits until the user has seen what happened: not for what he alone decided. */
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
