import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

interface ReadingColumnProps {
  readonly children: ReactNode;
  /** Set this if the content is a form, so that screen readers can say so. */
  readonly role?: 'form';
  readonly style?: StyleProp<ViewStyle>;
}

/** Centres the content of a window and keeps its lines short enough to read comfortably. */
export const ReadingColumn = ({ style, ...rest }: ReadingColumnProps) => (
  <View style={[styles.column, style]} {...rest} />
);

const styles = StyleSheet.create({
  column: { width: '100%', maxWidth: 640, alignSelf: 'center', paddingHorizontal: 24, paddingBottom: 24 },
});
