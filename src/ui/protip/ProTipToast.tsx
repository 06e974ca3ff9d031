import { observer } from 'mobx-react-lite';
import { StyleSheet, Text, View } from 'react-native';
import { LanguageTranslations } from '../../modules/locale/LanguageTranslations';
import { Glyph } from '../components/Glyph';
import { PressTarget } from '../components/PressTarget';
import { Colors } from '../theme/Colors';
import { Styles } from '../theme/Styles';
import type { ProTipItem } from './ProTipModel';

interface ProTipToastProps {
  readonly item: ProTipItem;
  readonly onPress: () => void;
}

/** A tip, shown as a notice. */
export const ProTipToast = observer(function ProTipToast({ item, onPress }: ProTipToastProps) {
  const { icon, header, label } = item;
  return (
    <PressTarget style={styles.container} onPress={onPress}>
      <View style={styles.icon}>
        <Glyph
          family="MATERIALCOMMUNITYICONS"
          name={icon}
          size={icon === 'puzzle' ? 28 : 36}
          color={Colors.onDark}
        />
      </View>
      <View style={styles.texts}>
        <Text style={[styles.text, styles.header, Styles.fonts.font_16]}>{LanguageTranslations[header]}</Text>
        <Text style={[styles.text, styles.label, Styles.fonts.font_14]}>{LanguageTranslations[label]}</Text>
      </View>
    </PressTarget>
  );
});

const styles = StyleSheet.create({
  container: { flexDirection: 'row', gap: 10, padding: 12, paddingRight: 20 },
  icon: { width: 36, alignItems: 'center' },
  texts: { flexShrink: 1, gap: 4 },
  text: { color: Colors.onDark },
  header: { fontWeight: 'bold' },
  label: { fontWeight: '300', lineHeight: 20 },
});
