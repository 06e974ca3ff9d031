import type { Card } from '../../../core/model/Card';
import type { Side } from '../../../modules/game/Side';
import type { Point } from '../../components/AnimatedPoint';
import type { CardDisplayModel } from './CardDisplayModel';
import { CardPositionID } from './CardPositionID';
import type { DropPoint } from './DropPoint';
import type { HomeLayoutData } from './HomeLayoutData';
import { LayoutHelper, type LayoutHelperInput, TABLE_LAYER } from './LayoutHelper';

interface LayoutModelInput extends LayoutHelperInput {
  /** The hand has a row for each suit. */
  readonly isGrouped: boolean;
  /** This side's card in the trick. */
  readonly tableCard: Card | undefined;
  readonly leftDropPoint: Point;
  readonly rightDropPoint: Point;
}

/** Moves the cards of one side. `LayoutHelper` calculates the places. */
export class LayoutModel {
  readonly helper: LayoutHelper;
  readonly #input: LayoutModelInput;

  constructor(input: LayoutModelInput) {
    this.#input = input;
    this.helper = new LayoutHelper(input);
  }

  get talonSide(): Side {
    return this.#input.talonSide;
  }

  get tablePoint(): Point {
    return this.helper.tablePoint;
  }

  get startOffsetPoint(): Point {
    return this.helper.startOffsetPoint;
  }

  /**
   * Moves a card to its place in the hand. An animated move starts a little later, so that a hand that
   * changes several times in a row only moves once.
   */
  setHome(card: CardDisplayModel, place: HomeLayoutData, isTween = true): void {
    const { index, maxIndex, suitIndex = 0, suitTotal = 1 } = place;
    const { helper } = this;
    const { isGrouped } = this.#input;
    const point = isGrouped
      ? helper.calcGroupedHomePoint(index, maxIndex, suitIndex, suitTotal)
      : helper.calcSimpleHomePoint(index, maxIndex, suitIndex, suitTotal);
    const depth = isGrouped
      ? helper.calcGroupedHomeDepth(index, suitIndex)
      : helper.calcHomeDepth(index, suitIndex);
    card.setLayout({ point, alpha: 1, rotation: 0, id: CardPositionID.HOME, depth }, isTween, isTween);
  }

  setDrop(card: CardDisplayModel, drop: DropPoint, isTween = true): void {
    const { leftDropPoint, rightDropPoint } = this.#input;
    if (drop === 'NONE') throw new Error('bad drop id');
    const isLeft = drop === 'LEFT';
    const point = isLeft ? leftDropPoint : rightDropPoint;
    const id = isLeft ? CardPositionID.DROP_LEFT : CardPositionID.DROP_RIGHT;
    card.setLayout({ point, alpha: 1, rotation: 0, id }, isTween);
  }

  /** Moves a card to the trick. If `isExpanded`, the trick is spread out and its cards are straight. */
  setTable(card: CardDisplayModel, isTween = true, isExpanded = false): void {
    const { tablePoint, tablePointExpanded, tableCellRotation } = this.helper;
    const depth = this.helper.calcTableDepth(this.#input.tableCard);
    card.setLayout(
      isExpanded
        ? { point: tablePointExpanded, alpha: 1, rotation: 0, id: CardPositionID.TABLE_EXPANDED, depth }
        : { point: tablePoint, alpha: 1, rotation: tableCellRotation, id: CardPositionID.TABLE, depth },
      isTween,
    );
  }

  setTalon(card: CardDisplayModel, talonIndex: number, isTween = true): void {
    const point = this.helper.talonPoint(talonIndex);
    card.setLayout({ point, alpha: 1, rotation: 0, id: CardPositionID.TALON, depth: TABLE_LAYER }, isTween);
  }

  /** Moves a card towards the side that has taken the trick. It vanishes on the way. */
  setRemove(card: CardDisplayModel, side: Side): void {
    this.#remove(card, this.helper.sideTakePoint(side), 0);
  }

  /**
   * Moves a card of the drop towards the declarer. It vanishes on the way. `side` is the side opposite the
   * declarer.
   */
  setRemoveDrop(card: CardDisplayModel, side: Side): void {
    this.#remove(card, this.helper.sideDropPoint(side), 0);
  }

  /** Moves a card off the table, back to where it entered. */
  setRemoveOut(card: CardDisplayModel): void {
    this.#remove(card, this.startOffsetPoint, 1);
  }

  #remove(card: CardDisplayModel, point: Point, alpha: number): void {
    card.setLayout({ point, alpha, rotation: 0, id: CardPositionID.REMOVE }, true);
  }
}
