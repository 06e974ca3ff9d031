import { action, observableRef } from 'mobx';
import { StyleSheet, type TextStyle } from 'react-native';
import { Colors } from './Colors';
import './theme.css';

const fontFamily = 'Roboto, System';

const input = {
  fontFamily,
  color: Colors.secondary,
  borderBottomWidth: StyleSheet.hairlineWidth,
  borderBottomColor: 'grey',
} as const;

const step = (fontSize: number, fontWeight?: TextStyle['fontWeight']): TextStyle =>
  fontWeight ? { fontFamily, fontSize, fontWeight } : { fontFamily, fontSize };

const fonts_regular = StyleSheet.create({
  font_9: step(9),
  font_10: step(10),
  font_11: step(11),
  font_12: step(12),
  font_14: step(14),
  font_16: step(16),
  font_17: step(17),
  font_18: step(18),
  font_20: step(20),
  font_22: step(22),
  font_24: step(24),
  font_28: step(28),
  font_32: step(32),
  font_36: step(36),
  font_48: step(48),
  input: { ...input, fontSize: 18, fontWeight: '200' },
});

type FontTable = Readonly<Record<keyof typeof fonts_regular, TextStyle>>;

const fonts_bigger = StyleSheet.create({
  font_9: step(11, 'bold'),
  font_10: step(14, 'bold'),
  font_11: step(15, 'bold'),
  font_12: step(16, 'bold'),
  font_14: step(18, 'bold'),
  font_16: step(20, 'bold'),
  font_17: step(22, 'bold'),
  font_18: step(24, 'bold'),
  font_20: step(24, 'bold'),
  font_22: step(26, 'bold'),
  font_24: step(26, 'bold'),
  font_28: step(32, 'bold'),
  font_32: step(36, 'bold'),
  font_36: step(38),
  font_48: step(48),
  input: { ...input, fontSize: 22, fontWeight: 'bold' },
});

/** Returns the style of a view that lies above others. Browsers use `zIndex` and ignore `elevation`. */
const layer = (elevation: number, zIndex = elevation) => ({ elevation, zIndex });

const styles = StyleSheet.create({
  shadow: { boxShadow: '2px 2px 4px rgba(0,0,0,0.4)' },
  /** A horizontal line that extends beyond both sides of its parent. */
  divider: {
    position: 'absolute',
    left: '-50%',
    width: '200%',
    height: StyleSheet.hairlineWidth,
    backgroundColor: Colors.hairline,
  },
  elevation_tutorial: layer(6, 6000),
  elevation_side_menu: layer(7, 7000),
  elevation_alert: layer(8),
  elevation_toast: layer(8),
});

class Theme {
  readonly styles = styles;
  readonly fonts_regular: FontTable = fonts_regular;
  readonly fonts_bigger: FontTable = fonts_bigger;

  /** Whether the user has chosen the bigger font. */
  @observableRef accessor isBigger = false;

  /** How far the touch area of a small button extends beyond it, in points. */
  readonly hitSlop = { top: 4, left: 16, bottom: 16, right: 16 } as const;

  get fonts(): FontTable {
    return this.isBigger ? fonts_bigger : fonts_regular;
  }

  readonly toggleFontSize = action((value: boolean): void => {
    this.isBigger = value;
  });

  /** Adds an opacity from 0 to 1 to a colour that is written as "rgb(r,g,b)" or "#RRGGBB". */
  withOpacity(color: string, alpha: number): string {
    if (/rgb\(\d{1,3},\d{1,3},\d{1,3}\)/.test(color)) {
      return color.replaceAll('rgb', 'rgba').replaceAll(')', `,${alpha})`);
    }
    if (/#[0-9a-z]{6}/i.test(color)) {
      const byte = Math.trunc(alpha * 255).toString(16);
      return color.slice(0, 7) + byte.toUpperCase().padStart(2, '0');
    }
    throw new Error('opacity only supported for #XXXXXXX of rgb(x,x,x) (mind spaces) colors');
  }
}

/** Styles that all views share. A text combines a style of its own view with a size from `fonts`. */
export const Styles = new Theme();
