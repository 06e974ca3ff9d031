import { Fragment } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { Colors } from '../theme/Colors';
import { Styles } from '../theme/Styles';
import { PressTarget } from './PressTarget';

/** `LIGHT` means light text for a dark background, and `DARK` dark text for a light one. */
export type TogglerTheme = 'LIGHT' | 'DARK';

interface TogglerItem {
  readonly label: string;
  readonly onPress: () => void;
}

interface TogglerProps {
  readonly theme?: TogglerTheme;
  readonly items: readonly TogglerItem[];
  readonly selectedIndex: number;
}

const colors = {
  LIGHT: { text: 'rgb(255,255,255)', underline: 'rgb(255,255,255)' },
  DARK: { text: Colors.text, underline: Colors.secondary },
};

/**
 * Lets the user choose between a few options side by side. The parent changes `selectedIndex` after a press.
 */
export function Toggler({ theme = 'LIGHT', items, selectedIndex }: TogglerProps) {
  const { text, underline } = colors[theme];
  return (
    <View role="radiogroup" style={styles.container}>
      {items.map(({ label, onPress }, index) => {
        const isSelected = index === selectedIndex;
        return (
          <Fragment key={label}>
            {index > 0 && (
              <Text aria-hidden style={[styles.separator, { color: text }]}>
                |
              </Text>
            )}
            <PressTarget
              role="radio"
              aria-checked={isSelected}
              style={[styles.cell, { borderBottomColor: isSelected ? underline : 'transparent' }]}
              disabled={isSelected}
              hitSlop={Styles.hitSlop}
              onPress={onPress}
            >
              <Text numberOfLines={1} style={[styles.label, isSelected && styles.selected, { color: text }]}>
                {label}
              </Text>
            </PressTarget>
          </Fragment>
        );
      })}
    </View>
  );
}

const font = StyleSheet.flatten(Styles.fonts_regular.font_16);

const styles = StyleSheet.create({
  container: { minWidth: 80, flexDirection: 'row', alignItems: 'center' },
  cell: { flex: 1, alignItems: 'center', paddingVertical: 4, borderBottomWidth: 1 },
  label: { ...font, fontWeight: '100' },
  selected: { fontWeight: '400' },
  separator: { ...font, fontWeight: '100', marginHorizontal: 8 },
});
