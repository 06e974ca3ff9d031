import { observer } from 'mobx-react-lite';
import type { ReactNode } from 'react';
import { StyleSheet, Text, type TextStyle, View } from 'react-native';
import { Colors } from '../theme/Colors';
import { PressTarget } from './PressTarget';

interface TabProps {
  readonly text: string;
  readonly font: TextStyle;
  readonly isActive: boolean;
  readonly isOnDark?: boolean;
  /** A view that is shown before the text of the tab. */
  readonly accessory?: ReactNode;
  readonly onPress: () => void;
}

/** One tab in a row of equally wide tabs. */
export const Tab = observer(function Tab(props: TabProps) {
  const { text, font, isActive, isOnDark = false, accessory, onPress } = props;
  const { label, active } = isOnDark ? onDark : onLight;
  return (
    <PressTarget role="tab" aria-selected={isActive} onPress={onPress} style={styles.tab}>
      {accessory}
      <Text numberOfLines={2} style={[styles.label, font, label, isActive && [styles.active, active]]}>
        {text.toUpperCase()}
      </Text>
      {isActive && <View style={styles.indicator} />}
    </PressTarget>
  );
});

const onDark = { label: { color: Colors.hairline }, active: { color: Colors.onDark } };
const onLight = { label: { color: Colors.secondary }, active: { color: Colors.text } };

const styles = StyleSheet.create({
  tab: {
    flex: 1,
    height: 48,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 4,
    paddingHorizontal: 4,
    outlineOffset: -3,
  },
  label: { flexShrink: 1, textAlign: 'center' },
  active: { fontWeight: '500' },
  indicator: {
    position: 'absolute',
    left: '30%',
    right: '30%',
    bottom: 0,
    height: 3,
    borderTopLeftRadius: 3,
    borderTopRightRadius: 3,
    backgroundColor: Colors.action,
  },
});
