import { observer } from 'mobx-react-lite';
import { ScrollView, StyleSheet, Text, View } from 'react-native';
import type { SettingsGroup, SettingsSection } from '../../modules/settings/SettingsSection';
import { DisplayModel } from '../display/DisplayModel';
import { Colors } from '../theme/Colors';
import { Styles } from '../theme/Styles';
import { NavigationRow } from './NavigationRow';
import type { SettingsActions } from './SettingsActions';
import { SettingsRow } from './SettingsRow';

interface SettingsListProps extends SettingsActions {
  readonly disabledItems: readonly string[];
}

interface SettingsSectionViewProps extends SettingsListProps {
  readonly section: SettingsSection;
}

/** A scrollable list with all settings of a section. */
export const SettingsSectionView = observer(function SettingsSectionView({
  section,
  ...list
}: SettingsSectionViewProps) {
  const groups = section.children;
  return (
    <ScrollView
      keyboardShouldPersistTaps="handled"
      contentContainerStyle={[styles.content, { paddingBottom: 24 + DisplayModel.safeAreaBottom }]}
    >
      {groups.map((group, index) => (
        <GroupView key={index} group={group} hasHeader={groups.length > 1} {...list} />
      ))}
    </ScrollView>
  );
});

interface GroupViewProps extends SettingsListProps {
  readonly group: SettingsGroup;
  readonly hasHeader: boolean;
}

const GroupView = observer(function GroupView({
  group,
  hasHeader,
  disabledItems,
  ...actions
}: GroupViewProps) {
  const { header, children } = group;
  // A row that leads to another screen already has a line below it. So a group that ends with such a row
  // needs no other line.
  const isDivided = children.at(-1)?.accessory_type !== 'DRILLDOWN';
  return (
    <View role="group" aria-label={header.trim() || undefined} style={isDivided && styles.group}>
      {hasHeader && header.length > 1 && (
        <Text role="heading" style={[styles.header, Styles.fonts.font_16]}>
          {header.toUpperCase()}
        </Text>
      )}
      {children.map((item) =>
        item.accessory_type === 'DRILLDOWN' ? (
          <NavigationRow key={item.id} item={item} />
        ) : (
          <SettingsRow key={item.id} item={item} isDisabled={disabledItems.includes(item.id)} {...actions} />
        ),
      )}
    </View>
  );
});

const styles = StyleSheet.create({
  content: { paddingHorizontal: 16 },
  group: {
    paddingVertical: 8,
    borderBottomWidth: StyleSheet.hairlineWidth,
    borderBottomColor: Colors.hairline,
  },
  header: { marginTop: 12, marginBottom: 8, color: Colors.secondary, letterSpacing: 0.4 },
});
