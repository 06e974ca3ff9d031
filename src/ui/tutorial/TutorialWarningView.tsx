import { observer } from 'mobx-react-lite';
import { type ComponentRef, useLayoutEffect, useRef } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { LanguageTranslations } from '../../modules/locale/LanguageTranslations';
import { animate } from '../../platform/animation';
import { Glyph } from '../components/Glyph';
import { PressTarget } from '../components/PressTarget';
import { Colors } from '../theme/Colors';
import { Styles } from '../theme/Styles';
import { RISE } from './rise';

interface TutorialWarningViewProps {
  readonly text: string;
  readonly onPress: () => void;
}

/** A box that explains why the user's last action wasn't accepted. */
export const TutorialWarningView = observer(function TutorialWarningView({
  text,
  onPress,
}: TutorialWarningViewProps) {
  const view = useRef<ComponentRef<typeof View>>(null);
  useLayoutEffect(() => animate(view.current, ...RISE), []);
  return (
    <View ref={view} role="alert" style={styles.box}>
      <Glyph name="alert-sharp" size={28} color={Colors.onDark} />
      <Text style={[styles.text, Styles.fonts.font_14]}>{text}</Text>
      <PressTarget
        style={styles.close}
        hitSlop={Styles.hitSlop}
        aria-label={LanguageTranslations.BUTTON_CLOSE}
        onPress={onPress}
      >
        <Glyph name="md-close-sharp" size={12} color={Colors.onDark} />
      </PressTarget>
    </View>
  );
});

const styles = StyleSheet.create({
  box: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    padding: 8,
    paddingRight: 24,
    borderRadius: 8,
    backgroundColor: Styles.withOpacity('#C62828', 0.8),
  },
  text: { flex: 1, color: Colors.onDark, fontWeight: '300' },
  close: { position: 'absolute', top: 8, right: 8 },
});
