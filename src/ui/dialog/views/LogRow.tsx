import { observer } from 'mobx-react-lite';
import type { ReactNode } from 'react';
import { StyleSheet, Text, type TextStyle, View } from 'react-native';
import { DeviceType } from '../../display/DeviceType';
import { DisplayModel } from '../../display/DisplayModel';
import { Colors } from '../../theme/Colors';
import { Styles } from '../../theme/Styles';

const MARKED_COLOR = 'rgb(89,17,18)';

/** Large type is a little smaller here where four columns stand side by side on a phone held upright. */
export function logFont(isSmall = false): TextStyle[] {
  const { fonts, isBigger } = Styles;
  const isNarrow = isBigger && !DisplayModel.isLandscape && DisplayModel.deviceType < DeviceType.TABLET;
  const font = isNarrow ? fonts.font_10 : isSmall ? fonts.font_12 : fonts.font_14;
  // The signs of the suits come from a higher font: a line of its own height keeps all texts of a row level.
  return [font, { lineHeight: Math.round(1.3 * (font.fontSize ?? 0)) }];
}

interface LogRowProps {
  /** Rows that belong together have one ground. */
  readonly isGrey?: boolean;
  /** Four at most, all as wide. */
  readonly children: ReactNode;
}

/** A row of a deal's log. */
export const LogRow = ({ isGrey = false, children }: LogRowProps) => (
  <View role="row" style={[styles.row, isGrey && styles.grey]}>
    {children}
  </View>
);

interface LogTextProps {
  /** What the row is about. */
  readonly isTitle?: boolean;
  readonly isMarked?: boolean;
  readonly isSmall?: boolean;
  /** In place of the usual colours. */
  readonly color?: string;
  readonly children?: ReactNode;
}

/** A text that fills its column. */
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
