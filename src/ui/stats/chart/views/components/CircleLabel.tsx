import { observer } from 'mobx-react-lite';
import { StyleSheet, Text, View } from 'react-native';
import { Colors } from '../../../../theme/Colors';
import { Styles } from '../../../../theme/Styles';

interface CircleLabelProps {
  readonly labelMain: string;
  readonly labelInfo: string;
}

/** A number in a circle, with the word for what it counts. */
export const CircleLabel = observer(function CircleLabel({ labelMain, labelInfo }: CircleLabelProps) {
  return (
    <View style={styles.circle}>
      <Text style={[styles.main, { fontSize: Math.floor(68 - 6 * labelMain.length) }]}>{labelMain}</Text>
      <Text style={[styles.info, Styles.isBigger && styles.bold]}>{labelInfo}</Text>
    </View>
  );
});

const styles = StyleSheet.create({
  circle: {
    width: 120,
    height: 120,
    borderRadius: 60,
    borderWidth: 1,
    borderColor: Colors.secondary,
    alignItems: 'center',
    justifyContent: 'center',
  },
  main: { fontFamily: 'Roboto, System', fontWeight: '300', lineHeight: 62, color: Colors.text },
  info: { fontFamily: 'Roboto, System', fontSize: 16, lineHeight: 18, color: Colors.secondary },
  bold: { fontWeight: 'bold' },
});
