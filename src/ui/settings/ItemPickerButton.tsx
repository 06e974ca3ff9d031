import { observer } from 'mobx-react-lite';
import { StyleSheet, Text } from 'react-native';
import type { SettingsItem } from '../../modules/settings/SettingsItem';
import { Glyph } from '../components/Glyph';
import { PressTarget } from '../components/PressTarget';
import { Colors } from '../theme/Colors';
import { Styles } from '../theme/Styles';
import { chosenLabel } from './chosenLabel';
import type { SettingsActions } from './SettingsActions';

interface ItemPickerButtonProps extends Pick<SettingsActions, 'showPicker'> {
  readonly item: SettingsItem;
}

/** The current choice; a tap opens the list of all. */
export const ItemPickerButton = observer(function ItemPickerButton({
  item,
  showPicker,
}: ItemPickerButtonProps) {
  const title = chosenLabel(item);
  return (
    <PressTarget
      style={styles.container}
      aria-label={`${item.label}: ${title}`}
      onPress={() => showPicker(item)}
    >
      <Text style={[styles.title, Styles.fonts.font_18]}>{title.toUpperCase()}</Text>
      <Glyph family="MATERIALICONS" name="arrow-drop-down" size={22} color={Colors.secondary} />
    </PressTarget>
  );
});

const styles = StyleSheet.create({
  container: {
    flex: 1,
    flexDirection: 'row',
    alignItems: 'center',
    minHeight: 44,
    paddingVertical: 4,
    borderBottomWidth: StyleSheet.hairlineWidth,
    borderBottomColor: Colors.secondary,
  },
  title: { flex: 1, color: Colors.secondary, fontWeight: '300' },
});
