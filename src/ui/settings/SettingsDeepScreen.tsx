import { observer } from 'mobx-react-lite';
import type { SettingsScreenProps } from './SettingsScreenProps';
import { SettingsSingleView } from './SettingsSingleView';

/** The screen of a single section. It is only used if the window is too narrow for two columns. */
export const SettingsDeepScreen = observer(function SettingsDeepScreen(props: SettingsScreenProps) {
  return <SettingsSingleView section={props.settings.currentSection} {...props} />;
});
