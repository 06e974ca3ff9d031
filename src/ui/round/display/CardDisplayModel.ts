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

/** Delay before a card moves to its place in the hand, in ms. A later move within this time replaces it. */
const MOVE_DELAY = 50;
/** How long `isSnapping` stays true after the card has arrived, in ms. */
const EXTRA_SNAP_TIME = 50;

/** The values that a card reads from its side of the table. */
export interface CardSeat {
  readonly side: Side;
  /**
   * Whose cards these are, for screen readers: the player's name, or the word for the talon. `undefined` for
   * the user's own cards.
   */
  readonly owner: string | undefined;
  /** Handles taps and drags on the cards. */
  readonly gestures: SeatGestures;
  /** Whether the user has to play one of these cards or choose the drop from them. */
  readonly isEnabled: boolean;
  /** Whether the user can tap or drag the cards at the moment. */
  readonly isInteractionEnabled: boolean;
  readonly isDropPhase: boolean;
  readonly isHapticsEnabled: boolean;
  readonly availableMoves: readonly Card[];
  /** The cards that blink while they are in the hand. */
  readonly highlightedCards: readonly Card[];
  readonly cardDeck: CardDeck;
  /** How long a card takes to move to its place, in ms. */
  readonly animTime: number;
  /** Where a card goes if the user drags it far enough: its place in the trick, or a free drop slot. */
  readonly targetPoint: Point | undefined;
  /** Whether only one card lies at the talon's two places. It then counts as a card of the trick. */
  readonly isOnlyTalonCard: boolean;
  /** Returns the next card in the hand or, for the last one, the previous card. */
  getNeighbour(card: Card): CardDisplayModel | undefined;
}

interface CardDisplayModelInput {
  readonly seat: CardSeat;
  /** The card, or `undefined` if it is face down. */
  readonly card: Card | undefined;
  readonly flag: CardFlag;
  /** Where the card enters the table. */
  readonly startPoint: Point;
}

/**
 * One card on the table. It knows its place and whether it is on the way there, and `CardDisplayView` moves
 * it. There are two kinds of movement:
 *
 * - `setLayout` gives the card a new place. `isInTween` is set until it has arrived.
 * - After a drag, the card moves to the trick, to a drop slot or back to its old place. `isSnapping` is set
 *   until it has arrived. The card is played on arrival, and `setLayout` then records the new place.
 */
export class CardDisplayModel {
  /** Number of cards created so far. Makes each `key` unique. */
  static KEY = 0;

  readonly key = `card_${CardDisplayModel.KEY++}`;
  readonly seat: CardSeat;

  @observableRef accessor card: Card | undefined;
  @observableRef accessor flag: CardFlag;
  /**
   * The card's place in the hand, or where it entered the table. It returns there if the user lets go too
   * early.
   */
  @observableRef accessor startPoint: Point;
  /** The card's place. While the card is moving, this is already the new place. */
  @observableRef accessor layout: CardLayout;
  @observableRef accessor snapConfig: SnapConfig;
  /** Where the card is moving to. `undefined` while it isn't moving. */
  @observableRef accessor isInTween: CardPositionID | undefined;
  /** The card is outside the hand, or on its way out. */
  @observableRef accessor isOutOfHome = false;
  /** The user has let go of the card, and it is moving to the trick, to a drop slot or back to the hand. */
  @observableRef accessor isSnapping = false;
  @observableRef accessor depth = 0;
  /** The card isn't on the table. Its view is ready for the next deal. */
  @observableRef accessor isHidden = false;

  /** Where the card has arrived after a drag. `undefined` once the card has been given another place. */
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

  /** Whether the rules let the user play this card, or choose it for the drop. */
  get isAllowed(): boolean {
    const { availableMoves } = this.seat;
    // While the user chooses the drop, `availableMoves` is usually empty, because any card may be dropped. In
    // the tutorial, it contains the two cards to drop.
    return availableMoves.length === 0 || (this.card !== undefined && availableMoves.includes(this.card));
  }

  /** Where the card goes if the user drags it far enough. If it can't be played, it returns to its place. */
  get derivedTargetPoint(): Point {
    const { isDropPhase, availableMoves, targetPoint } = this.seat;
    const isFree = this.card !== undefined && (isDropPhase || availableMoves.includes(this.card));
    return (isFree && targetPoint) || this.startPoint;
  }

  /** Turns the card face up or, if it is `undefined`, face down. */
  @action setCard(card: Card | undefined): void {
    this.card = card;
  }

  /** Reuses this model and its view for a card that is about to be dealt. */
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

  /** Moves the card to a new place. If an earlier move is still delayed, this one replaces it. */
  setLayout(layout: CardLayout, isTween: boolean, isDelayed = false): void {
    this.#stop();
    if (isDelayed) this.#layoutTimer = setTimeout(() => this.#apply(layout, isTween), MOVE_DELAY);
    else this.#apply(layout, isTween);
  }

  /** Cancels a delayed move. A card that the user has just let go of isn't played any more. */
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
   * Called when the user lets go of the card, which then moves to `restingPoint`. A timer tells
   * `SeatGestures` when the card has arrived. The end of the animation can't do that, because a hidden tab
   * draws nothing.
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

  /**
   * Whether the card keeps its rotation when it moves to a new place: if it stays in the trick, or if it
   * moves from the talon to the hand.
   */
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

  /** Changes the card's depth. That of an open card never decreases, unless the card stays in the hand. */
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
