import { observer } from 'mobx-react-lite';
import { StyleSheet } from 'react-native';
import type { SettingsSection } from '../../modules/settings/SettingsSection';
import { HeaderGroup } from '../components/HeaderGroup';
import { Colors } from '../theme/Colors';
import type { SettingsScreenProps } from './SettingsScreenProps';

interface SettingsHeaderProps {
  readonly section: SettingsSection;
  /**
   * The settings and the functions that the header's buttons need. Without them, the header has no buttons.
   */
  readonly buttons?: Pick<SettingsScreenProps, 'settings' | 'goBack' | 'reset'>;
}

/** The header of a section, with its title. */
export const SettingsHeader = observer(function SettingsHeader({ section, buttons }: SettingsHeaderProps) {
  const displayMode = buttons?.settings.displayMode;
  const isResettable =
    displayMode === 'DISPLAY_SINGLE_DEFAULT' || displayMode === 'DISPLAY_MULTIPLAYER_DEFAULT';
  return (
    <HeaderGroup
      title={{ text: section.header, color: Colors.onDark }}
      backgroundStyle={styles.bar}
      left={buttons && [{ icon: { name: 'md-chevron-back', family: 'IONICONS' }, callback: buttons.goBack }]}
      right={
        buttons && isResettable
          ? [{ icon: { name: 'ios-refresh', family: 'IONICONS' }, callback: buttons.reset }]
          : undefined
      }
    />
  );
});

const styles = StyleSheet.create({
  bar: { backgroundColor: Colors.text },
});
