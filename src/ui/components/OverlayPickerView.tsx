import { observer } from 'mobx-react-lite';
import { StyleSheet, Text, View } from 'react-native';
import { Colors } from '../theme/Colors';
import { Styles } from '../theme/Styles';
import { Glyph } from './Glyph';
import type { PickerOption } from './PickerOption';
import { PressTarget } from './PressTarget';

interface OverlayPickerViewProps<Value> {
  readonly options: readonly PickerOption<Value>[];
  readonly selectedItem: Value;
  readonly selectItem: (value: Value) => void;
  readonly close: () => void;
}

/** A list of options. A tap selects one and closes the list. */
export const OverlayPickerView = observer(function OverlayPickerView<Value>({
  options,
  selectedItem,
  selectItem,
  close,
}: OverlayPickerViewProps<Value>) {
  const check = Styles.isBigger ? 'md-checkmark-sharp' : 'md-checkmark';
  return (
    <View role="radiogroup">
      {options.map(({ value, label }, index) => (
        <PressTarget
          key={index}
          role="radio"
          aria-checked={value === selectedItem}
          style={styles.row}
          onPress={() => {
            selectItem(value);
            close();
          }}
        >
          <Text style={[styles.label, Styles.fonts.font_18]}>{label}</Text>
          {value === selectedItem && <Glyph name={check} size={22} color={Colors.accent} />}
        </PressTarget>
      ))}
    </View>
  );
});

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    minHeight: 52,
    marginHorizontal: 16,
    paddingVertical: 12,
    borderBottomWidth: StyleSheet.hairlineWidth,
    borderBottomColor: Colors.hairline,
  },
  label: { flex: 1, color: Colors.text, fontWeight: '300' },
});
