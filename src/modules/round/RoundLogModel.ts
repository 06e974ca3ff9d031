import { computed } from 'mobx';
import { Card } from '../../core/model/Card';
import { Player } from '../../core/model/Player';
import type { Round } from '../../core/model/Round';
import { RoundPhase } from '../../core/model/RoundPhase';
import { Turn } from '../../core/model/Turn';
import * as StatePlayerUtils from '../../core/utils/StatePlayerUtils';
import * as StateTradeUtils from '../../core/utils/StateTradeUtils';
import { BySide } from '../game/BySide';
import { Side } from '../game/Side';
import type { Settings } from '../settings/Settings';
import { SuitOrder } from '../settings/SuitOrder';
import type { MisereLogData } from './MisereLogData';
import { printPassRound } from './printPassRound';
import type { CardsBySuit, RoundLogData } from './RoundLogData';

interface RoundLogInput {
  readonly names: BySide<string>;
  readonly userPlayer: Player;
  /** How much the last finished deal has changed each side's score. Replays don't count. */
  readonly lastScoresBySide: BySide<number>;
  readonly round: Round;
  /** Whether this is a replay of a finished deal, which doesn't change the scores. */
  readonly isReplay: boolean;
  /** The position of this deal in the series of all-pass deals, if everybody passes. Starts at 1. */
  readonly passRound: number;
  /** The factor for the scores of this deal if everybody passes. */
  readonly passMultiplier: number;
  readonly suitOrder: SuitOrder;
  readonly cardSorting: Settings['cardSorting'];
  /** Returns 3, which stands for the talon, for a side that doesn't play in this deal. */
  readonly sideToPlayer: (side: Side) => Player;
  readonly playerToSide: (player: Player) => Side | undefined;
}

/** Collects what the user can look up about the current deal. */
export class RoundLogModel {
  readonly #input: RoundLogInput;

  constructor(input: RoundLogInput) {
    this.#input = input;
  }

  /** The players' names, and "-" for a side at which nobody sits. */
  get namesAdjusted(): BySide<string> {
    const { names, round } = this.#input;
    const sides = Side.ALL.filter((side) => names[side] !== undefined);
    return BySide.create(sides, (side) =>
      this.isTalon(side) && round.convention.numPlayers !== 4 ? '-' : names[side]!,
    );
  }

  /** The cards of the talon that everybody has seen. */
  get displayTalon(): readonly Card[] {
    const { phase, turn, convention, talon } = this.#input.round;
    if (phase !== RoundPhase.PASSOUT) return phase > RoundPhase.TRADE_CYCLE_COMPLETE ? talon : [];
    return convention.pass_show_talon ? talon.slice(0, turn + 1) : [];
  }

  @computed get roundLog(): RoundLogData {
    const { round, userPlayer, passRound, passMultiplier, playerToSide, lastScoresBySide, isReplay } =
      this.#input;
    const { first_round } = round;
    const isComplete = round.phase === RoundPhase.COMPLETE;
    // The log may stay open after the next deal has begun, in which the sides have other seats.
    const sides = [...Player.ALL, Player.TALON].map(playerToSide);
    return {
      numPlayers: round.convention.numPlayers,
      name: this.namesAdjusted,
      scoresBySide: isComplete && !isReplay ? lastScoresBySide : undefined,
      playerToSide: (player) => sides[player],
      passLabel: printPassRound(passRound, passMultiplier),
      playersOrder: [Player.TALON, first_round, Player.after(first_round), Player.after(first_round, 2)],
      hand: BySide.create(Side.ALL, (side) => {
        if (this.isTalon(side)) return this.toSorted(this.displayTalon);
        return isComplete ? this.toSorted(StatePlayerUtils.getDeal(round, this.#player(side))) : undefined;
      }),
      isBothWhist: round.phase > RoundPhase.TRADE_COMPLETE && StateTradeUtils.isBothWhist(round),
      isOpen: round.is_phase_open ?? false,
      trade: this.#bySeat(StatePlayerUtils.getBid),
      trade_highest: this.#bySeat(StatePlayerUtils.getPlayerHighestBid),
      bid: round.current_bid,
      start_bid: round.start_bid,
      trade_reply: this.#bySeat(StatePlayerUtils.getBidReply),
      drop: isComplete || userPlayer === round.player ? round.drop : undefined,
      trick: BySide.create(Side.ALL, (side) => round.tricks[this.#player(side)]),
      offers: round.offers,
      turns: this.#turns,
    };
  }

  /** The cards that the declarer of a misère may hold. `undefined` unless a misère is being played. */
  @computed get misereLog(): MisereLogData | undefined {
    const { round } = this.#input;
    const { player } = round;
    if (round.phase !== RoundPhase.MISERE || player === undefined) return undefined;
    const defence = StateTradeUtils.defenders(round).flatMap((seat) => StatePlayerUtils.getDeal(round, seat));
    const total_cards = Card.CARDS.filter((card) => !defence.includes(card));
    const hand = StatePlayerUtils.getHand(round, player);
    return { total_cards, removed_cards: total_cards.filter((card) => hand.isCardOut(card)) };
  }

  isTalon(side: Side): boolean {
    return this.#player(side) === Player.TALON;
  }

  /**
   * Sorts cards by suit and rank, as the settings say. If sorting is turned off there, the highest cards come
   * first.
   */
  toSorted(cards: readonly Card[]): CardsBySuit {
    const { suitOrder, cardSorting } = this.#input;
    const direction = cardSorting === 'ASCENDING' ? 1 : -1;
    return new Map(
      SuitOrder.toArray(suitOrder).map((suit) => [
        suit,
        Card.ofSuit(cards, suit).sort((a, b) => direction * (a - b)),
      ]),
    );
  }

  /**
   * The tricks so far, including the one in which an offer ended the deal. If a trick followed a talon card,
   * that card comes first.
   */
  get #turns(): readonly (Turn | undefined)[] {
    const { acceptedOffer, turn, turn_history } = this.#input.round;
    return Array.from({ length: acceptedOffer ? acceptedOffer.turn + 1 : turn }, (_, index) => {
      const trick = turn_history[index];
      if (trick?.talonCard === undefined) return trick;
      const moves = [{ card: trick.talonCard, owner: Player.TALON }, ...trick.moves];
      return new Turn(moves, trick.first, trick.take, trick.talonCard);
    });
  }

  #player(side: Side): Player {
    return this.#input.sideToPlayer(side);
  }

  #bySeat<T>(getValue: (round: Round, player: Player) => T): BySide<T | undefined> {
    const { round } = this.#input;
    return BySide.create(Side.ALL, (side) =>
      this.isTalon(side) ? undefined : getValue(round, this.#player(side)),
    );
  }
}
