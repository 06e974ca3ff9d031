import { observer } from 'mobx-react-lite';
import type { SettingsScreenProps } from './SettingsScreenProps';
import { SettingsSingleView } from './SettingsSingleView';
import { SettingsSplitView } from './SettingsSplitView';

/** The first screen of the settings, in one or two columns. */
export const SettingsRootScreen = observer(function SettingsRootScreen(props: SettingsScreenProps) {
  const { layout, sectionRoot } = props.settings;
  return layout === 'SINGLE_SCREEN' ? (
    <SettingsSingleView section={sectionRoot} {...props} />
  ) : (
    <SettingsSplitView {...props} />
  );
});
