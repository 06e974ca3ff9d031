import { DisplayModel } from '../../display/DisplayModel';

/** The heights of a screen's header bar, in points. */
export class HeaderDisplayModel {
  static readonly COMPACT = 40;
  static readonly NORMAL = 60;

  static get HEIGHT(): number {
    const bar = DisplayModel.isHeaderHidden ? HeaderDisplayModel.COMPACT : HeaderDisplayModel.NORMAL;
    return DisplayModel.statusBarHeight + DisplayModel.safeAreaTop + bar;
  }
}
