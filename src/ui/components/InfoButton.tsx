import { observer } from 'mobx-react-lite';
import { type StyleProp, StyleSheet, type ViewStyle } from 'react-native';
import { Styles } from '../theme/Styles';
import { Glyph } from './Glyph';
import { iconLabel } from './iconLabel';
import { PressTarget } from './PressTarget';

interface InfoButtonProps {
  /** What the button explains, for screen readers. */
  readonly subject?: string;
  readonly onInfo: () => void;
  readonly style?: StyleProp<ViewStyle>;
}

/** Opens an explanation of whatever is next to the button. */
export const InfoButton = observer(function InfoButton({ subject, onInfo, style }: InfoButtonProps) {
  const label = iconLabel('info-outline');
  return (
    <PressTarget
      style={[styles.target, style]}
      aria-label={subject ? `${label}: ${subject}` : label}
      hitSlop={Styles.hitSlop}
      onPress={onInfo}
    >
      <Glyph family="MATERIALICONS" name="info-outline" size={18} color="#1E88E5" />
    </PressTarget>
  );
});

// The button can be small, because `hitSlop` extends the area that reacts to touches.
const styles = StyleSheet.create({ target: { padding: 3 } });
