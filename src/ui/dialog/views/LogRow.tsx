import { observer } from 'mobx-react-lite';
import type { ReactNode } from 'react';
import { StyleSheet, Text, type TextStyle, View } from 'react-native';
import { DeviceType } from '../../display/DeviceType';
import { DisplayModel } from '../../display/DisplayModel';
import { Colors } from '../../theme/Colors';
import { Styles } from '../../theme/Styles';

const MARKED_COLOR = 'rgb(89,17,18)';

/** The font for the log of a deal. Large type is reduced on phones in portrait, so that four columns fit. */
export function logFont(isSmall = false): TextStyle[] {
  const { fonts, isBigger } = Styles;
  const isNarrow = isBigger && !DisplayModel.isLandscape && DisplayModel.deviceType < DeviceType.TABLET;
  const font = isNarrow ? fonts.font_10 : isSmall ? fonts.font_12 : fonts.font_14;
  // The suit symbols come from a font with taller lines. A fixed line height keeps all texts of a row level.
  return [font, { lineHeight: Math.round(1.3 * (font.fontSize ?? 0)) }];
}

interface LogRowProps {
  /** Rows that belong together have the same background. */
  readonly isGrey?: boolean;
  /** Up to four cells of equal width. */
  readonly children: ReactNode;
}

/** A row in the log of a deal. */
export const LogRow = ({ isGrey = false, children }: LogRowProps) => (
  <View role="row" style={[styles.row, isGrey && styles.grey]}>
    {children}
  </View>
);

interface LogTextProps {
  /** The text is the title of its row. */
  readonly isTitle?: boolean;
  readonly isMarked?: boolean;
  readonly isSmall?: boolean;
  /** The colour of the text. By default, it depends on `isTitle` and `isMarked`. */
  readonly color?: string;
  readonly children?: ReactNode;
}

/** A cell with a text in the log of a deal. */
export const LogText = observer(function LogText({
  isTitle,
  isMarked,
  isSmall,
  color,
  children,
}: LogTextProps) {
  return (
    <Text
      role="cell"
      style={[
        styles.cell,
        logFont(isSmall),
        { color: color ?? (isTitle || isMarked ? MARKED_COLOR : Colors.text) },
        isTitle && styles.title,
      ]}
    >
      {children}
    </Text>
  );
});

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', paddingHorizontal: 4, paddingVertical: 6 },
  grey: { backgroundColor: '#F0F0F0' },
  cell: { flex: 1, minWidth: 0, paddingHorizontal: 2, textAlign: 'center' },
  title: { textAlign: 'left', paddingLeft: 6 },
});
