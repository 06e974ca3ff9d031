import type { TextStyle } from 'react-native';
import type { BySide } from '../../modules/game/BySide';
import { Side } from '../../modules/game/Side';
import { LanguageTranslations } from '../../modules/locale/LanguageTranslations';
import * as TextUtils from '../../modules/locale/TextUtils';
import { getWhistColumn } from '../../modules/pool/PoolRoundResultUtil';
import type { PoolColumn, PoolSideResult } from '../../modules/pool/PoolSideResult';
import * as PoolUtils from '../../modules/pool/PoolUtils';
import { DeviceType } from '../display/DeviceType';
import { DisplayModel } from '../display/DisplayModel';
import { Styles } from '../theme/Styles';

/** The values that a score sheet shows. They may change while it is open. */
export interface SheetInput {
  readonly numPlayers: number;
  /** What each deal has added to the columns of each side on the score sheet, oldest deal first. */
  readonly resultListBySide: BySide<readonly PoolSideResult[]>;
  readonly nameBySide: BySide<string>;
  /** The pool that the convention sets, in points. It is written in the middle of the sheet. */
  readonly poolLength: number;
  /** The game follows the Leningrad rules, which add up all pools. So no single pool is marked as full. */
  readonly isLeningrad: boolean;
  /** The shorter side of the window, in points. */
  readonly screenMin: number;
}

/** The normal size of the sheet, in points. On a small screen it is scaled down. */
const WIDTH = 640;
const HEIGHT = 695;
/** The sheet only has large text if it is scaled to at least this share of its normal size. */
const LARGE_TEXT_SCALE = 0.75;

/** The totals in a column of the score sheet. `latest` follows `earlier` and is highlighted. */
interface ColumnText {
  readonly earlier: string;
  /** The newest total. `undefined` if the last deal hasn't changed it. */
  readonly latest?: string;
}

/** The scale, font sizes and texts of a score sheet, whatever the number of players. */
export class SheetModel {
  constructor(private readonly input: SheetInput) {}

  get poolLength(): number {
    return this.input.poolLength;
  }

  get scaleFactor(): number {
    return Math.min(1, this.input.screenMin / WIDTH);
  }

  get textSize(): TextStyle {
    return this.#isLarge ? Styles.fonts.font_24 : Styles.fonts.font_14;
  }

  get textSizeBold(): TextStyle {
    return this.#isLarge ? Styles.fonts.font_28 : Styles.fonts.font_16;
  }

  get textSizePool(): TextStyle {
    return this.#isLarge ? Styles.fonts.font_32 : Styles.fonts.font_22;
  }

  get #isLarge(): boolean {
    return DisplayModel.deviceType >= DeviceType.TABLET && this.scaleFactor >= LARGE_TEXT_SCALE;
  }

  /** Converts a size on the unscaled sheet to the size on the screen. */
  getScaledWH(width: number, height: number): { readonly width: number; readonly height: number } {
    const { scaleFactor } = this;
    return { width: Math.round(width * scaleFactor), height: Math.round(height * scaleFactor) };
  }

  /** The size of the whole sheet on the screen. */
  get poolContainer(): { readonly width: number; readonly height: number } {
    return this.getScaledWH(WIDTH, HEIGHT);
  }

  getName(side: Side): string {
    return this.input.nameBySide[side] ?? '';
  }

  getColumnText(side: Side, column: PoolColumn): ColumnText {
    const [earlier, latest] = this.#getTotals(side, column).split('<B>');
    // Allows a line break after each dot.
    return { earlier: earlier.replaceAll('.', '.\u200B'), latest };
  }

  /** Describes a column for screen readers. */
  getSpokenText(side: Side, column: PoolColumn): string {
    const totals = this.#getTotals(side, column)
      .replace('<B>', '')
      .replace(' >>', LanguageTranslations.SHEET_SPOKEN_CLOSED)
      .replaceAll('.', ', ');
    return TextUtils.interpolate(spokenForm(column), {
      name: this.getName(side),
      other: this.#getOther(side, column),
      totals,
    });
  }

  #getTotals(side: Side, column: PoolColumn): string {
    const { resultListBySide, isLeningrad, poolLength } = this.input;
    return PoolUtils.toStringValue(resultListBySide[side] ?? [], column, isLeningrad ? null : poolLength);
  }

  /** The name of the player from whom the whists in a column were won. Empty for pool and heap. */
  #getOther(side: Side, column: PoolColumn): string {
    const { numPlayers } = this.input;
    const other = Side.ofTable(numPlayers).find(
      (on) => on !== side && getWhistColumn(side, on, numPlayers) === column,
    );
    return other ? this.getName(other) : '';
  }
}

function spokenForm(column: PoolColumn): string {
  if (column === 'pool') return LanguageTranslations.SHEET_SPOKEN_POOL;
  return column === 'heap'
    ? LanguageTranslations.SHEET_SPOKEN_HEAP
    : LanguageTranslations.SHEET_SPOKEN_WHISTS;
}
