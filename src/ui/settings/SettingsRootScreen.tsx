import { observer } from 'mobx-react-lite';
import type { SettingsScreenProps } from './SettingsScreenProps';
import { SettingsSingleView } from './SettingsSingleView';
import { SettingsSplitView } from './SettingsSplitView';

/** All settings from their first screen on. */
export const SettingsRootScreen = observer(function SettingsRootScreen(props: SettingsScreenProps) {
  const { layout, sectionRoot } = props.settings;
  return layout === 'SINGLE_SCREEN' ? (
    <SettingsSingleView section={sectionRoot} {...props} />
  ) : (
    <SettingsSplitView {...props} />
  );
});
