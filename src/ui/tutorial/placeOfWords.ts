import { RoundPhase } from '../../core/model/RoundPhase';
import type { RoundStateHelper } from '../../modules/round/RoundStateHelper';
import { DeviceType } from '../display/DeviceType';
import { DisplayModel } from '../display/DisplayModel';
import type { CardScaleModel } from '../round/display/CardScaleModel';
import { INDEX_HEIGHT, INSET, isTooNarrow } from '../round/display/LayoutHelper';
import type { RootModel } from '../round/display/RootModel';
import type { HeaderDisplayModel } from '../round/header/HeaderDisplayModel';
import { Styles } from '../theme/Styles';

interface Measures {
  readonly roundHelper: Pick<RoundStateHelper, 'phase'>;
  readonly cardScaleModel: Pick<CardScaleModel, 'cardScale' | 'cardWidth' | 'cardHeight'>;
  readonly dependencies: { readonly displayModel: Pick<DisplayModel, 'screenWidth'> };
}

/** The table, as far as the words keep clear of it. */
export interface TableBelow extends Measures {
  readonly headerDisplayModel: Pick<HeaderDisplayModel, 'headerTotalHeight'>;
  readonly rootModel: Pick<RootModel, 'hasWideHands'>;
}

/** On the screen, in points: at the top, or else at the bottom. */
interface Place {
  readonly top?: number;
  readonly bottom?: number;
  readonly left: number;
  readonly width: number;
}

const MARGIN = 8;
const MAX_WIDTH = 344;
const MIN_WIDTH = 200;
/** What a neighbour says stands in the upper corner. */
const CALLOUT_HEIGHT = 70;
/** Sideways beside the places for the drop. */
const COLUMN_WIDTH = 284;

/** Of the words on the user's cards, which are larger on a large phone. */
const LOW = { width: 600, sideways: 98, upright: 136, large: 184 };

const isPhone = (): boolean => DisplayModel.deviceType < DeviceType.TABLET;

/** Bigger cards or words leave less room than both need. */
const isTight = ({ cardScaleModel: { cardScale } }: Measures): boolean =>
  isPhone() && (Styles.isBigger || cardScale === 'MEDIUM' || cardScale === 'LARGE');

/**
 * In play the trick and open hands may take all the table. Then the words lie on the user's cards, below the ranks. So do
 * the last ones upright, where else they would hide the talon, unless bigger ones are too many for that. On a phone held
 * sideways there is hardly ever another place; the drop alone has buttons there.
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

/** How far the table makes room for such words. */
export function liftForWords(table: Measures): number {
  if (!areWordsLow(table)) return 0;
  const upright = DisplayModel.deviceType === DeviceType.PHONE ? LOW.upright : LOW.large;
  const height = DisplayModel.isHeaderHidden ? LOW.sideways : upright;
  return Math.max(0, Math.ceil(height - INSET - (1 - INDEX_HEIGHT) * table.cardScaleModel.cardHeight));
}

/**
 * Where the mentor's words hide neither what the others say and show nor the middle of the table. With `isHigh` they
 * are about the cards there.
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
  // A tablet has room below the talon, as before the play.
  if (phase < RoundPhase.TRADE_COMPLETE || (isOver && !isPhone())) {
    const above = isTight(table) ? CALLOUT_HEIGHT : cardHeight + MARGIN;
    return { top: isHigh ? top : top + above, ...inMiddle(Styles.isBigger && !isPhone() ? 480 : MAX_WIDTH) };
  }
  // In rows the open hands begin below the talon, on a small phone just below the words.
  if (isOver && table.rootModel.hasWideHands) return { top: top - MARGIN + 2, ...inMiddle(MAX_WIDTH) };
  const free = screenWidth - 2 * (cardWidth + 2 * MARGIN + Math.max(safeAreaLeft, safeAreaRight));
  const width = Math.max(Math.min(free, MAX_WIDTH), MIN_WIDTH);
  // Bigger words would reach the buttons, if they left the talon's ranks free.
  const ranks = isOver && !Styles.isBigger ? INDEX_HEIGHT * cardHeight : 0;
  return { top: top + ranks, left: center - width / 2, width };
}
