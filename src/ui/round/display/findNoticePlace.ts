import { RoundPhase } from '../../../core/model/RoundPhase';
import { DisplayModel } from '../../display/DisplayModel';
import type { NoticePlace } from '../../toast/noticePlace';
import { END_BUTTONS } from './LayoutHelper';
import type { RootDisplayModel } from './RootDisplayModel';
import type { RootModel } from './RootModel';

/** Width of the buttons at each end of the bar above the table, in points. */
const BAR_BUTTONS = 104;
/** Room for a speech bubble below the bar, in points. */
const BUBBLE = 80;
const MARGIN = 12;

/**
 * Finds a place for notices on the table. They must not cover bids, drop slots or cards that the user has to
 * choose from.
 */
export function findNoticePlace({ input, layoutGroups }: RootModel, display: RootDisplayModel): NoticePlace {
  const { rootDimensions, phase, cardScaleModel } = input;
  const { y, width, height } = rootDimensions;
  const { cardWidth, cardHeight } = cardScaleModel;
  // In landscape, there is only room for notices at the upper edge, where they cover the title.
  if (width > height) return { top: DisplayModel.safeAreaTop, side: BAR_BUTTONS };
  if (phase < RoundPhase.TRADE_COMPLETE) return { top: y + BUBBLE, side: MARGIN };
  const { isCrowded } = layoutGroups.South.layout.helper;
  // If the hands at the left and right are columns, the notice fits between them.
  const side = isCrowded ? MARGIN : cardWidth + MARGIN;
  const lift = display.rootDimensionsBase.height - y - height;
  const bottom = DisplayModel.safeAreaBottom + lift + cardHeight + MARGIN;
  if (phase !== RoundPhase.COMPLETE) return { bottom, side };
  // After the deal, there are buttons above the user's cards. If open hands lie in rows, the notice is
  // between these and the buttons, otherwise it is below the talon.
  return isCrowded
    ? { bottom: bottom + END_BUTTONS.height, side }
    : { top: y + cardHeight + 2 * MARGIN, side };
}
