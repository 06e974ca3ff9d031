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

/** The game that a score sheet shows. Its values may change at any time. */
export interface SheetInput {
  readonly numPlayers: number;
  /** Each side's lines, oldest deal first. */
  readonly resultListBySide: BySide<readonly PoolSideResult[]>;
  readonly nameBySide: BySide<string>;
  /** The size of a pool, written in the middle. */
  readonly poolLength: number;
  /** Pools are filled together, so that no single one is ever closed. */
  readonly isLeningrad: boolean;
  /** The shorter side of the window, in points. */
  readonly screenMin: number;
}

/** The sheet is drawn in this size and never larger. */
const WIDTH = 640;
const HEIGHT = 695;
/** A sheet smaller than this keeps small letters, also in a narrow window of a large screen. */
const LARGE_TEXT_SCALE = 0.75;

/** The texts of a column, in the order in which they are written. */
interface ColumnText {
  readonly earlier: string;
  /** The total that the last deal has changed. */
  readonly latest?: string;
}

/** What the sheets for two, three and four have in common: their scale, their letters and what is in a column. */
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

  /** A size of the drawing as it is on the screen. */
  getScaledWH(width: number, height: number): { readonly width: number; readonly height: number } {
    const { scaleFactor } = this;
    return { width: Math.round(width * scaleFactor), height: Math.round(height * scaleFactor) };
  }

  /** All of the sheet. */
  get poolContainer(): { readonly width: number; readonly height: number } {
    return this.getScaledWH(WIDTH, HEIGHT);
  }

  getName(side: Side): string {
    return this.input.nameBySide[side] ?? '';
  }

  getColumnText(side: Side, column: PoolColumn): ColumnText {
    const [earlier, latest] = this.#getTotals(side, column).split('<B>');
    // A line may end behind any dot.
    return { earlier: earlier.replaceAll('.', '.\u200B'), latest };
  }

  /** A column as a screen reader says it. */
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

  /** Whom a column of whists is written on. */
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
