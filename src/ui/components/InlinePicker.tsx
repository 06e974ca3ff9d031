import { observer } from 'mobx-react-lite';
import { StyleSheet, Text } from 'react-native';
import type { OverlayConfig } from '../overlay/OverlayConfig';
import { Colors } from '../theme/Colors';
import { Styles } from '../theme/Styles';
import { Glyph } from './Glyph';
import { OverlayPickerView } from './OverlayPickerView';
import type { PickerOption } from './PickerOption';
import { PressTarget } from './PressTarget';

interface InlinePickerProps<Value> {
  readonly options: readonly PickerOption<Value>[];
  readonly selectedItem: Value;
  readonly selectItem: (value: Value) => void;
  readonly title: string;
  readonly showOverlay: (config: OverlayConfig) => void;
  readonly dismissOverlay: () => void;
}

/** The current choice; a tap opens the list of all. Its owner applies what is chosen. */
export const InlinePicker = observer(function InlinePicker<Value>({
  options,
  selectedItem,
  selectItem,
  title,
  showOverlay,
  dismissOverlay,
}: InlinePickerProps<Value>) {
  const selectedLabel = options.find(({ value }) => value === selectedItem)?.label ?? '';
  const open = () =>
    showOverlay({
      id: 'OVERLAY_PICKER',
      title,
      content: (
        <OverlayPickerView
          options={options}
          selectedItem={selectedItem}
          selectItem={selectItem}
          close={dismissOverlay}
        />
      ),
    });
  return (
    <PressTarget style={styles.container} aria-label={`${title}: ${selectedLabel}`} onPress={open}>
      <Text numberOfLines={1} style={[styles.label, Styles.fonts.font_18]}>
        {selectedLabel.toUpperCase()}
      </Text>
      <Glyph family="MATERIALICONS" name="arrow-drop-down" size={22} color={Colors.secondary} />
    </PressTarget>
  );
});

const styles = StyleSheet.create({
  container: {
    flexDirection: 'row',
    alignItems: 'center',
    minHeight: 44,
    borderBottomWidth: StyleSheet.hairlineWidth,
    borderBottomColor: Colors.secondary,
  },
  label: { flex: 1, color: Colors.secondary, fontWeight: '300' },
});
