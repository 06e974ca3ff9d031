import { DisplayModel } from '../../display/DisplayModel';
import { Styles } from '../../theme/Styles';

interface HeaderDisplayInput {
  /** The seats are shown below the bar. */
  readonly isHeaderShow: boolean;
}

/** The heights of a screen's header bar, and of the strip with the seats below that of the table, in points. */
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

  /** What the header covers of the table. */
  get headerTotalHeight(): number {
    return HeaderDisplayModel.HEIGHT + (this.isHeaderShow ? this.expandedHeight : 0);
  }
}
