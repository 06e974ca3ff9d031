import { observer } from 'mobx-react-lite';
import { noop } from '../../core/utils/CallbackUtils';
import type { SettingsItem, SettingValue } from '../../modules/settings/SettingsItem';
import { OverlayPickerView } from '../components/OverlayPickerView';
import type { SettingsActions } from './SettingsActions';

interface PickerViewProps extends Pick<SettingsActions, 'requestChange'> {
  readonly item: SettingsItem;
  /** The choices that can't be selected, by the ids of their settings. */
  readonly disabledItems?: Readonly<Record<string, readonly SettingValue[]>>;
  readonly close: () => void;
}

/** A list of the choices of a setting. It stays open until the user has made a choice that is allowed. */
export const PickerView = observer(function PickerView({
  item,
  disabledItems = {},
  requestChange,
  close,
}: PickerViewProps) {
  const choose = async (value: SettingValue) => {
    if (value !== item.getVal() && !(await requestChange(item))) return;
    item.setVal(value);
    close();
  };
  return (
    <OverlayPickerView
      options={item.options.filter(({ value }) => !disabledItems[item.id]?.includes(value))}
      selectedItem={item.getVal()}
      selectItem={choose}
      close={noop}
    />
  );
});
