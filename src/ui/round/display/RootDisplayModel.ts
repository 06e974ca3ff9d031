import { action, computedStruct, observableRef } from 'mobx';
import { afterStep } from '../../../platform/afterStep';
import type { Point } from '../../components/AnimatedPoint';
import { LayoutDimensions } from './LayoutDimensions';

/** While a window is being resized the cards wait, in ms. */
const SETTLE_TIME = 400;

const isWide = ({ width, height }: LayoutDimensions): boolean => width > height;

interface RootDisplayModelInput {
  /** What the header covers. */
  readonly headerTotalHeight: number;
  /** How far an open panel lifts the table. */
  readonly panelDialogBump: number;
  readonly cardWidth: number;
  readonly cardHeight: number;
}

/** The part of the table that the cards may use. */
export class RootDisplayModel {
  readonly #input: RootDisplayModelInput;
  #timer?: ReturnType<typeof setTimeout>;
  /** The whole view, as last measured. */
  @observableRef accessor rootDimensionsBase: LayoutDimensions = LayoutDimensions.DEFAULT;
  /** The window was turned, and the cards are not yet where they belong. */
  @observableRef accessor isTurning = false;

  constructor(input: RootDisplayModelInput) {
    this.#input = input;
  }

  @computedStruct get rootDimensions(): LayoutDimensions {
    const { headerTotalHeight, panelDialogBump } = this.#input;
    const { width, height } = this.rootDimensionsBase;
    return { x: 0, y: headerTotalHeight, width, height: height - panelDialogBump - headerTotalHeight };
  }

  /** What panels and words take at the lower edge. */
  get lift(): number {
    return this.#input.panelDialogBump;
  }

  /** Where a card lies that stands in the middle, half its height above it. */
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
    // The seats hear of it first.
    afterStep(() => afterStep(this.#endTurning));
  });

  @action #apply(dimensions: LayoutDimensions): void {
    if (!LayoutDimensions.isEqual(dimensions, this.rootDimensionsBase)) this.rootDimensionsBase = dimensions;
  }

  readonly #endTurning = action((): void => {
    this.isTurning = false;
  });
}
