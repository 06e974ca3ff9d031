import { RoundPhase } from '../../../core/model/RoundPhase';
import { DisplayModel } from '../../display/DisplayModel';
import type { NoticePlace } from '../../toast/noticePlace';
import { END_BUTTONS } from './LayoutHelper';
import type { RootDisplayModel } from './RootDisplayModel';
import type { RootModel } from './RootModel';

/** The buttons at each end of the bar over the table. */
const BAR_BUTTONS = 104;
/** Of a bubble below the bar. */
const BUBBLE = 80;
const MARGIN = 12;

/** Clear of the cards that the user is to play or lay away, of the places for these, and of the bids. */
export function findNoticePlace({ input, layoutGroups }: RootModel, display: RootDisplayModel): NoticePlace {
  const { rootDimensions, phase, cardScaleModel } = input;
  const { y, width, height } = rootDimensions;
  const { cardWidth, cardHeight } = cardScaleModel;
  // Sideways there is room only over the title.
  if (width > height) return { top: DisplayModel.safeAreaTop, side: BAR_BUTTONS };
  if (phase < RoundPhase.TRADE_COMPLETE) return { top: y + BUBBLE, side: MARGIN };
  const { isCrowded } = layoutGroups.South.layout.helper;
  // Where the hands at the sides are columns, between them.
  const side = isCrowded ? MARGIN : cardWidth + MARGIN;
  const lift = display.rootDimensionsBase.height - y - height;
  const bottom = DisplayModel.safeAreaBottom + lift + cardHeight + MARGIN;
  if (phase !== RoundPhase.COMPLETE) return { bottom, side };
  // The buttons that lead on stand above the user's cards: there is room below the talon, or else below the open hands.
  return isCrowded
    ? { bottom: bottom + END_BUTTONS.height, side }
    : { top: y + cardHeight + 2 * MARGIN, side };
}
