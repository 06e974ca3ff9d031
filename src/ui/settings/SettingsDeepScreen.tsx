import { observer } from 'mobx-react-lite';
import type { SettingsScreenProps } from './SettingsScreenProps';
import { SettingsSingleView } from './SettingsSingleView';

/** The section that was opened from the first screen. */
export const SettingsDeepScreen = observer(function SettingsDeepScreen(props: SettingsScreenProps) {
  return <SettingsSingleView section={props.settings.currentSection} {...props} />;
});
