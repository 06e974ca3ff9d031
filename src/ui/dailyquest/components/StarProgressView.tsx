import { StyleSheet, Text, View } from 'react-native';
import { Colors } from '../../theme/Colors';
import * as StarsTools from '../StarsTools';
import { StarRow } from './StarRow';

interface StarProgressViewProps {
  /** How many results earned 0, 1, 2 and 3 stars. */
  readonly counts: readonly number[];
  /** The count whose bar fills the whole width of the chart. */
  readonly baseline: number;
}

/** A bar chart that shows how many results earned 0, 1, 2 and 3 stars. Three stars are at the top. */
export function StarProgressView({ counts, baseline }: StarProgressViewProps) {
  return (
    <View style={styles.container}>
      {StarsTools.STARS.toReversed().map((stars) => (
        <View key={stars} style={styles.row}>
          <StarRow stars={stars} size={12} />
          <View style={styles.track}>
            {counts[stars] > 0 && (
              <View
                style={[
                  styles.bar,
                  {
                    flexBasis: `${(100 * counts[stars]) / baseline}%`,
                    backgroundColor: StarsTools.toColor(stars),
                  },
                ]}
              />
            )}
            <Text style={styles.count}>{counts[stars]}</Text>
          </View>
        </View>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  container: { gap: 4 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  track: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: 4 },
  bar: { height: 6, minWidth: 6, flexShrink: 1, borderRadius: 3 },
  count: { fontFamily: 'Roboto, System', fontSize: 9, lineHeight: 12, color: Colors.muted },
});
