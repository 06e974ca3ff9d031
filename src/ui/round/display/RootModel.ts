import { action, compareShallow, computed, computedStruct, observableRef } from 'mobx';
import { Card } from '../../../core/model/Card';
import { Player } from '../../../core/model/Player';
import { RoundPhase } from '../../../core/model/RoundPhase';
import { Suit } from '../../../core/model/Suit';
import type { UserAction } from '../../../core/model/UserAction';
import { bind } from '../../../core/utils/bind';
import { delay } from '../../../core/utils/PromiseUtils';
import type { BySide } from '../../../modules/game/BySide';
import { Side } from '../../../modules/game/Side';
import type { SettingsData } from '../../../modules/persistence/data/SettingsData';
import type { CardDeck } from '../../../modules/settings/CardDeck';
import { monotonicNow } from '../../../platform/clock';
import { onNextFrame } from '../../../platform/nextFrame';
import { random } from '../../../platform/random';
import type { Point } from '../../components/AnimatedPoint';
import { DisplayModel } from '../../display/DisplayModel';
import type { CardDisplayModel } from './CardDisplayModel';
import type { CardScaleModel } from './CardScaleModel';
import type { LayoutDimensions } from './LayoutDimensions';
import { LayoutExpandModel } from './LayoutExpandModel';
import { LayoutGroup } from './LayoutGroup';
import type { MakeDropModel } from './MakeDropModel';
import type { CardFailure, MakeMoveModel } from './MakeMoveModel';

interface RootModelInput {
  /** 3 is the talon's. */
  readonly playerToSide: (player: Player) => Side | undefined;
  readonly names: BySide<string>;
  /** Hears why a card was not played. */
  readonly onCardFailure?: (failure: CardFailure) => void;
  /** Hears a short touch beside the cards that can be played. */
  readonly onTableTap?: () => void;
  /** Hears one on open cards in a hand. */
  readonly onOtherHandTap: () => void;
  /** Face up; none where the cards are hidden. */
  readonly hand: BySide<readonly Card[] | undefined>;
  /** Of a replay: what each seat holds. */
  readonly replay_hand: BySide<readonly Card[] | undefined>;
  readonly hand_length: BySide<number>;
  readonly tableCardsBySide: BySide<Card>;
  /** The trick, in the order of play. */
  readonly tableCards: readonly Card[];
  /** What the deal waits for. */
  readonly userEnabledFor: UserAction;
  /** What lay hidden, once the end is acknowledged. */
  readonly roundCompleteData:
    | { readonly talon: readonly Card[]; readonly drop?: readonly Card[] | undefined }
    | undefined;
  readonly isReplay: boolean;
  /** Two cards are a trick. */
  readonly isTwoPlayers: boolean;
  readonly availableMoves: readonly Card[];
  readonly isHapticsEnabled: boolean;
  readonly suitOrder: NonNullable<SettingsData['suitOrder']>;
  readonly cardSorting: NonNullable<SettingsData['cardSorting']>;
  readonly cardDeck: CardDeck;
  /** How long a card runs, in ms: 70 with quick animations, else 250. */
  readonly animTime: number;
  /** A bot plays the seat to act. */
  readonly isBotInControl: boolean;
  readonly phase: RoundPhase;
  /** The seat to act. */
  readonly current: Player;
  readonly dropModel: MakeDropModel;
  readonly moveModel: MakeMoveModel;
  readonly cardScaleModel: CardScaleModel;
  readonly rootDimensions: LayoutDimensions;
  readonly centerPoint: Point;
  readonly hasDialogOpen: boolean;
  readonly hasActiveOffer: boolean;
}

/** Cards that are not made by then are dealt all the same, in ms. */
const MAX_PREPARATION_TIME = 600;

/** The table of one screen, for all its deals. It follows the deal and never changes it. */
export class RootModel {
  /** The seats are being built anew, and what is drawn stays. */
  @observableRef accessor isActualize = false;
  /** All cards of a replay are shown. */
  @observableRef accessor isReplayHintEnabled = false;
  @observableRef accessor highlightedCards: readonly Card[] = [];
  /** The places of the cards in a hand without an order, drawn for each deal. */
  @observableRef accessor #randomOrder: readonly number[] = drawRandomOrder();

  readonly expandModel: LayoutExpandModel;
  readonly layoutGroups: Readonly<Record<Side, LayoutGroup>>;
  #displayList?: readonly CardDisplayModel[];
  #refresh: Promise<void> = Promise.resolve();

  constructor(readonly input: RootModelInput) {
    const table = this;
    this.expandModel = new LayoutExpandModel({
      get talonSide() {
        return table.talonSide;
      },
      get isExpandBlocked() {
        return input.phase === RoundPhase.PASSOUT && input.isTwoPlayers;
      },
    });
    this.layoutGroups = {
      South: new LayoutGroup('South', this),
      West: new LayoutGroup('West', this),
      North: new LayoutGroup('North', this),
      East: new LayoutGroup('East', this),
    };
    bind(
      () => `${input.suitOrder} ${input.cardSorting}`,
      () => this.expandModel.defaultValues(),
    );
    bind(
      () => input.phase,
      (phase) => {
        if (phase !== RoundPhase.TRADE_START && phase !== RoundPhase.COMPLETE) return;
        this.expandModel.defaultValues();
        this.toggleTableCardsExpanded(false);
      },
    );
    bind(
      () => input.tableCards,
      ({ length }) => length <= 1 && this.toggleTableCardsExpanded(false),
    );
  }

  get userEnabledFor(): UserAction {
    return this.input.userEnabledFor;
  }

  @computed get talonSide(): Side {
    return this.input.playerToSide(Player.TALON) ?? 'North';
  }

  /** The user chooses what to lay away. */
  @computed get isDropPhase(): boolean {
    const { phase, isBotInControl, tableCards } = this.input;
    const isDeclarers = phase === RoundPhase.TRADE_CYCLE_COMPLETE_TALON_VERIFIED && !isBotInControl;
    return isDeclarers && tableCards.length === 0;
  }

  /** Each seat's card in the trick. A complete one is no seat's any more, unless the user is to see it. */
  @computedStruct get tableDisplayCards(): BySide<Card> {
    const { tableCards, tableCardsBySide, isTwoPlayers, userEnabledFor } = this.input;
    const isComplete = tableCards.length === (isTwoPlayers ? 2 : 3);
    return isComplete && userEnabledFor.type !== 'CONFIRM' ? {} : tableCardsBySide;
  }

  /** The talon while it lies open, before the declarer takes it. */
  @computedStruct get openTalon(): readonly Card[] {
    const { items } = this.layoutGroups[this.talonSide];
    return items.filter(({ layout }) => layout.id.type === 'TALON').flatMap(({ card }) => card ?? []);
  }

  /** From left to right. */
  @computed get suits(): readonly Suit[] {
    const { suitOrder } = this.input;
    // As in "ORDER_0213".
    return Suit.ALL.toSorted((a, b) => suitOrder.indexOf(`${a}`) - suitOrder.indexOf(`${b}`));
  }

  /** The open hands at the sides reach far into the table. */
  get hasWideHands(): boolean {
    const { West, East } = this.layoutGroups;
    return West.isGrouped || East.isGrouped;
  }

  /** All cards to draw. */
  @computed({ equals: compareShallow }) get displayList(): readonly CardDisplayModel[] {
    if (!this.isActualize || !this.#displayList) {
      this.#displayList = this.#groups.filter((seat) => seat.isReady).flatMap((seat) => seat.items);
    }
    return this.#displayList;
  }

  /** The user may act with the cards of this side. */
  isEnabled(side: Side): boolean {
    const { playerToSide, current, userEnabledFor, hasDialogOpen, hasActiveOffer } = this.input;
    const isAsked = userEnabledFor.type === 'MOVE' || userEnabledFor.type === 'DROP';
    return (
      isAsked &&
      playerToSide(current) === side &&
      this.tableDisplayCards[side] === undefined &&
      !hasDialogOpen &&
      !hasActiveOffer
    );
  }

  /** The order of a hand, for sorting. */
  readonly cardSortingFunc = (a: Card, b: Card): number => {
    const { cardSorting } = this.input;
    const bySuit = this.suits.indexOf(Card.suit(a)) - this.suits.indexOf(Card.suit(b));
    if (bySuit !== 0) return bySuit;
    if (cardSorting === 'NONE') return this.#randomOrder[a] - this.#randomOrder[b];
    return cardSorting === 'DESCENDING' ? b - a : a - b;
  };

  // The steps of a deal.

  readonly animateStart = async (): Promise<void> => {
    this.#shuffleOrder();
    await Promise.all([delay(350), this.#prepare()]);
    await this.#deal();
  };

  readonly animateComplete = (): Promise<void> => this.#deal();

  /** Completes by its time, whatever the seat still waits for. */
  readonly animateCardIn = (card: Card, player: Player, talonIndex?: number): Promise<void> => {
    void this.#seatOf(player)?.steps.animateIn(card, talonIndex);
    return delay(this.input.animTime);
  };

  readonly animateCardOut = async (player: Player): Promise<void> => {
    const taker = this.input.playerToSide(player);
    if (taker) await this.#forAllSeats((seat) => seat.steps.animateOut(taker));
  };

  readonly animateDrop = (player: Player): Promise<void> => {
    void this.#seatOf(player)?.steps.animateDrop();
    return delay(70);
  };

  readonly animateReset = async (isAnimated = false): Promise<void> => {
    this.input.dropModel.clearDropCards();
    this.#setReplayHintEnabled(false);
    if (isAnimated) await this.#forAllSeats((seat) => seat.steps.animateReset());
    else this.#reset();
  };

  /**
   * Brings the table in line with a deal that has changed without steps. `isTakenBack`: the cards of the trick fly
   * back first. Of several requests each waits for the one before.
   */
  readonly actualizeClient = (isTakenBack = false): Promise<void> => {
    this.#refresh = this.#refresh.then(async () => {
      this.#setActualize(true);
      await this.#forAllSeats(async (seat) => {
        if (isTakenBack) await seat.steps.resetTableCardsTween();
        await seat.steps.actualizeClient();
      });
      await delay(100);
      this.#setActualize(false);
    });
    return this.#refresh;
  };

  /** Lets these cards blink in the hands; none ends it. */
  readonly animateHighlight = action((cards: readonly Card[]): void => {
    this.highlightedCards = cards;
  });

  // A finger on the table, beside the cards.

  /** Spreads the trick, and in a replay shows all cards, for as long as the finger rests. */
  readonly toggleLongPress = (isOn: boolean): void => {
    const { phase, isReplay, tableCards } = this.input;
    if (!isOn || (isReplay && phase !== RoundPhase.COMPLETE)) this.toggleReplayHint(isOn);
    if (!isOn || (tableCards.length !== 1 && phase > RoundPhase.TRADE_COMPLETE)) {
      this.toggleTableCardsExpanded(isOn);
    }
  };

  /** After the deal, gives an open hand more room. The point is relative to the table's view. */
  readonly onPress = (point: Point): void => {
    const side = this.#sideAt(point);
    if (side && this.layoutGroups[side].isOpen && this.input.phase === RoundPhase.COMPLETE) {
      this.expandModel.expand(side);
    }
  };

  /** A short touch beside the cards that can be played. */
  readonly onTap = ({ x, y }: Point): void => {
    const { onTableTap, onOtherHandTap, cardScaleModel } = this.input;
    const { cardWidth, cardHeight } = cardScaleModel;
    const isOnHand = this.displayList.some(({ card, isOnHome, layout: { point } }) => {
      const isInside = Math.abs(x - point.x - cardWidth / 2) < cardWidth / 2;
      return card !== undefined && isOnHome && isInside && y > point.y && y < point.y + cardHeight;
    });
    if (isOnHand) onOtherHandTap?.();
    onTableTap?.();
  };

  toggleReplayHint(isOn: boolean): void {
    for (const seat of this.#groups) void seat.steps.toggleReplayHint(isOn);
    this.#setReplayHintEnabled(isOn);
  }

  toggleTableCardsExpanded(isExpanded: boolean): void {
    for (const seat of this.#groups) seat.toggleTableCardsExpanded(isExpanded);
  }

  get #groups(): readonly LayoutGroup[] {
    return Side.ALL.map((side) => this.layoutGroups[side]);
  }

  /** Makes the cards that are about to be dealt. */
  async #prepare(): Promise<void> {
    const end = monotonicNow() + MAX_PREPARATION_TIME;
    let made = 0;
    for (const seat of this.#groups) {
      for (const [place, card] of seat.dealtCards.entries()) {
        if (made++ % 2 === 0) await nextFrame();
        if (monotonicNow() > end) return;
        seat.prepareItem(card, place);
      }
    }
  }

  async #deal(): Promise<void> {
    const hands: Promise<void>[] = [];
    for (const seat of this.#groups) {
      hands.push(seat.steps.animateStart());
      // All in one frame would hold up a slow phone.
      await nextFrame();
    }
    await Promise.all(hands);
    await delay(250);
  }

  #seatOf(player: Player): LayoutGroup | undefined {
    const side = this.input.playerToSide(player);
    return side && this.layoutGroups[side];
  }

  async #forAllSeats(step: (seat: LayoutGroup) => unknown): Promise<void> {
    await Promise.all(this.#groups.map(step));
  }

  #sideAt(point: Point): Side | undefined {
    const { rootDimensions, cardScaleModel } = this.input;
    const { width, height } = rootDimensions;
    const { cardWidth, cardHeight } = cardScaleModel;
    const x = point.x - rootDimensions.x;
    const y = point.y - rootDimensions.y;
    const band = DisplayModel.isLandscape ? cardWidth * 4 : cardWidth;
    const isBeside = y >= cardHeight && y <= height;
    if (isBeside && x >= 0 && x <= band) return 'West';
    if (isBeside && x >= width - band && x <= 2 * width - band) return 'East';
    if (x < band || x > width) return undefined;
    if (y >= 0 && y <= cardHeight) return 'North';
    return y >= height - cardHeight && y <= 2 * height - cardHeight ? 'South' : undefined;
  }

  @action #reset(): void {
    for (const seat of this.#groups) seat.steps.reset();
  }

  @action #setActualize(isActualize: boolean): void {
    this.isActualize = isActualize;
  }

  @action #setReplayHintEnabled(isEnabled: boolean): void {
    this.isReplayHintEnabled = isEnabled;
  }

  @action #shuffleOrder(): void {
    this.#randomOrder = drawRandomOrder();
  }
}

const nextFrame = () => new Promise<void>(onNextFrame);

/** By card. */
const drawRandomOrder = (): readonly number[] => Array.from({ length: Card.HIDDEN }, random);
