import { action, computedStruct, observableRef } from 'mobx';
import { afterStep } from '../../../platform/afterStep';
import type { Point } from '../../components/AnimatedPoint';
import { LayoutDimensions } from './LayoutDimensions';

/**
 * How long the size must stay the same before the cards move, in ms. A window that is being resized reports
 * many sizes.
 */
const SETTLE_TIME = 400;

const isWide = ({ width, height }: LayoutDimensions): boolean => width > height;

interface RootDisplayModelInput {
  /** How much of the table the header covers, in points. */
  readonly headerTotalHeight: number;
  /** How far a panel at the bottom or the mentor's words push the user's cards up, in points. */
  readonly panelDialogBump: number;
  readonly cardWidth: number;
  readonly cardHeight: number;
}

/** Measures the table and calculates the area that the cards may use. */
export class RootDisplayModel {
  readonly #input: RootDisplayModelInput;
  #timer?: ReturnType<typeof setTimeout>;
  /** The whole view of the table, as last measured. */
  @observableRef accessor rootDimensionsBase: LayoutDimensions = LayoutDimensions.DEFAULT;
  /** The device has been turned. The cards are hidden until they are at their new places. */
  @observableRef accessor isTurning = false;

  constructor(input: RootDisplayModelInput) {
    this.#input = input;
  }

  @computedStruct get rootDimensions(): LayoutDimensions {
    const { headerTotalHeight, panelDialogBump } = this.#input;
    const { width, height } = this.rootDimensionsBase;
    return { x: 0, y: headerTotalHeight, width, height: height - panelDialogBump - headerTotalHeight };
  }

  /** How far the user's cards are raised because of a panel or the mentor's words, in points. */
  get lift(): number {
    return this.#input.panelDialogBump;
  }

  /** The upper left corner of a card that lies half its height above the middle of the area for the cards. */
  @computedStruct get centerPoint(): Point {
    const { cardWidth, cardHeight } = this.#input;
    const { x, y, width, height } = this.rootDimensions;
    return { x: x + (width - cardWidth) / 2, y: y + (height - cardHeight) / 2 - cardHeight / 2 };
  }

  readonly setDimensions = action((dimensions: LayoutDimensions): void => {
    clearTimeout(this.#timer);
    const { rootDimensionsBase: previous } = this;
    if (LayoutDimensions.isDefault(previous) || isWide(previous) === isWide(dimensions)) {
      this.#timer = setTimeout(() => this.#apply(dimensions), SETTLE_TIME);
      return;
    }
    this.isTurning = true;
    this.#apply(dimensions);
    // The cards move after the current event. One event later, they are at their new places and can be shown.
    afterStep(() => afterStep(this.#endTurning));
  });

  @action #apply(dimensions: LayoutDimensions): void {
    if (!LayoutDimensions.isEqual(dimensions, this.rootDimensionsBase)) this.rootDimensionsBase = dimensions;
  }

  readonly #endTurning = action((): void => {
    this.isTurning = false;
  });
}
