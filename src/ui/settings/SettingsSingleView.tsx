import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import type { SettingsSection } from '../../modules/settings/SettingsSection';
import { DisplayModel } from '../display/DisplayModel';
import { SettingsHeader } from './SettingsHeader';
import type { SettingsScreenProps } from './SettingsScreenProps';
import { SettingsSectionView } from './SettingsSectionView';

interface SettingsSingleViewProps extends SettingsScreenProps {
  readonly section: SettingsSection;
}

/** A section that fills the screen. */
export const SettingsSingleView = observer(function SettingsSingleView(props: SettingsSingleViewProps) {
  const { safeAreaLeft, safeAreaRight } = DisplayModel;
  return (
    <View style={styles.container}>
      <SettingsHeader section={props.section} buttons={props} />
      <View style={[styles.list, { paddingLeft: safeAreaLeft, paddingRight: safeAreaRight }]}>
        <SettingsSectionView disabledItems={props.settings.disabledItems} {...props} />
      </View>
    </View>
  );
});

const styles = StyleSheet.create({
  container: { flex: 1, backgroundColor: 'white' },
  list: { flex: 1 },
});
