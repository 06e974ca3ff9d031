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
  /** Returns the side on which a seat is. Seat 3 is the talon. */
  readonly playerToSide: (player: Player) => Side | undefined;
  readonly names: BySide<string>;
  /** Called with the reason when a card that the user tried to play wasn't played. */
  readonly onCardFailure?: (failure: CardFailure) => void;
  /** Called after a tap that didn't hit a card that the user can play. */
  readonly onTableTap?: () => void;
  /** Called after a tap on open cards that the user can't play at the moment. */
  readonly onOtherHandTap: () => void;
  /** The cards of open hands. `undefined` for a hidden hand. */
  readonly hand: BySide<readonly Card[] | undefined>;
  /** All hands in a replay, also the hidden ones. */
  readonly replay_hand: BySide<readonly Card[] | undefined>;
  readonly hand_length: BySide<number>;
  readonly tableCardsBySide: BySide<Card>;
  /** The cards of the trick, in the order of play. */
  readonly tableCards: readonly Card[];
  /** What the deal needs from the user now, for example a bid or a card. */
  readonly userEnabledFor: UserAction;
  /** The talon and the drop. `undefined` until all hands may be shown at the end of the deal. */
  readonly roundCompleteData:
    | { readonly talon: readonly Card[]; readonly drop?: readonly Card[] | undefined }
    | undefined;
  readonly isReplay: boolean;
  /** This is an all-pass deal of two players, so a trick has only two cards. */
  readonly isTwoPlayers: boolean;
  readonly availableMoves: readonly Card[];
  readonly isHapticsEnabled: boolean;
  readonly suitOrder: NonNullable<SettingsData['suitOrder']>;
  readonly cardSorting: NonNullable<SettingsData['cardSorting']>;
  readonly cardDeck: CardDeck;
  /** How long a card takes to move to its place, in ms: 70 with quick animations, otherwise 250. */
  readonly animTime: number;
  /** Somebody other than the user has to act next: a bot or, online, maybe another person. */
  readonly isBotInControl: boolean;
  readonly phase: RoundPhase;
  /** The seat that has to act now. */
  readonly current: Player;
  readonly dropModel: MakeDropModel;
  readonly moveModel: MakeMoveModel;
  readonly cardScaleModel: CardScaleModel;
  readonly rootDimensions: LayoutDimensions;
  readonly centerPoint: Point;
  readonly hasDialogOpen: boolean;
  readonly hasActiveOffer: boolean;
}

/** Maximum time for creating cards ahead of the deal, in ms. The rest are created while dealing. */
const MAX_PREPARATION_TIME = 600;

/** The card table of one screen, for all its deals. `LayoutGroup.ts` explains how its parts work together. */
export class RootModel {
  /** A refresh is replacing the cards. Meanwhile, the screen keeps showing the old ones. */
  @observableRef accessor isActualize = false;
  /** The hidden hands of a replay are being shown. */
  @observableRef accessor isReplayHintEnabled = false;
  @observableRef accessor highlightedCards: readonly Card[] = [];
  /** A random number for each card. It sorts the cards of a suit if the user has switched sorting off. */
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

  /** The user is choosing the drop. */
  @computed get isDropPhase(): boolean {
    const { phase, isBotInControl, tableCards } = this.input;
    const isDeclarers = phase === RoundPhase.TRADE_CYCLE_COMPLETE_TALON_VERIFIED && !isBotInControl;
    return isDeclarers && tableCards.length === 0;
  }

  /**
   * Each side's card in the trick. Empty if the trick is complete, unless the user still has to confirm it.
   */
  @computedStruct get tableDisplayCards(): BySide<Card> {
    const { tableCards, tableCardsBySide, isTwoPlayers, userEnabledFor } = this.input;
    const isComplete = tableCards.length === (isTwoPlayers ? 2 : 3);
    return isComplete && userEnabledFor.type !== 'CONFIRM' ? {} : tableCardsBySide;
  }

  /** The open talon, until the declarer picks it up. */
  @computedStruct get openTalon(): readonly Card[] {
    const { items } = this.layoutGroups[this.talonSide];
    return items.filter(({ layout }) => layout.id.type === 'TALON').flatMap(({ card }) => card ?? []);
  }

  /** The suits in the order in which they lie in a hand, from left to right. */
  @computed get suits(): readonly Suit[] {
    const { suitOrder } = this.input;
    // The setting names the suits in the chosen order, as in "ORDER_0213".
    return Suit.ALL.toSorted((a, b) => suitOrder.indexOf(`${a}`) - suitOrder.indexOf(`${b}`));
  }

  /** Open hands at the left or right have a row for each suit and reach far into the table. */
  get hasWideHands(): boolean {
    const { West, East } = this.layoutGroups;
    return West.isGrouped || East.isGrouped;
  }

  /** All cards on the table. During a refresh, these are the old ones. */
  @computed({ equals: compareShallow }) get displayList(): readonly CardDisplayModel[] {
    if (!this.isActualize || !this.#displayList) {
      this.#displayList = this.#groups.filter((seat) => seat.isReady).flatMap((seat) => seat.items);
    }
    return this.#displayList;
  }

  /** Whether the user has to play a card of this side or choose the drop from it. */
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

  /** Compares two cards to sort a hand, as the settings say. */
  readonly cardSortingFunc = (a: Card, b: Card): number => {
    const { cardSorting } = this.input;
    const bySuit = this.suits.indexOf(Card.suit(a)) - this.suits.indexOf(Card.suit(b));
    if (bySuit !== 0) return bySuit;
    if (cardSorting === 'NONE') return this.#randomOrder[a] - this.#randomOrder[b];
    return cardSorting === 'DESCENDING' ? b - a : a - b;
  };

  // The animations of a deal. `AnimationModel` calls them.

  readonly animateStart = async (): Promise<void> => {
    this.#shuffleOrder();
    await Promise.all([delay(350), this.#prepare()]);
    await this.#deal();
  };

  readonly animateComplete = (): Promise<void> => this.#deal();

  /** Resolves after `animTime`, even if the card has to wait before it can move. */
  readonly animateCardIn = (card: Card, player: Player, talonIndex?: number): Promise<void> => {
    const seat = this.#seatOf(player);
    seat?.justPlayed.delete(card);
    void seat?.steps.animateIn(card, talonIndex);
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
   * Replaces all cards by those of the deal, after it has changed without animations. If `isTakenBack`, cards
   * that are no longer in the trick move back first. Refreshes run one after the other.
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

  /** Makes these cards blink while they are in a hand. An empty list ends it. */
  readonly animateHighlight = action((cards: readonly Card[]): void => {
    this.highlightedCards = cards;
  });

  // Methods for touches on the table itself, or on cards that the user can't play.

  /**
   * Called when a long press begins and when any touch ends. In between, the trick is spread out, and a
   * replay shows all hands.
   */
  readonly toggleLongPress = (isOn: boolean): void => {
    const { phase, isReplay, tableCards } = this.input;
    if (!isOn || (isReplay && phase !== RoundPhase.COMPLETE)) this.toggleReplayHint(isOn);
    if (!isOn || (tableCards.length !== 1 && phase > RoundPhase.TRADE_COMPLETE)) {
      this.toggleTableCardsExpanded(isOn);
    }
  };

  /**
   * Called when a touch begins. If the deal is over and the touch is on an open hand, that hand gets more
   * room. `point` is relative to the table's view.
   */
  readonly onPress = (point: Point): void => {
    const side = this.#sideAt(point);
    if (side && this.layoutGroups[side].isOpen && this.input.phase === RoundPhase.COMPLETE) {
      this.expandModel.expand(side);
    }
  };

  /**
   * Called after a short tap on the table itself, or on a card that the user can't play. The point is
   * relative to the table's view.
   */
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

  /** Creates the cards of the next deal, two with each frame. */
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
      // Dealing all hands within one frame would make a slow phone stutter.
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

/** Returns a random number for each card. */
const drawRandomOrder = (): readonly number[] => Array.from({ length: Card.HIDDEN }, random);
