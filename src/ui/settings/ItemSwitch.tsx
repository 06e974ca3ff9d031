import { observer } from 'mobx-react-lite';
import { Switch } from 'react-native';
import type { SettingsItem } from '../../modules/settings/SettingsItem';
import { Colors } from '../theme/Colors';
import type { SettingsActions } from './SettingsActions';

interface ItemSwitchProps extends Pick<SettingsActions, 'requestChange'> {
  readonly item: SettingsItem;
}

/** A switch for a setting. It only moves if the change is allowed. */
export const ItemSwitch = observer(function ItemSwitch({ item, requestChange }: ItemSwitchProps) {
  const change = async (value: boolean) => {
    if (await requestChange(item)) item.setVal(value);
  };
  return (
    <Switch
      aria-label={item.label}
      value={item.getVal() === true}
      onValueChange={change}
      trackColor={{ true: Colors.accent, false: Colors.hairline }}
    />
  );
});
