import { StyleSheet } from 'react-native';

/** How far the fields of South and North extend beyond the printed lines, on the unscaled sheet. */
export const OVERHANG = 100;

/** Places each player's fields at that player's edge of the sheet. */
export const groupStyles = StyleSheet.create({
  /** Covers the whole sheet, but lets touches through to the layers below. */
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
