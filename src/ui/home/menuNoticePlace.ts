import { DisplayModel } from '../display/DisplayModel';
import type { NoticePlace } from '../toast/noticePlace';
import { homeFrames } from './homeFrames';

const MARGIN = 12;

/** Returns the place for notices in the main menu: above the tab bar, or between the buttons at the top. */
export function menuNoticePlace(): NoticePlace {
  const { size, parts, barHeight } = homeFrames;
  const { energy, corner } = parts;
  // On a phone in landscape, the only room for notices is between the buttons at the top.
  if (DisplayModel.isHeaderHidden && energy && corner) {
    return {
      top: energy.y,
      side: energy.x + energy.width + MARGIN,
      right: size.width - corner.x + MARGIN,
    };
  }
  return { bottom: DisplayModel.safeAreaBottom / 2 + barHeight + MARGIN, side: 16 };
}
