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

/** The places of the cards in a trick. Those with "TWO" are for tricks of two cards. */
type CardCell = 'LEFT' | 'RIGHT' | 'CENTER' | 'TALON' | 'LEFT_TWO' | 'RIGHT_TWO';

export interface LayoutHelperInput {
  readonly side: Side;
  readonly talonSide: Side;
  /** The hand is face up. */
  readonly isOpen: boolean;
  readonly isTwoPlayers: boolean;
  readonly phase: RoundPhase;
  /** The part of the table that the cards may use. */
  readonly rootDimensions: LayoutDimensions;
  readonly groupWidth: number;
  readonly groupHeight: number;
  readonly centerPoint: Point;
  readonly cardWidth: number;
  readonly cardHeight: number;
  readonly cardScale: CardScale;
  readonly expandMode: LayoutGroupExpandMode;
  /** The cards of the trick, in the order of play. */
  readonly tableCards: readonly Card[];
}

/** Distance between a hand and the edges of the table, in points. */
export const INSET = 8;
/** Gap between the suits of a hand, in points. */
const SUIT_GAP = 10;
/** Neighbouring cards overlap at least this much, except between two suits, in points. */
const MIN_OVERLAP = 10;

/** How far the rank reaches down from the upper edge of a card, in card heights. */
const RANK_HEIGHT = 0.24;
/** How far the suit below the rank reaches down, in card heights. */
export const INDEX_HEIGHT = 0.42;
/** How far rank and suit reach in from the left edge of a card, in card widths. */
const INDEX_WIDTH = 0.33;
/** Size of a corner of the table, in card widths or heights. Two hands meet there, and one leaves it free. */
const CORNER_SIZE = 1.2;
/** Distance from one suit row to the next if there is little room, in card heights. */
const ROW_PITCH = 0.36;
/** How far a trick reaches from the middle to each side, in card widths. */
const TRICK_REACH_LANDSCAPE = 1.6;
const TRICK_REACH_PORTRAIT = 1.5;
/** Height of a trick, in card heights. */
const TRICK_HEIGHT = 1.14;
/** Distance from `centerPoint` down to the upper edge of the trick, in card heights. */
const TRICK_TOP = 0.12;

/** Room for the buttons above the user's cards after a deal, in points. */
export const END_BUTTONS = { width: 340, height: 100 };

/** The depths at which the hands begin. South is in front, because these are the user's cards. */
const LAYERS: Readonly<Record<Side, number>> = { North: 1200, West: 2400, East: 3600, South: 4800 };
export const TABLE_LAYER = 10000;

/**
 * Where the cards of a trick lie, as the distance from `centerPoint` in card widths and heights. `tablePoint`
 * adjusts these values.
 */
const CELLS: Readonly<Record<CardCell, Point>> = {
  LEFT: { x: -0.75, y: 0.2 },
  RIGHT: { x: 0.75, y: 0.2 },
  CENTER: { x: 0, y: 1 / 6 },
  TALON: { x: 0, y: -0.25 },
  LEFT_TWO: { x: -0.5, y: 5 / 48 },
  RIGHT_TWO: { x: 5 / 12, y: 1 / 48 },
};
/**
 * Where the cards of a trick lie while it is spread out, as the distance from `centerPoint` in card widths
 * and heights.
 */
const SPREAD_CELLS: Readonly<Record<CardCell, Point>> = {
  LEFT: { x: -1, y: 0 },
  RIGHT: { x: 1, y: 0 },
  CENTER: { x: 0, y: 0.5 },
  TALON: { x: 0, y: -0.5 },
  LEFT_TWO: { x: -1, y: 0 },
  RIGHT_TWO: { x: 1, y: 0 },
};

/** The direction from the middle of the table to each side. */
const DIRECTIONS: Readonly<Record<Side, Point>> = {
  East: { x: 1, y: 0 },
  North: { x: 0, y: -1 },
  South: { x: 0, y: 1 },
  West: { x: -1, y: 0 },
};

/** Whether a table in portrait is too narrow for a column of cards at each side and a trick between them. */
export const isTooNarrow = (width: number, cardWidth: number): boolean =>
  width - 2 * (cardWidth + INSET) < 2 * TRICK_REACH_PORTRAIT * cardWidth;

/**
 * Calculates where the cards of one side lie. A point is always the upper left corner of a card.
 *
 * The hands lie along the edges of the table. Open hands at the left and right are columns or, in landscape
 * and on small screens, have a row for each suit:
 *
 *     N N N N N N        N N N N N N
 *   W             E      ♠♠♠♠♠   ♠♠♠
 *   W             E      ♣♣     ♣♣♣♣
 *   W    trick    E      ♦♦♦       ♦
 *   W             E         trick
 *    S S S S S S S       S S S S S S
 *
 * On every screen, the rank of each open card must stay visible (`tests/cards.test.ts` checks this). So if
 * there is little room, the cards of a hand move closer together, and the trick moves out of their way.
 */
export class LayoutHelper {
  readonly #input: LayoutHelperInput;
  /**
   * The rotation of this side's card in the trick, and the angle from which it was computed. It is kept,
   * because the card would otherwise turn a little whenever the cards are laid out again.
   */
  #tilt = { angle: Number.NaN, value: 0 };

  constructor(input: LayoutHelperInput) {
    this.#input = input;
  }

  /** A point beyond this side's edge of the table, where cards enter and leave. */
  @computedStruct get startOffsetPoint(): Point {
    const { side, cardWidth, cardHeight, rootDimensions } = this.#input;
    const { width, height } = rootDimensions;
    const { x, y } = DIRECTIONS[side];
    // `centerPoint` is above the middle of the table, so the bottom edge is further away than the top edge.
    const down = side === 'South' ? cardHeight : 0;
    return this.#fromCenter(x * (width / 2 + cardWidth), y * (height / 2 + cardHeight) + down);
  }

  get tableCell(): CardCell {
    const { side, talonSide, isTwoPlayers } = this.#input;
    if (isTwoPlayers) return side === 'South' ? 'LEFT_TWO' : 'RIGHT_TWO';
    if (side === talonSide) return 'TALON';
    const cells = { East: 'RIGHT', South: 'CENTER', West: 'LEFT' } as const;
    // North has no place of its own in the trick. Its card gets the place of the side that has no hand in
    // this deal.
    const seat = side === 'North' ? talonSide : side;
    if (seat === 'North') throw new Error('LH should not get there');
    return cells[seat];
  }

  /**
   * The rotation of a played card, as in `CardLayout`. It varies a little, as if the card had been thrown.
   * The numbers in `angles` aren't degrees on the screen: 25 turns the card by 6.5 degrees.
   */
  get tableCellRotation(): number {
    const right = this.#input.cardScale === 'DEFAULT' ? 25 : 30;
    const angles = { LEFT: -25, RIGHT: right, CENTER: 0, TALON: 0, LEFT_TWO: -8, RIGHT_TWO: 6 };
    const angle = angles[this.tableCell];
    if (this.#tilt.angle !== angle) {
      this.#tilt = { angle, value: ((angle + random() * 6 - 3) * Math.PI) / 180 };
    }
    return this.#tilt.value;
  }

  /** Where this side's card lies in the trick. */
  @computedStruct get tablePoint(): Point {
    const { x, y } = CELLS[this.tableCell];
    // Leaves room between the outer cards, so that the rank of the middle one can be read.
    const spread = this.#input.isTwoPlayers ? 1 : DisplayModel.isLandscape ? 1.3 : 1.25;
    const point = this.#fromCenterInCards(x * spread, y);
    return { ...point, y: point.y + this.#trickShift };
  }

  /**
   * How far the trick is moved down, in points; up if negative. In its new place it covers neither the user's
   * cards nor the ranks of the other players' open cards.
   */
  get #trickShift(): number {
    const { centerPoint, cardHeight, rootDimensions } = this.#input;
    const top = centerPoint.y + TRICK_TOP * cardHeight;
    const lowest = this.#handTop - TRICK_HEIGHT * cardHeight;
    const highest = this.isCrowded
      ? this.#rowsTop + 3 * this.#pitch(4) + INDEX_HEIGHT * cardHeight
      : rootDimensions.y;
    return Math.min(Math.max(top, highest), lowest) - top;
  }

  /** Where this side's card lies while the trick is spread out. */
  get tablePointExpanded(): Point {
    const { x, y } = SPREAD_CELLS[this.tableCell];
    return this.#fromCenterInCards(x, y);
  }

  /**
   * Returns the place of a card in a hand that is a single row (South and North, from left to right) or
   * column (West and East, from top to bottom).
   */
  calcSimpleHomePoint(index: number, count: number, suitIndex = 0, suitTotal = 1): Point {
    const { cardWidth, cardHeight } = this.#input;
    const [size, room, shown] = this.#isRow
      ? [cardWidth, this.#room.width, INDEX_WIDTH]
      : [cardHeight, this.#room.height, RANK_HEIGHT];
    const span = Math.max(0, room - size - 2 * INSET);
    // If there is little room, the gaps between the suits shrink first, so that all ranks stay visible.
    const gap = clamp((span - (count - 1) * shown * size) / Math.max(suitTotal - 1, 1), 0, SUIT_GAP);
    const gaps = gap * (suitTotal - 1);
    const step = Math.min((span - gaps) / Math.max(count - 1, 1), size - MIN_OVERLAP);
    const length = (count - 1) * step + gaps + size;
    const isCentered = this.#isRow || this.#isVerticalCentered;
    const start = isCentered ? (room - length) / 2 - INSET : 0;
    const offset = start + index * step + gap * suitIndex;
    return this.#isRow ? this.#fromHome(offset, 0) : this.#fromHome(0, offset);
  }

  /**
   * Whether a table in portrait is too small for columns of cards at the left and right: they would hide
   * ranks or leave no room for the trick. Open hands there then have a row for each suit.
   */
  @computed get isCrowded(): boolean {
    const { cardWidth, cardHeight, talonSide, rootDimensions } = this.#input;
    const { width, height } = rootDimensions;
    if (width > height) return false;
    const corners = (talonSide === 'North' || talonSide === 'South' ? 1 : 2) * CORNER_SIZE * cardHeight;
    const step = (height - corners - cardHeight - 2 * INSET - 3 * SUIT_GAP) / 9;
    return step < RANK_HEIGHT * cardHeight || isTooNarrow(width, cardWidth);
  }

  /**
   * Returns the place of a card in a hand that has a row for each suit. The rows begin at the edge of the
   * table.
   */
  calcGroupedHomePoint(index: number, rowLength: number, row: number, rowCount: number): Point {
    const { side, phase, cardWidth, rootDimensions } = this.#input;
    if (this.#isRow) throw new Error(`group layout not applicable for this side: ${side}`);
    const place = side === 'West' ? index : index + 1 - rowLength;
    // In landscape, the rows of West and East leave room between them for the trick or the buttons. In
    // portrait, the cards of a row are always as close together as their ranks allow.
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

  /** The upper edge of the user's cards. */
  get #handTop(): number {
    const { rootDimensions, cardHeight } = this.#input;
    return rootDimensions.y + rootDimensions.height - cardHeight - INSET;
  }

  get #isWide(): boolean {
    const { width, height } = this.#input.rootDimensions;
    return width > height;
  }

  /**
   * The upper edge of the first suit row. It is below North's cards if there is enough room. Otherwise, the
   * row covers the lower part of North's cards, but not their ranks and suits.
   */
  get #rowsTop(): number {
    const { talonSide, phase, cardHeight, rootDimensions } = this.#input;
    const top = rootDimensions.y + INSET;
    // After a deal in which North has no cards, the talon lies at North's place. In portrait, the rows begin
    // below the talon. In landscape, there is room for them beside it.
    const isBelowNorth = talonSide !== 'North' || (!this.#isWide && phase === RoundPhase.COMPLETE);
    if (!isBelowNorth) return top;
    const spare = this.#lastRowTop - 3 * ROW_PITCH * cardHeight - top;
    return top + clamp(spare, INDEX_HEIGHT * cardHeight, CORNER_SIZE * cardHeight);
  }

  /**
   * The lowest possible upper edge of a suit row. The ranks in the row must stay above the user's cards and,
   * in portrait, also above the trick or the buttons.
   */
  get #lastRowTop(): number {
    const { phase, cardHeight } = this.#input;
    const middle = phase === RoundPhase.COMPLETE ? END_BUTTONS.height : TRICK_HEIGHT * cardHeight;
    return this.#handTop - RANK_HEIGHT * cardHeight - (this.#isWide ? 0 : middle);
  }

  /**
   * Distance from one suit row to the next. In portrait it doesn't depend on the number of rows, so that the
   * trick doesn't move when a suit has been played.
   */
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

  /**
   * The depth of a card in a suit row. Rows of West and East may overlap, and then the lower row is in front.
   */
  calcGroupedHomeDepth(index: number, row: number): number {
    return index + (this.#input.side === 'East' ? 10 : 0) + 20 * row + LAYERS.East;
  }

  /**
   * The depth of a card in the trick. Later cards cover earlier ones, and the talon's card is below all
   * others.
   */
  calcTableDepth(card: Card | undefined): number {
    const { side, talonSide, tableCards } = this.#input;
    // The other two cards may cover the one in the middle of the trick. If North has played the middle one,
    // it lies on top, because the user has to see it.
    if (side === 'North' && this.tableCell === 'CENTER') return TABLE_LAYER + 3;
    const place = card === undefined ? -1 : tableCards.indexOf(card);
    return TABLE_LAYER + (place === -1 && side !== talonSide ? tableCards.length : place);
  }

  talonPoint(talonIndex: number): Point {
    const { cardWidth, cardScale } = this.#input;
    const distance = cardWidth / 2 + (cardScale === 'DEFAULT' ? 10 : 4);
    return this.#fromCenter(talonIndex === 0 ? -distance : distance, 0);
  }

  /** The point at which a trick vanishes after `side` has taken it. */
  sideTakePoint(side: Side): Point {
    return this.#fromCenter(100 * DIRECTIONS[side].x, 100 * DIRECTIONS[side].y);
  }

  /** The point at which the drop vanishes. `side` is the side opposite the declarer. */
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

  /** How much room the neighbouring hands take at both ends of this one, in points. */
  get #cut(): { readonly head: number; readonly tail: number } {
    const { expandMode, cardWidth, cardHeight, isOpen } = this.#input;
    // In portrait, suit rows of West and East lie between the hands of North and South and need no corners.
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

  /**
   * How far the hands of South and North are moved towards the talon's side, in points. Always 0 except on
   * small phones in landscape.
   */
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
