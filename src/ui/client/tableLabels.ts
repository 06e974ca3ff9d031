import * as TimeFormatUtils from '../../core/utils/TimeFormatUtils';
import type { DealSpecials } from '../../modules/game/DealSpecialsTools';
import { LanguageTranslations } from '../../modules/locale/LanguageTranslations';
import * as TextUtils from '../../modules/locale/TextUtils';

const texts = LanguageTranslations;

const DEALS = [
  undefined,
  'PICKER_OPTION_DEAL_OBLIQUE',
  'PICKER_OPTION_DEAL_SKEWED',
  'PICKER_OPTION_DEAL_EQUALIZED',
  'PICKER_OPTION_DEAL_AVERAGE_QUALITY',
  'PICKER_OPTION_DEAL_LOW_QUALITY',
] as const;

const TALONS = [
  undefined,
  'PICKER_OPTION_TALON_TWO_ACE',
  'PICKER_OPTION_TALON_TWO_SEVEN',
  'PICKER_OPTION_TALON_MARIAGE',
] as const;

/** Describes the special deals that are played at a table. Empty if all cards are dealt at random. */
export const dealLabels = ({ deal, talon }: DealSpecials): readonly string[] =>
  [DEALS[deal], TALONS[talon]].flatMap((key) => (key ? [texts[key]] : []));

/**
 * Describes how long a player may be away before a bot replaces them. `margin` is this time in ms, or 0 if
 * bots never replace anybody.
 */
export const replacementLabel = (margin: number): string =>
  margin === 0
    ? texts.SPECIAL_LONG_MISSING_MARGIN_NOT_SET
    : TextUtils.interpolate(texts.SPECIAL_LONG_MISSING_MARGIN_SET, {
        time: TimeFormatUtils.HMS(Math.trunc(margin / 1000)),
      });
