import { observer } from 'mobx-react-lite';
import { StyleSheet, Text, View } from 'react-native';
import { Colors } from '../../theme/Colors';
import { Styles } from '../../theme/Styles';
import * as StarsTools from '../StarsTools';
import { StarRow } from './StarRow';

/** Explains how a quest earns 0 to 3 stars. The row with `selected` stars is framed. */
export const RatingRules = observer(function RatingRules({ selected }: { selected?: number }) {
  return (
    <View style={styles.container}>
      {StarsTools.STARS.toReversed().map((count) => (
        <View key={count} style={[styles.row, count === selected && styles.selected]}>
          <StarRow stars={count} size={18} />
          <Text style={[styles.text, Styles.fonts.font_14]}>{StarsTools.toLabel(count)}</Text>
        </View>
      ))}
    </View>
  );
});

const styles = StyleSheet.create({
  container: { gap: 4 },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    padding: 6,
    borderWidth: 2,
    borderRadius: 4,
    borderColor: 'transparent',
  },
  selected: { borderColor: Styles.withOpacity(Colors.hairline, 0.4) },
  text: { flex: 1, color: Colors.text },
});
