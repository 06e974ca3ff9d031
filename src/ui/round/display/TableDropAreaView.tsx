import { StyleSheet, View } from 'react-native';
import type { LayoutDimensions } from './LayoutDimensions';

interface TableDropAreaViewProps {
  readonly cardWidth: number;
  readonly cardHeight: number;
  readonly rootDimensions: LayoutDimensions;
}

/** The outlines of the two places for the drop. */
export function TableDropAreaView({ cardWidth, cardHeight, rootDimensions }: TableDropAreaViewProps) {
  const { x, y, width, height } = rootDimensions;
  const place = [styles.place, { width: cardWidth, height: cardHeight }];
  return (
    <View style={[styles.area, { left: x, top: y, width, height }]}>
      <View style={place} />
      <View style={place} />
    </View>
  );
}

const styles = StyleSheet.create({
  area: {
    position: 'absolute',
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    pointerEvents: 'none',
  },
  place: {
    margin: 10,
    opacity: 0.4,
    borderWidth: 1,
    borderStyle: 'dashed',
    borderColor: 'white',
    borderRadius: 4,
  },
});
