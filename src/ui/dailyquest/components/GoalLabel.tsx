import { observer } from 'mobx-react-lite';
import { StyleSheet, Text, View } from 'react-native';
import { pluralText } from '../../../modules/locale/pluralText';
import { Colors } from '../../theme/Colors';
import { Styles } from '../../theme/Styles';

/** A round badge with the number of tricks that the misère player should be forced to take. */
export const GoalLabel = observer(function GoalLabel({ goal }: { goal: number }) {
  return (
    <View style={styles.badge}>
      <Text style={[styles.count, Styles.fonts.font_32]}>{goal}</Text>
      <Text style={[styles.unit, Styles.fonts.font_14]}>{pluralText('DQ_LABEL_TRICKS', goal)}</Text>
    </View>
  );
});

const styles = StyleSheet.create({
  badge: {
    width: 80,
    height: 80,
    borderRadius: 40,
    borderWidth: 1,
    borderColor: Colors.hairline,
    backgroundColor: '#F5F5F5',
    alignItems: 'center',
    justifyContent: 'center',
  },
  count: { color: Colors.text, lineHeight: 36 },
  unit: { color: Colors.secondary, lineHeight: 18 },
});
