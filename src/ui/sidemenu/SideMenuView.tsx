import { observer } from 'mobx-react-lite';
import { ScrollView, StyleSheet, Text, View } from 'react-native';
import * as CallbackUtils from '../../core/utils/CallbackUtils';
import { Glyph } from '../components/Glyph';
import { PressTarget } from '../components/PressTarget';
import { DisplayModel } from '../display/DisplayModel';
import { Colors } from '../theme/Colors';
import { Styles } from '../theme/Styles';
import type { MenuSection } from './MenuSection';

const ICON_SIZE = 22;
/** Space at the sides of the entries, in points. Only a camera notch wider than this needs more. */
const MARGIN = 20;

interface SideMenuViewProps {
  readonly model: { readonly menu: readonly MenuSection[] };
}

/** Shows the menu in the drawer of a table, on a dark background. */
export const SideMenuView = observer(function SideMenuView({ model }: SideMenuViewProps) {
  const { safeAreaLeft, safeAreaTop, safeAreaBottom } = DisplayModel;
  return (
    <ScrollView
      role="menu"
      contentContainerStyle={{
        paddingTop: safeAreaTop + 8,
        paddingBottom: safeAreaBottom + 8,
        paddingLeft: Math.max(safeAreaLeft - MARGIN, 0),
      }}
    >
      {model.menu.map(({ title, items }) => (
        <View key={title} role="group" aria-label={title} style={styles.section}>
          <Text style={[styles.header, Styles.fonts.font_18]}>{title}</Text>
          {items.map((item) => (
            <PressTarget
              key={item.title}
              role="menuitem"
              aria-label={item.title}
              style={styles.item}
              onPress={CallbackUtils.debounce(item.callback)}
            >
              <Glyph {...item.icon} size={ICON_SIZE} color={Colors.onDark} />
              <Text style={[styles.title, Styles.fonts.font_18]}>{item.title}</Text>
            </PressTarget>
          ))}
        </View>
      ))}
    </ScrollView>
  );
});

const styles = StyleSheet.create({
  section: {
    paddingVertical: 8,
    borderBottomWidth: StyleSheet.hairlineWidth,
    borderBottomColor: Styles.withOpacity('rgb(240,240,240)', 0.3),
  },
  header: { marginHorizontal: MARGIN, marginVertical: 8, color: Colors.onDark, fontWeight: '500' },
  item: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 16,
    minHeight: 48,
    paddingHorizontal: MARGIN,
    paddingVertical: 8,
    outlineOffset: -3,
  },
  title: { flex: 1, color: Colors.onDark, fontWeight: '300' },
});
