import { observer } from 'mobx-react-lite';
import { StyleSheet, Text, View } from 'react-native';
import { Colors } from '../theme/Colors';
import { Styles } from '../theme/Styles';
import { Glyph } from './Glyph';

type ShowMode = 'ALL' | 'SCORES' | 'DELTA';

interface ScoreLabelProps {
  readonly score?: number;
  /** How much a deal has changed the score. */
  readonly delta?: number;
  /** Uses colours for a dark background. */
  readonly isDark?: boolean;
  readonly isSmall?: boolean;
  readonly showMode?: ShowMode;
}

const NONE = ' - ';
/** Scores with at least this many characters are shown in a smaller font. */
const LONG_SCORE = 5;

const onLight = { zero: '#757575', plus: Colors.accent, minus: '#F44336' };
const onDark = { zero: '#BDBDBD', plus: '#80CBC4', minus: '#EF9A9A' };

function colorOf(value: number | undefined, isDark: boolean): string {
  const colors = isDark ? onDark : onLight;
  if (value === 0) return colors.zero;
  return value !== undefined && value > 0 ? colors.plus : colors.minus;
}

/** A score and its last change. The colours show whether they are positive or negative. */
export const ScoreLabel = observer(function ScoreLabel({
  score,
  delta,
  isDark = false,
  isSmall = false,
  showMode = 'ALL',
}: ScoreLabelProps) {
  const { fonts } = Styles;
  const text = score === undefined ? NONE : String(score);
  const [normal, long] = isSmall ? [fonts.font_12, fonts.font_10] : [fonts.font_18, fonts.font_14];
  const deltaFont = isSmall ? fonts.font_10 : fonts.font_12;
  const deltaColor = { color: colorOf(delta, isDark) };
  return (
    <View style={styles.container}>
      {showMode !== 'DELTA' && (
        <Text
          style={[text.length < LONG_SCORE ? normal : long, styles.score, { color: colorOf(score, isDark) }]}
        >
          {text}
        </Text>
      )}
      {showMode !== 'SCORES' && !delta && <Text style={[deltaFont, deltaColor]}>{NONE}</Text>}
      {showMode !== 'SCORES' && !!delta && (
        <>
          <Glyph
            family="MATERIALICONS"
            name={delta > 0 ? 'arrow-drop-up' : 'arrow-drop-down'}
            size={2 * (deltaFont.fontSize ?? 0)}
            style={styles.arrow}
            {...deltaColor}
          />
          <Text style={[deltaFont, deltaColor]}>{Math.abs(delta)}</Text>
        </>
      )}
    </View>
  );
});

const styles = StyleSheet.create({
  container: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center' },
  score: { fontWeight: 'bold' },
  // Removes the empty space that the icon font leaves around the arrow.
  arrow: { marginVertical: -8, marginHorizontal: -4 },
});
