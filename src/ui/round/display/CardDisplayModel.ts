import { action, computed, observableRef } from 'mobx';
import type { Card } from '../../../core/model/Card';
import type { Side } from '../../../modules/game/Side';
import type { CardDeck } from '../../../modules/settings/CardDeck';
import { clockTick } from '../../../platform/haptics';
import type { Point } from '../../components/AnimatedPoint';
import { isSamePoint } from '../../components/DragMotion';
import type { CardFlag } from './CardFlag';
import type { CardLayout } from './CardLayout';
import { CardPositionID } from './CardPositionID';
import type { SeatGestures } from './SeatGestures';
import type { SnapConfig } from './SnapConfig';

/** Requests for a place that come closer together than this move a card once, in ms. */
const MOVE_DELAY = 50;
/** How much longer than its way a thrown card counts as being thrown, in ms. */
const EXTRA_SNAP_TIME = 50;

/** What a card reads of its seat. */
export interface CardSeat {
  readonly side: Side;
  /** Whose cards they are; none are the user's. */
  readonly owner: string | undefined;
  /** Hear what a finger does. */
  readonly gestures: SeatGestures;
  /** The user is to act with the seat's cards. */
  readonly isEnabled: boolean;
  /** And they lie still. */
  readonly isInteractionEnabled: boolean;
  readonly isDropPhase: boolean;
  readonly isHapticsEnabled: boolean;
  readonly availableMoves: readonly Card[];
  /** These blink, while they lie in the hand. */
  readonly highlightedCards: readonly Card[];
  readonly cardDeck: CardDeck;
  /** How long a card runs to its place, in ms. */
  readonly animTime: number;
  /** Where a card may be thrown. */
  readonly targetPoint: Point | undefined;
  /** One card of the seat lies at a place of the talon. */
  readonly isOnlyTalonCard: boolean;
  /** The card beside this one in the hand. */
  getNeighbour(card: Card): CardDisplayModel | undefined;
}

interface CardDisplayModelInput {
  readonly seat: CardSeat;
  /** None: the card lies face down. */
  readonly card: Card | undefined;
  readonly flag: CardFlag;
  /** Where it enters the table. */
  readonly startPoint: Point;
}

/** A card on the table: where it belongs, and on what way it is. Its view follows. */
export class CardDisplayModel {
  /** Tells the cards of all deals apart. */
  static KEY = 0;

  readonly key = `card_${CardDisplayModel.KEY++}`;
  readonly seat: CardSeat;

  @observableRef accessor card: Card | undefined;
  @observableRef accessor flag: CardFlag;
  /** Where it returns when a finger lets it go too early. */
  @observableRef accessor startPoint: Point;
  /** The last place that it was given, from the beginning of its way there. */
  @observableRef accessor layout: CardLayout;
  @observableRef accessor snapConfig: SnapConfig;
  /** What it is moving to. */
  @observableRef accessor isInTween: CardPositionID | undefined;
  @observableRef accessor isOutOfHome = false;
  /** A finger has let it go, and it runs to its place. */
  @observableRef accessor isSnapping = false;
  @observableRef accessor depth = 0;
  /** It has left the table, or is about to be dealt. */
  @observableRef accessor isHidden = false;

  /** Where a finger has thrown it to, until it is given a place. */
  #thrownTo?: Point;
  #layoutTimer?: ReturnType<typeof setTimeout>;
  #landingTimer?: ReturnType<typeof setTimeout>;
  #snapTimer?: ReturnType<typeof setTimeout>;

  constructor({ seat, card, flag, startPoint }: CardDisplayModelInput) {
    this.seat = seat;
    this.card = card;
    this.flag = flag;
    this.startPoint = startPoint;
    this.layout = startLayout(startPoint);
    this.snapConfig = startSnap(startPoint);
  }

  @computed get isSelected(): boolean {
    return this.#isActive(this.seat.gestures.selectedCard);
  }

  @computed get isDragged(): boolean {
    return this.#isActive(this.seat.gestures.dragCard);
  }

  get isOnDrop(): boolean {
    const { type } = this.layout.id;
    return type === 'DROP_LEFT' || type === 'DROP_RIGHT';
  }

  @computed get isOnHome(): boolean {
    const isStaying = this.isInTween === undefined || this.isInTween.type === 'HOME';
    return isStaying && (this.layout.id.type === 'HOME' || this.isOnDrop);
  }

  get isOnTable(): boolean {
    const { type } = this.layout.id;
    return (
      type === 'TABLE' || (type === 'TALON' && this.seat.isOnlyTalonCard) || this.isInTween?.type === 'TABLE'
    );
  }

  get isRemoved(): boolean {
    return this.layout.id.type === 'REMOVE';
  }

  @computed get isHighlighted(): boolean {
    const isMeant = this.card !== undefined && this.seat.highlightedCards.includes(this.card);
    return isMeant && this.layout.id.type === 'HOME' && !this.isInTween;
  }

  /** Where a finger may throw it: back, when it may not be played. */
  get derivedTargetPoint(): Point {
    const { isDropPhase, availableMoves, targetPoint } = this.seat;
    const isFree = this.card !== undefined && (isDropPhase || availableMoves.includes(this.card));
    return (isFree && targetPoint) || this.startPoint;
  }

  /** Turns it face up, or without a card face down. */
  @action setCard(card: Card | undefined): void {
    this.card = card;
  }

  /** Makes another card of it, where that one enters the table. */
  @action renew(card: Card | undefined, flag: CardFlag, startPoint: Point): void {
    const isNew = this.snapConfig.id === CardPositionID.START && isSamePoint(startPoint, this.startPoint);
    this.card = card;
    this.flag = flag;
    if (isNew) return;
    this.startPoint = startPoint;
    this.layout = startLayout(startPoint);
    this.snapConfig = startSnap(startPoint);
    this.depth = 0;
    this.isOutOfHome = false;
    this.#thrownTo = undefined;
  }

  @action setHidden(isHidden: boolean): void {
    this.isHidden = isHidden;
  }

  /** Gives it a place; of several requests the last one holds. */
  setLayout(layout: CardLayout, isTween: boolean, isDelayed = false): void {
    this.#stop();
    if (isDelayed) this.#layoutTimer = setTimeout(() => this.#apply(layout, isTween), MOVE_DELAY);
    else this.#apply(layout, isTween);
  }

  /** Lets it lie where it is. */
  @action reset(): void {
    this.#stop();
    clearTimeout(this.#landingTimer);
    clearTimeout(this.#snapTimer);
    this.isSnapping = false;
  }

  readonly onTap = (): void => {
    if (this.card !== undefined) this.seat.gestures.onTap(this.card);
  };

  readonly onDoubleTap = (): void => {
    if (this.card !== undefined) this.seat.gestures.onDoubleTap(this.card);
  };

  readonly onDragStart = (): void => {
    if (this.card !== undefined) this.seat.gestures.onDragStart(this.card);
  };

  /**
   * A finger has let it go, and it runs to `restingPoint`. The seat hears of it when the way's time is over, whether
   * or not anything is drawn.
   */
  readonly onDrop = action((restingPoint: Point): void => {
    const { card, startPoint, seat } = this;
    const { animTime } = seat;
    clearTimeout(this.#landingTimer);
    clearTimeout(this.#snapTimer);
    this.isSnapping = true;
    this.#snapTimer = setTimeout(() => this.#endSnapping(), animTime + EXTRA_SNAP_TIME);
    if (card === undefined) return;
    this.#landingTimer = setTimeout(() => {
      this.#thrownTo = restingPoint;
      seat.gestures.onSnap(card, restingPoint, startPoint);
    }, animTime);
    seat.gestures.onDragEnd();
  });

  #isActive(card: Card | undefined): boolean {
    return card !== undefined && card === this.card && this.seat.isInteractionEnabled;
  }

  @action #endSnapping(): void {
    this.isSnapping = false;
  }

  #stop(): void {
    clearTimeout(this.#layoutTimer);
    this.#tweenOff();
  }

  @action #apply(layout: CardLayout, isTween: boolean): void {
    if (this.isRemoved) return;
    const { point, rotation, alpha, id, depth = 0 } = layout;
    const current = this.#thrownTo ?? this.layout.point;
    if (isSamePoint(point, this.layout.point) && isSamePoint(point, current)) {
      if (!this.isOnTable) this.#setDepth(layout);
      return;
    }
    this.#thrownTo = undefined;
    const preserveRotation = this.#keepsRotation(id);
    this.snapConfig = { point, rotation, alpha, id, depth, isTween, preserveRotation };
    this.isInTween = id;
    this.isOutOfHome = isAway(id);
    this.#setDepth(layout);
    this.#setFinalLayout(layout);
    if (isTween) this.#layoutTimer = setTimeout(() => this.#tweenOff(), this.seat.animTime);
    else this.#tweenOff();
  }

  /** A played card stays as it fell, and one that comes back to the hand as it was held. */
  #keepsRotation(id: CardPositionID): boolean {
    const { isInTween, isOnTable, isOutOfHome, layout } = this;
    const isStackedAgain = isStacked(layout.id) && isStacked(id) && isOnTable && !isInTween;
    const isFromTalon = layout.id.type === 'HOME' || layout.id.type === 'TALON';
    return isStackedAgain || (isOutOfHome && id.type === 'HOME' && isFromTalon);
  }

  #setFinalLayout(layout: CardLayout): void {
    const { id, point } = layout;
    if (id.type === 'TABLE' && this.seat.isHapticsEnabled) clockTick();
    if (id.type === 'HOME') this.startPoint = point;
    this.layout = layout;
  }

  /** Only within the hand may an open card sink behind others. */
  #setDepth({ id, depth = 0 }: CardLayout): void {
    const isSorted = id.type === 'HOME' && this.layout.id.type === 'HOME';
    if (depth > 0 && (this.card === undefined || isSorted || depth > this.depth)) this.depth = depth;
  }

  @action #tweenOff(): void {
    this.isInTween = undefined;
    this.isOutOfHome = isAway(this.layout.id);
  }
}

const startLayout = (point: Point): CardLayout => ({
  point,
  alpha: 1,
  rotation: 0,
  id: CardPositionID.HOME,
});

const startSnap = (point: Point): SnapConfig => ({
  ...startLayout(point),
  id: CardPositionID.START,
  isTween: false,
  preserveRotation: false,
});

const isAway = ({ type }: CardPositionID): boolean => type !== 'HOME' && type !== 'START';

const isStacked = (id: CardPositionID): boolean => id.type === 'TABLE' && !id.isExpanded;
