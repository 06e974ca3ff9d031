import { RoundPhase } from '../../core/model/RoundPhase';
import type { RoundStateHelper } from '../../modules/round/RoundStateHelper';
import { DeviceType } from '../display/DeviceType';
import { DisplayModel } from '../display/DisplayModel';
import type { CardScaleModel } from '../round/display/CardScaleModel';
import { INDEX_HEIGHT, INSET, isTooNarrow } from '../round/display/LayoutHelper';
import type { RootModel } from '../round/display/RootModel';
import type { HeaderDisplayModel } from '../round/header/HeaderDisplayModel';
import { Styles } from '../theme/Styles';

// The mentor's words must not hide the cards in the middle of the table, or the hands and bubbles of the
// other players. Usually there is enough room at the top, between the hands at the sides. On a small or
// crowded table, the words lie on the user's own cards instead, which are raised so that their ranks stay
// visible.

interface Measures {
  readonly roundHelper: Pick<RoundStateHelper, 'phase'>;
  readonly cardScaleModel: Pick<CardScaleModel, 'cardScale' | 'cardWidth' | 'cardHeight'>;
  readonly dependencies: { readonly displayModel: Pick<DisplayModel, 'screenWidth'> };
}

/** The parts of the table that determine where the mentor's words are placed. */
export interface TableBelow extends Measures {
  readonly headerDisplayModel: Pick<HeaderDisplayModel, 'headerTotalHeight'>;
  readonly rootModel: Pick<RootModel, 'hasWideHands'>;
}

/** A position on the screen, in points. Either `top` or `bottom` is set. */
interface Place {
  readonly top?: number;
  readonly bottom?: number;
  readonly left: number;
  readonly width: number;
}

const MARGIN = 8;
const MAX_WIDTH = 344;
const MIN_WIDTH = 200;
/** Height of the other players' bubbles in the upper corners, in points. */
const CALLOUT_HEIGHT = 70;
/**
 * Maximum width of the mentor's words beside the two places for the drop, on a phone in landscape, in points.
 */
const COLUMN_WIDTH = 284;

/**
 * Measures of the mentor's words when they lie on the user's cards, in points: the maximum width, and the
 * height on a phone in landscape (`sideways`), on a small phone in portrait (`upright`) and on larger
 * devices (`large`).
 */
const LOW = { width: 600, sideways: 98, upright: 136, large: 184 };

const isPhone = (): boolean => DisplayModel.deviceType < DeviceType.TABLET;

/**
 * Whether larger cards or letters leave too little room for the mentor's words, which only happens on phones.
 */
const isTight = ({ cardScaleModel: { cardScale } }: Measures): boolean =>
  isPhone() && (Styles.isBigger || cardScale === 'MEDIUM' || cardScale === 'LARGE');

/**
 * Whether the mentor's words lie on the user's cards, below the ranks.
 * - On a phone in landscape they do, except while the user chooses the drop, because buttons are there.
 * - On other devices they do from the first card on, if open hands, larger cards or larger letters fill the
 *   table. After the deal, larger letters prevent it: the last words are too long for that place.
 */
export const areWordsLow = (table: Measures): boolean => {
  const { phase } = table.roundHelper;
  const { isLandscape, isHeaderHidden } = DisplayModel;
  if (isHeaderHidden) return phase !== RoundPhase.TRADE_CYCLE_COMPLETE_TALON_VERIFIED;
  if (phase === RoundPhase.COMPLETE && Styles.isBigger) return false;
  const { screenWidth } = table.dependencies.displayModel;
  const hasRows = !isLandscape && isTooNarrow(screenWidth, table.cardScaleModel.cardWidth);
  return phase > RoundPhase.TRADE_COMPLETE && (hasRows || isTight(table));
};

/** How far to raise the user's cards so that their ranks stay visible above the mentor's words, in points. */
export function liftForWords(table: Measures): number {
  if (!areWordsLow(table)) return 0;
  const upright = DisplayModel.deviceType === DeviceType.PHONE ? LOW.upright : LOW.large;
  const height = DisplayModel.isHeaderHidden ? LOW.sideways : upright;
  return Math.max(0, Math.ceil(height - INSET - (1 - INDEX_HEIGHT) * table.cardScaleModel.cardHeight));
}

/**
 * Finds the place for the mentor's words. Set `isHigh` if they are about the cards in the middle of the
 * table.
 */
export function placeOfWords(table: TableBelow, isHigh = false): Place {
  const { screenWidth } = table.dependencies.displayModel;
  const { cardWidth, cardHeight } = table.cardScaleModel;
  const { safeAreaLeft, safeAreaRight, safeAreaBottom, isHeaderHidden } = DisplayModel;
  const top = table.headerDisplayModel.headerTotalHeight + MARGIN;
  const center = screenWidth / 2;
  const inMiddle = (widest: number) => {
    const width = Math.min(widest, screenWidth - 2 * MARGIN);
    return { left: center - width / 2, width };
  };

  if (areWordsLow(table)) return { bottom: safeAreaBottom + MARGIN / 2, ...inMiddle(LOW.width) };
  if (isHeaderHidden) {
    const right = center - cardWidth - 2 * MARGIN;
    const width = Math.min(right - MARGIN - safeAreaLeft, COLUMN_WIDTH);
    return { top, left: right - width, width };
  }
  const { phase } = table.roundHelper;
  const isOver = phase === RoundPhase.COMPLETE;
  // Before the first card is played, there is room for the mentor's words below the talon. On a tablet, there
  // is also room after the deal.
  if (phase < RoundPhase.TRADE_COMPLETE || (isOver && !isPhone())) {
    const above = isTight(table) ? CALLOUT_HEIGHT : cardHeight + MARGIN;
    return { top: isHigh ? top : top + above, ...inMiddle(Styles.isBigger && !isPhone() ? 480 : MAX_WIDTH) };
  }
  // After the deal, open hands at the sides may begin just below the mentor's words. So the words are placed
  // as high as possible.
  if (isOver && table.rootModel.hasWideHands) return { top: top - MARGIN + 2, ...inMiddle(MAX_WIDTH) };
  const free = screenWidth - 2 * (cardWidth + 2 * MARGIN + Math.max(safeAreaLeft, safeAreaRight));
  const width = Math.max(Math.min(free, MAX_WIDTH), MIN_WIDTH);
  // After the deal, the talon lies at the top of the table. The mentor's words begin below its ranks. Larger
  // letters need more room, so they cover the ranks.
  const ranks = isOver && !Styles.isBigger ? INDEX_HEIGHT * cardHeight : 0;
  return { top: top + ranks, left: center - width / 2, width };
}
