import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import { DisplayModel } from '../display/DisplayModel';
import { Colors } from '../theme/Colors';
import { SettingsHeader } from './SettingsHeader';
import type { SettingsScreenProps } from './SettingsScreenProps';
import { SettingsSectionView } from './SettingsSectionView';

/** The settings in two columns: the list of sections, and the open section. */
export const SettingsSplitView = observer(function SettingsSplitView(props: SettingsScreenProps) {
  const { sectionRoot, currentSection, disabledItems } = props.settings;
  const { safeAreaLeft, safeAreaRight } = DisplayModel;
  return (
    <View style={styles.container}>
      <View style={styles.left}>
        <SettingsHeader section={sectionRoot} buttons={props} />
        <View style={[styles.list, { paddingLeft: safeAreaLeft }]}>
          <SettingsSectionView section={sectionRoot} disabledItems={disabledItems} {...props} />
        </View>
      </View>
      <View style={styles.right}>
        <SettingsHeader section={currentSection} />
        <View style={[styles.list, { paddingRight: safeAreaRight }]}>
          {/* The key resets the scroll position when another section is opened. */}
          <SettingsSectionView
            key={currentSection.header}
            section={currentSection}
            disabledItems={disabledItems}
            {...props}
          />
        </View>
      </View>
    </View>
  );
});

const styles = StyleSheet.create({
  container: { flex: 1, flexDirection: 'row', backgroundColor: 'white' },
  left: { width: '45%', borderRightWidth: StyleSheet.hairlineWidth, borderRightColor: Colors.hairline },
  right: { width: '55%' },
  list: { flex: 1 },
});
