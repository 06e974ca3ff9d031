import { observer } from 'mobx-react-lite';
import { type StyleProp, StyleSheet, Text, type ViewStyle } from 'react-native';
import { Colors } from '../theme/Colors';
import { Styles } from '../theme/Styles';
import { Glyph } from './Glyph';
import { PressTarget } from './PressTarget';

interface PickerButtonProps {
  /** What the choice is about, for screen readers. */
  readonly subject: string;
  /** The text of the current choice. */
  readonly choice: string;
  readonly onPress: () => void;
  readonly style?: StyleProp<ViewStyle>;
}

/** Shows the current choice with an arrow, which tells the user that a tap opens a list. */
export const PickerButton = observer(function PickerButton({
  subject,
  choice,
  onPress,
  style,
}: PickerButtonProps) {
  return (
    <PressTarget style={[styles.container, style]} aria-label={`${subject}: ${choice}`} onPress={onPress}>
      <Text style={[styles.choice, Styles.fonts.font_18]}>{choice.toUpperCase()}</Text>
      <Glyph family="MATERIALICONS" name="arrow-drop-down" size={22} color={Colors.secondary} />
    </PressTarget>
  );
});

const styles = StyleSheet.create({
  container: {
    flexDirection: 'row',
    alignItems: 'center',
    minHeight: 44,
    paddingVertical: 4,
    borderBottomWidth: StyleSheet.hairlineWidth,
    borderBottomColor: Colors.secondary,
  },
  choice: { flex: 1, color: Colors.secondary, fontWeight: '300' },
});
