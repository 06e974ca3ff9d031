import { observer } from 'mobx-react-lite';
import type { OverlayConfig } from '../overlay/OverlayConfig';
import { OverlayPickerView } from './OverlayPickerView';
import { PickerButton } from './PickerButton';
import type { PickerOption } from './PickerOption';

interface InlinePickerProps<Value> {
  readonly options: readonly PickerOption<Value>[];
  readonly selectedItem: Value;
  readonly selectItem: (value: Value) => void;
  readonly title: string;
  readonly showOverlay: (config: OverlayConfig) => void;
  readonly dismissOverlay: () => void;
}

/** Shows the current choice. A tap opens a list of all options. */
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
  return <PickerButton subject={title} choice={selectedLabel} onPress={open} />;
});
