import { computed, computedStruct } from 'mobx';
import type { Card } from '../../../core/model/Card';
import { RoundPhase } from '../../../core/model/RoundPhase';
import { clamp } from '../../../core/utils/NumberUtils';
import type { Side } from '../../../modules/game/Side';
import { random } from '../../../platform/random';
import type { Point } from '../../components/AnimatedPoint';
import { DeviceType } from '../../display/DeviceType';
import { DisplayModel } from '../../display/DisplayModel';
import type { CardScale } from './CardScaleModel';
import type { LayoutDimensions } from './LayoutDimensions';
import type { LayoutGroupExpandMode } from './LayoutGroupExpandMode';

/** Where a seat's played card lies. */
type CardCell = 'LEFT' | 'RIGHT' | 'CENTER' | 'TALON' | 'LEFT_TWO' | 'RIGHT_TWO';

export interface LayoutHelperInput {
  readonly side: Side;
  readonly talonSide: Side;
  /** The hand lies face up. */
  readonly isOpen: boolean;
  readonly isTwoPlayers: boolean;
  readonly phase: RoundPhase;
  /** The area that the cards may use. */
  readonly rootDimensions: LayoutDimensions;
  readonly groupWidth: number;
  readonly groupHeight: number;
  readonly centerPoint: Point;
  readonly cardWidth: number;
  readonly cardHeight: number;
  readonly cardScale: CardScale;
  readonly expandMode: LayoutGroupExpandMode;
  /** In the order of play. */
  readonly tableCards: readonly Card[];
}

/** Free at the ends of a hand, and between it and the edge of the table. */
export const INSET = 8;
/** Before each suit but the first. */
const SUIT_GAP = 10;
/** Neighbouring cards of a row overlap at least so much. */
const MIN_OVERLAP = 10;

/** How far the rank reaches down a card, and how far and wide it is with its suit below it, in card sizes. */
const RANK_HEIGHT = 0.24;
export const INDEX_HEIGHT = 0.42;
const INDEX_WIDTH = 0.33;
/** What a hand leaves to its neighbour in a corner, in card sizes. */
const CORNER_SIZE = 1.2;
/** Between suit rows that stand close, in card heights. */
const ROW_PITCH = 0.36;
/** How far the trick reaches to each side, in card widths, and from top to bottom, in card heights. */
const TRICK_REACH_LANDSCAPE = 1.6;
const TRICK_REACH_PORTRAIT = 1.5;
const TRICK_HEIGHT = 1.14;
/** It begins so far below the middle card's place, in card heights. */
const TRICK_TOP = 0.12;

/** What can be done when a deal is over takes so much room above the user's hand, in points. */
export const END_BUTTONS = { width: 340, height: 100 };

/** The hands' layers, the user's in front. */
const LAYERS: Readonly<Record<Side, number>> = { North: 1200, West: 2400, East: 3600, South: 4800 };
export const TABLE_LAYER = 10000;

/** From the middle, in card sizes. */
const CELLS: Readonly<Record<CardCell, Point>> = {
  LEFT: { x: -0.75, y: 0.2 },
  RIGHT: { x: 0.75, y: 0.2 },
  CENTER: { x: 0, y: 1 / 6 },
  TALON: { x: 0, y: -0.25 },
  LEFT_TWO: { x: -0.5, y: 5 / 48 },
  RIGHT_TWO: { x: 5 / 12, y: 1 / 48 },
};
const SPREAD_CELLS: Readonly<Record<CardCell, Point>> = {
  LEFT: { x: -1, y: 0 },
  RIGHT: { x: 1, y: 0 },
  CENTER: { x: 0, y: 0.5 },
  TALON: { x: 0, y: -0.5 },
  LEFT_TWO: { x: -1, y: 0 },
  RIGHT_TWO: { x: 1, y: 0 },
};

/** Towards a side, as x and y. */
const DIRECTIONS: Readonly<Record<Side, Point>> = {
  East: { x: 1, y: 0 },
  North: { x: 0, y: -1 },
  South: { x: 0, y: 1 },
  West: { x: -1, y: 0 },
};

/** Upright, columns at the sides would leave no room for the trick between them. */
export const isTooNarrow = (width: number, cardWidth: number): boolean =>
  width - 2 * (cardWidth + INSET) < 2 * TRICK_REACH_PORTRAIT * cardWidth;

/** Where the cards of one seat lie. Points are of a card's upper left corner. */
export class LayoutHelper {
  readonly #input: LayoutHelperInput;
  /** Drawn once for a cell, or the card would turn at each change. */
  #tilt = { angle: Number.NaN, value: 0 };

  constructor(input: LayoutHelperInput) {
    this.#input = input;
  }

  /** Beyond the seat's edge of the table: here cards come in and go out. */
  @computedStruct get startOffsetPoint(): Point {
    const { side, cardWidth, cardHeight, rootDimensions } = this.#input;
    const { width, height } = rootDimensions;
    const { x, y } = DIRECTIONS[side];
    // The cards' middle lies a little above the area's.
    const down = side === 'South' ? cardHeight : 0;
    return this.#fromCenter(x * (width / 2 + cardWidth), y * (height / 2 + cardHeight) + down);
  }

  get tableCell(): CardCell {
    const { side, talonSide, isTwoPlayers } = this.#input;
    if (isTwoPlayers) return side === 'South' ? 'LEFT_TWO' : 'RIGHT_TWO';
    if (side === talonSide) return 'TALON';
    const cells = { East: 'RIGHT', South: 'CENTER', West: 'LEFT' } as const;
    // North plays in the place of who sits the deal out.
    const seat = side === 'North' ? talonSide : side;
    if (seat === 'North') throw new Error('LH should not get there');
    return cells[seat];
  }

  /** The rotation of a played card: nobody throws quite straight. */
  get tableCellRotation(): number {
    const right = this.#input.cardScale === 'DEFAULT' ? 25 : 30;
    const angles = { LEFT: -25, RIGHT: right, CENTER: 0, TALON: 0, LEFT_TWO: -8, RIGHT_TWO: 6 };
    const angle = angles[this.tableCell];
    if (this.#tilt.angle !== angle) {
      this.#tilt = { angle, value: ((angle + random() * 6 - 3) * Math.PI) / 180 };
    }
    return this.#tilt.value;
  }

  /** Where the seat's card lies in the trick. */
  @computedStruct get tablePoint(): Point {
    const { x, y } = CELLS[this.tableCell];
    // Three cards stand so far apart that the one between can be read.
    const spread = this.#input.isTwoPlayers ? 1 : DisplayModel.isLandscape ? 1.3 : 1.25;
    const point = this.#fromCenterInCards(x * spread, y);
    return { ...point, y: point.y + this.#trickShift };
  }

  /** The trick keeps clear of the user's cards and of open ones above it. */
  get #trickShift(): number {
    const { centerPoint, cardHeight, rootDimensions } = this.#input;
    const top = centerPoint.y + TRICK_TOP * cardHeight;
    const lowest = this.#handTop - TRICK_HEIGHT * cardHeight;
    const highest = this.isCrowded
      ? this.#rowsTop + 3 * this.#pitch(4) + INDEX_HEIGHT * cardHeight
      : rootDimensions.y;
    return Math.min(Math.max(top, highest), lowest) - top;
  }

  /** The same while the trick is spread. */
  get tablePointExpanded(): Point {
    const { x, y } = SPREAD_CELLS[this.tableCell];
    return this.#fromCenterInCards(x, y);
  }

  /** A place in a hand of one row: South and North from left to right, West and East from top to bottom. */
  calcSimpleHomePoint(index: number, count: number, suitIndex = 0, suitTotal = 1): Point {
    const { cardWidth, cardHeight } = this.#input;
    const [size, room, shown] = this.#isRow
      ? [cardWidth, this.#room.width, INDEX_WIDTH]
      : [cardHeight, this.#room.height, RANK_HEIGHT];
    const span = Math.max(0, room - size - 2 * INSET);
    // Rather the ranks than the gaps.
    const gap = clamp((span - (count - 1) * shown * size) / Math.max(suitTotal - 1, 1), 0, SUIT_GAP);
    const gaps = gap * (suitTotal - 1);
    const step = Math.min((span - gaps) / Math.max(count - 1, 1), size - MIN_OVERLAP);
    const length = (count - 1) * step + gaps + size;
    const isCentered = this.#isRow || this.#isVerticalCentered;
    const start = isCentered ? (room - length) / 2 - INSET : 0;
    const offset = start + index * step + gap * suitIndex;
    return this.#isRow ? this.#fromHome(offset, 0) : this.#fromHome(0, offset);
  }

  /** Upright, columns at the sides would hide ranks, or leave no room for the trick between them. */
  @computed get isCrowded(): boolean {
    const { cardWidth, cardHeight, talonSide, rootDimensions } = this.#input;
    const { width, height } = rootDimensions;
    if (width > height) return false;
    const corners = (talonSide === 'North' || talonSide === 'South' ? 1 : 2) * CORNER_SIZE * cardHeight;
    const step = (height - corners - cardHeight - 2 * INSET - 3 * SUIT_GAP) / 9;
    return step < RANK_HEIGHT * cardHeight || isTooNarrow(width, cardWidth);
  }

  /** A place in a hand with a row for each suit; the rows begin at the table's edge. */
  calcGroupedHomePoint(index: number, rowLength: number, row: number, rowCount: number): Point {
    const { side, phase, cardWidth, rootDimensions } = this.#input;
    if (this.#isRow) throw new Error(`group layout not applicable for this side: ${side}`);
    const place = side === 'West' ? index : index + 1 - rowLength;
    // The trick needs its room beside the hand, upright all that there is.
    const { width } = rootDimensions;
    const middle = Math.max(
      2 * TRICK_REACH_LANDSCAPE * cardWidth,
      phase === RoundPhase.COMPLETE ? END_BUTTONS.width : 0,
    );
    const sideRoom = this.#isWide ? (width - middle) / 2 - INSET : 0;
    const longestStep = (sideRoom - cardWidth) / Math.max(rowLength - 1, 1);
    const step = Math.max(Math.min(longestStep, cardWidth - 20), INDEX_WIDTH * cardWidth);
    const edge = side === 'West' ? INSET : width - cardWidth - INSET;
    return { x: edge + place * step, y: this.#rowsTop + row * this.#pitch(rowCount) };
  }

  /** Where the user's own cards begin. */
  get #handTop(): number {
    const { rootDimensions, cardHeight } = this.#input;
    return rootDimensions.y + rootDimensions.height - cardHeight - INSET;
  }

  get #isWide(): boolean {
    const { width, height } = this.#input.rootDimensions;
    return width > height;
  }

  /** Where suit rows begin: where North has cards, below these, or at least below what is read of them. */
  get #rowsTop(): number {
    const { talonSide, phase, cardHeight, rootDimensions } = this.#input;
    const top = rootDimensions.y + INSET;
    // At the end of a deal it has the talon.
    const isBelowNorth = talonSide !== 'North' || (!this.#isWide && phase === RoundPhase.COMPLETE);
    if (!isBelowNorth) return top;
    const spare = this.#lastRowTop - 3 * ROW_PITCH * cardHeight - top;
    return top + clamp(spare, INDEX_HEIGHT * cardHeight, CORNER_SIZE * cardHeight);
  }

  /** From here on a row's ranks lie behind the user's cards; upright, behind what is in the middle. */
  get #lastRowTop(): number {
    const { phase, cardHeight } = this.#input;
    const middle = phase === RoundPhase.COMPLETE ? END_BUTTONS.height : TRICK_HEIGHT * cardHeight;
    return this.#handTop - RANK_HEIGHT * cardHeight - (this.#isWide ? 0 : middle);
  }

  /** From one suit row to the next. Upright they stay close, also when suits run out, and the trick where it is. */
  #pitch(rowCount: number): number {
    const { rootDimensions, groupHeight, cardHeight } = this.#input;
    const span = Math.max(0, this.#lastRowTop - this.#rowsTop);
    const close = ROW_PITCH * cardHeight;
    if (!this.#isWide) return Math.min(close, span / 3);
    const end = rootDimensions.y + INSET + groupHeight - this.#cut.tail;
    const roomy = Math.min((end - this.#rowsTop - cardHeight) / rowCount, cardHeight + 20);
    return Math.min(Math.max(roomy, close), span / Math.max(rowCount - 1, 1));
  }

  calcHomeDepth(index: number, suitIndex = 0): number {
    return index + 10 * suitIndex + LAYERS[this.#input.side];
  }

  /** Long rows of two hands may meet: the lower one lies above. */
  calcGroupedHomeDepth(index: number, row: number): number {
    return index + (this.#input.side === 'East' ? 10 : 0) + 20 * row + LAYERS.East;
  }

  /** Cards lie on each other as they were played; the talon's below the trick. */
  calcTableDepth(card: Card | undefined): number {
    const { side, talonSide, tableCards } = this.#input;
    // Between two others a card that was led can't be read. Only the user knows his own.
    if (side === 'North' && this.tableCell === 'CENTER') return TABLE_LAYER + 3;
    const place = card === undefined ? -1 : tableCards.indexOf(card);
    return TABLE_LAYER + (place === -1 && side !== talonSide ? tableCards.length : place);
  }

  talonPoint(talonIndex: number): Point {
    const { cardWidth, cardScale } = this.#input;
    const distance = cardWidth / 2 + (cardScale === 'DEFAULT' ? 10 : 4);
    return this.#fromCenter(talonIndex === 0 ? -distance : distance, 0);
  }

  /** Where a trick goes that this side has taken. */
  sideTakePoint(side: Side): Point {
    return this.#fromCenter(100 * DIRECTIONS[side].x, 100 * DIRECTIONS[side].y);
  }

  /** Where cards vanish that were laid away: on the other side of the middle. */
  sideDropPoint(side: Side): Point {
    return this.#fromCenter(-50 * DIRECTIONS[side].x, -50 * DIRECTIONS[side].y);
  }

  get #isRow(): boolean {
    const { side } = this.#input;
    return side === 'South' || side === 'North';
  }

  get #isVerticalCentered(): boolean {
    const { side, talonSide, isOpen } = this.#input;
    return (side === talonSide && isOpen) || DisplayModel.deviceType >= DeviceType.TABLET;
  }

  /** What the neighbours take of the hand's ends. */
  get #cut(): { readonly head: number; readonly tail: number } {
    const { expandMode, cardWidth, cardHeight, isOpen } = this.#input;
    // Suit rows begin below North's cards.
    const rowCorner = this.isCrowded ? 0 : CORNER_SIZE * cardWidth;
    const corner = this.#isRow ? rowCorner : isOpen || !this.#isWide ? CORNER_SIZE * cardHeight : 0;
    return {
      head: expandMode === 'SHORT_ALL' || expandMode === 'LONG_TAIL' ? corner : 0,
      tail: expandMode === 'SHORT_ALL' || expandMode === 'LONG_HEAD' ? corner : 0,
    };
  }

  get #room(): { readonly width: number; readonly height: number } {
    const { groupWidth, groupHeight } = this.#input;
    const { head, tail } = this.#cut;
    return this.#isRow
      ? { width: groupWidth - head - tail, height: groupHeight }
      : { width: groupWidth, height: groupHeight - head - tail };
  }

  /** In landscape a phone's long hands move away from an open talon at the side. */
  get #landscapeTalonShift(): number {
    const { talonSide, cardWidth } = this.#input;
    if (!this.#isWide || DisplayModel.deviceType !== DeviceType.PHONE) return 0;
    return (DIRECTIONS[talonSide].x * cardWidth) / 2;
  }

  #fromHome(x: number, y: number): Point {
    const { side, rootDimensions, groupWidth, groupHeight, cardWidth, cardHeight } = this.#input;
    const { width, height, y: top } = rootDimensions;
    const { head } = this.#cut;
    const rowX = (width - groupWidth) / 2 + this.#landscapeTalonShift + INSET + head + x;
    const columnY = top + (this.#isVerticalCentered ? (height - groupHeight) / 2 : 0) + INSET + head + y;
    switch (side) {
      case 'South':
        return { x: rowX, y: top + height - cardHeight - INSET + y };
      case 'North':
        return { x: rowX, y: top + INSET + y };
      case 'West':
        return { x: INSET + x, y: columnY };
      case 'East':
        return { x: width - cardWidth - INSET + x, y: columnY };
    }
  }

  #fromCenter(x: number, y: number): Point {
    const { centerPoint } = this.#input;
    return { x: centerPoint.x + x, y: centerPoint.y + y };
  }

  #fromCenterInCards(x: number, y: number): Point {
    const { cardWidth, cardHeight } = this.#input;
    return this.#fromCenter(x * cardWidth, y * cardHeight);
  }
}
