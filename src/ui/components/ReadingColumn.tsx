import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

interface ReadingColumnProps {
  readonly children: ReactNode;
  /** Its fields are filled in and sent together. */
  readonly role?: 'form';
  readonly style?: StyleProp<ViewStyle>;
}

/** The content of a window: in its middle, and no wider than is good to read. */
export const ReadingColumn = ({ style, ...rest }: ReadingColumnProps) => (
  <View style={[styles.column, style]} {...rest} />
);

const styles = StyleSheet.create({
  column: { width: '100%', maxWidth: 640, alignSelf: 'center', paddingHorizontal: 24, paddingBottom: 24 },
});
