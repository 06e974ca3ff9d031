import { observer } from 'mobx-react-lite';
import { StyleSheet, Text, View } from 'react-native';
import { LanguageTranslations } from '../../modules/locale/LanguageTranslations';
import { Colors } from '../theme/Colors';
import { Styles } from '../theme/Styles';

/**
 * Background and text colours for the share of recent deals that a player has played themselves. The first
 * row whose number is greater than this share applies. An unknown share is -1, so it gets the first row.
 */
const COLORS = [
  [0, Colors.hairline, Colors.text],
  [0.5, '#B71C1C', 'white'],
  [0.7, '#FF7043', Colors.text],
  [0.85, '#FFB74D', Colors.text],
  [0.95, '#4CAF50', Colors.text],
  [Number.POSITIVE_INFINITY, '#2E7D32', 'white'],
] as const;

const attendanceLabel = (attendance: number): string =>
  attendance < 0 ? LanguageTranslations.ATTENDANCE_NONE : String(Math.round(100 * attendance));

/** Shows how reliable a player is: the percentage of their recent deals that no bot had to play for them. */
export const AttendanceBadge = observer(function AttendanceBadge({ attendance }: { attendance: number }) {
  const [, backgroundColor, color] = COLORS.find(([limit]) => attendance < limit)!;
  return (
    <View style={[styles.container, { backgroundColor }]}>
      <Text style={[styles.label, { color }, Styles.fonts.font_12]}>{attendanceLabel(attendance)}</Text>
    </View>
  );
});

const styles = StyleSheet.create({
  container: { borderRadius: 4, paddingHorizontal: 4, alignItems: 'center', justifyContent: 'center' },
  label: { fontWeight: 'bold', textAlign: 'center' },
});
