import { observer } from 'mobx-react-lite';
import { StyleSheet } from 'react-native';
import type { SettingsItem } from '../../modules/settings/SettingsItem';
import { PickerButton } from '../components/PickerButton';
import { chosenLabel } from './chosenLabel';
import type { SettingsActions } from './SettingsActions';

interface ItemPickerButtonProps extends Pick<SettingsActions, 'showPicker'> {
  readonly item: SettingsItem;
}

/** A button with the current choice of a setting. It opens a list of the choices. */
export const ItemPickerButton = observer(function ItemPickerButton({
  item,
  showPicker,
}: ItemPickerButtonProps) {
  return (
    <PickerButton
      subject={item.label}
      choice={chosenLabel(item)}
      onPress={() => showPicker(item)}
      style={styles.container}
    />
  );
});

const styles = StyleSheet.create({ container: { flex: 1 } });
