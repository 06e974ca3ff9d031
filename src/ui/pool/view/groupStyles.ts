import { StyleSheet } from 'react-native';

/** How far the fields of South and North reach beyond the lines of their sheet, in the measures of the drawing. */
export const OVERHANG = 100;

/** The places of the players' fields: each group is packed to its player's edge of the sheet. */
export const groupStyles = StyleSheet.create({
  /** Over the whole sheet. Lets touches through to the layers below it. */
  layer: {
    position: 'absolute',
    top: 0,
    left: 0,
    width: '100%',
    height: '100%',
    pointerEvents: 'box-none',
  },
  row: { flexDirection: 'row' },
  West: { flex: 1, flexDirection: 'row', alignItems: 'center', justifyContent: 'flex-start' },
  East: { flex: 1, flexDirection: 'row', alignItems: 'center', justifyContent: 'flex-end' },
  North: { flex: 1, alignItems: 'center', justifyContent: 'flex-start', pointerEvents: 'box-none' },
  South: { flex: 1, alignItems: 'center', justifyContent: 'flex-end', pointerEvents: 'box-none' },
});
