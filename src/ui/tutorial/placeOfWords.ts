import { RoundPhase } from '../../core/model/RoundPhase';
import type { RoundStateHelper } from '../../modules/round/RoundStateHelper';
import { DisplayModel } from '../display/DisplayModel';
import type { CardScaleModel } from '../round/display/CardScaleModel';
import type { HeaderDisplayModel } from '../round/header/HeaderDisplayModel';
import { Styles } from '../theme/Styles';

/** The table, as far as the words keep clear of it. */
export interface TableBelow {
  readonly roundHelper: Pick<RoundStateHelper, 'phase'>;
  readonly headerDisplayModel: Pick<HeaderDisplayModel, 'headerTotalHeight'>;
  readonly cardScaleModel: Pick<CardScaleModel, 'cardWidth' | 'cardHeight'>;
  readonly dependencies: { readonly displayModel: Pick<DisplayModel, 'screenWidth'> };
}

/** In points, from the upper left corner of the screen. */
interface Place {
  readonly top: number;
  readonly left: number;
  readonly width: number;
}

const MARGIN = 8;
const WIDEST = 300;
const NARROWEST = 200;
/** What a neighbour says stands in the upper corner. */
const CALLOUT = 70;

// On a phone held sideways.
/** Half of the bidding panel. */
const HALF_PANEL = 165;
const WIDEST_BESIDE = 220;
/** The cards of a suit overlap in an open hand, and so many of one suit there are. */
const OVERLAP = 20;
const LONGEST_SUIT = 4;

/**
 * Where the mentor's words hide neither what the others say and show nor the middle of the table. With `isHigh` they
 * are about the cards there.
 */
export function placeOfWords(table: TableBelow, isHigh = false): Place {
  const { screenWidth } = table.dependencies.displayModel;
  const { cardWidth, cardHeight } = table.cardScaleModel;
  const { safeAreaLeft, safeAreaRight, isHeaderHidden: isFlat } = DisplayModel;
  const top = table.headerDisplayModel.headerTotalHeight + MARGIN;
  const center = screenWidth / 2;

  if (table.roundHelper.phase > RoundPhase.TRADE_COMPLETE) {
    const hand = isFlat ? LONGEST_SUIT * (cardWidth - OVERLAP) + OVERLAP : cardWidth;
    const free = screenWidth - 2 * (hand + 2 * MARGIN + Math.max(safeAreaLeft, safeAreaRight));
    const width = isFlat ? free : Math.max(Math.min(free, WIDEST), NARROWEST);
    return { top, left: center - width / 2, width };
  }
  if (isFlat) {
    const width = Math.min(center - HALF_PANEL - MARGIN - safeAreaLeft, WIDEST_BESIDE);
    return { top: top + CALLOUT, left: center - HALF_PANEL - width, width };
  }
  // Bigger fonts need more room above what the left neighbour says.
  const above = Styles.isBigger ? CALLOUT : cardHeight + MARGIN;
  return { top: isHigh ? top : top + above, left: center - WIDEST / 2, width: WIDEST };
}
