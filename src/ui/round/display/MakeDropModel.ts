import { action, computedStruct, observableRef } from 'mobx';
import type { Card } from '../../../core/model/Card';
import type { Point } from '../../components/AnimatedPoint';
import { distanceOf } from '../../components/DragMotion';
import type { DropPoint } from './DropPoint';

/** Distance from the middle of the table to each drop slot, in points. */
const PADDING = 10;
/** A card goes into a drop slot if it comes to rest at most this far from the slot, in points. */
const MAX_SLOT_DISTANCE = 150;

interface MakeDropModelInput {
  readonly centerPoint: Point;
  readonly cardWidth: number;
  readonly cardHeight: number;
}

/** The two slots in the middle of the table into which the user puts the cards of the drop. */
export class MakeDropModel {
  readonly #input: MakeDropModelInput;
  @observableRef accessor leftCard: Card | undefined;
  @observableRef accessor rightCard: Card | undefined;
  /** The user is dragging a card out of its slot. */
  @observableRef accessor isDraggingDropCard = false;

  constructor(input: MakeDropModelInput) {
    this.#input = input;
  }

  @computedStruct get leftPoint(): Point {
    return this.#pointAt(-1);
  }

  @computedStruct get rightPoint(): Point {
    return this.#pointAt(1);
  }

  /** The slot for the next card. `undefined` if both are taken or a card is being dragged out of one. */
  get activeTargetPoint(): Point | undefined {
    if (this.isDraggingDropCard) return undefined;
    if (this.leftCard === undefined) return this.leftPoint;
    return this.rightCard === undefined ? this.rightPoint : undefined;
  }

  /** The cards in the drop slots, with the left one first. */
  @computedStruct get dropCards(): readonly Card[] {
    return [this.leftCard, this.rightCard].filter((card) => card !== undefined);
  }

  @action onDragStart(card: Card): void {
    this.isDraggingDropCard = this.dropCards.includes(card);
  }

  @action resetIsDragging(): void {
    this.isDraggingDropCard = false;
  }

  /** Removes the card from its slot, if it is in one. */
  @action onTap(card: Card): void {
    if (this.leftCard === card) this.leftCard = undefined;
    else if (this.rightCard === card) this.rightCard = undefined;
  }

  @action onDoubleTap(card: Card): void {
    this.resetIsDragging();
    if (this.dropCards.includes(card)) this.onTap(card);
    else if (this.leftCard === undefined) this.leftCard = card;
    else if (this.rightCard === undefined) this.rightCard = card;
  }

  @action onDrop(card: Card, point: Point): void {
    this.resetIsDragging();
    if (this.dropCards.includes(card)) {
      this.onTap(card);
      return;
    }
    const closest = this.getClosest(point);
    if (closest === 'NONE') return;
    const isLeftFree = this.leftCard === undefined;
    const isRightFree = this.rightCard === undefined;
    // If only one of the two drop slots is free, the card goes there, even if the other one is closer.
    const isLeft = isLeftFree === isRightFree ? closest === 'LEFT' : isLeftFree;
    if (isLeft) this.leftCard = card;
    else this.rightCard = card;
  }

  readonly clearDropCards: () => void = action(() => {
    this.leftCard = undefined;
    this.rightCard = undefined;
  });

  getClosest(point: Point): DropPoint {
    const left = distanceOf(point, this.leftPoint);
    const right = distanceOf(point, this.rightPoint);
    if (left < right && left <= MAX_SLOT_DISTANCE) return 'LEFT';
    return right < left && right <= MAX_SLOT_DISTANCE ? 'RIGHT' : 'NONE';
  }

  #pointAt(side: 1 | -1): Point {
    const { centerPoint, cardWidth, cardHeight } = this.#input;
    return {
      x: centerPoint.x + side * (PADDING + cardWidth / 2),
      y: centerPoint.y + cardHeight / 2,
    };
  }
}
