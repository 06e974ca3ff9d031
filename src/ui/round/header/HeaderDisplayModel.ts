import { DisplayModel } from '../../display/DisplayModel';
import { Styles } from '../../theme/Styles';

interface HeaderDisplayInput {
  /** The strip with the players is visible below the bar. */
  readonly isHeaderShow: boolean;
}

/**
 * The heights of the header, in points: the bar, which other screens have as well, and the strip with the
 * players, which only a table has.
 */
export class HeaderDisplayModel {
  static readonly COMPACT = 40;
  static readonly NORMAL = 60;

  static get HEIGHT(): number {
    const bar = DisplayModel.isHeaderHidden ? HeaderDisplayModel.COMPACT : HeaderDisplayModel.NORMAL;
    return DisplayModel.statusBarHeight + DisplayModel.safeAreaTop + bar;
  }

  readonly #input: HeaderDisplayInput;

  constructor(input: HeaderDisplayInput) {
    this.#input = input;
  }

  get isHeaderShow(): boolean {
    return this.#input.isHeaderShow;
  }

  get expandedHeight(): number {
    if (DisplayModel.isLandscape) return DisplayModel.isHeaderHidden ? 20 : 30;
    return Styles.isBigger ? 60 : 50;
  }

  /** The height of the whole header: the bar and, if it is visible, the strip with the players. */
  get headerTotalHeight(): number {
    return HeaderDisplayModel.HEIGHT + (this.isHeaderShow ? this.expandedHeight : 0);
  }
}
