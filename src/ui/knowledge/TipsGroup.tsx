import { observer } from 'mobx-react-lite';
import { StyleSheet, Text } from 'react-native';
import { PressTarget } from '../components/PressTarget';
import { Colors } from '../theme/Colors';
import { Styles } from '../theme/Styles';
import type { TipsModel } from './TipsModel';

/** A tip. Pressing it shows the next one. */
export const TipsGroup = observer(function TipsGroup({ tips }: { tips: Pick<TipsModel, 'tip' | 'bumpTip'> }) {
  return (
    <PressTarget style={styles.container} onPress={tips.bumpTip}>
      <Text style={[styles.tip, Styles.fonts.font_16]}>{tips.tip}</Text>
    </PressTarget>
  );
});

const styles = StyleSheet.create({
  container: { minHeight: 140, paddingVertical: 12, justifyContent: 'center' },
  tip: { color: Colors.secondary, textAlign: 'center', lineHeight: 24 },
});
