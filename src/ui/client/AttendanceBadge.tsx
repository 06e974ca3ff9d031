import { observer } from 'mobx-react-lite';
import { StyleSheet, Text, View } from 'react-native';
import { LanguageTranslations } from '../../modules/locale/LanguageTranslations';
import { Colors } from '../theme/Colors';
import { Styles } from '../theme/Styles';

/** Up to each share of the games, from the worst. */
const COLORS = [
  [0, Colors.hairline],
  [0.5, '#B71C1C'],
  [0.7, '#FF5722'],
  [0.85, '#FFB74D'],
  [0.95, '#4CAF50'],
] as const;

/** The colour of a share from 0 to 1; below 0 it is not known. */
const attendanceColor = (attendance: number): string =>
  COLORS.find(([limit]) => attendance < limit)?.[1] ?? '#2E7D32';

const attendanceLabel = (attendance: number): string =>
  attendance < 0 ? LanguageTranslations.ATTENDANCE_NONE : String(Math.round(100 * attendance));

/** How many of a hundred games a player has stayed for. */
export const AttendanceBadge = observer(function AttendanceBadge({ attendance }: { attendance: number }) {
  return (
    <View style={[styles.container, { backgroundColor: attendanceColor(attendance) }]}>
      <Text style={[styles.label, Styles.fonts.font_12]}>{attendanceLabel(attendance)}</Text>
    </View>
  );
});

const styles = StyleSheet.create({
  container: { borderRadius: 4, paddingHorizontal: 4, alignItems: 'center', justifyContent: 'center' },
  label: { color: Colors.onDark, fontWeight: 'bold', textAlign: 'center' },
});
