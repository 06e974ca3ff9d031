import { observer } from 'mobx-react-lite';
import { StyleSheet, Text, View } from 'react-native';
import type { Side } from '../../../modules/game/Side';
import { Colors } from '../../theme/Colors';
import type { SheetProps } from './SheetBox';

interface SheetNameProps extends SheetProps {
  readonly side: Side;
}

/**
 * A player's name, turned towards their side of the sheet. It is hidden from screen readers, which already
 * say it with each of the player's columns.
 */
export const SheetName = observer(function SheetName({ sheet, side }: SheetNameProps) {
  const isTurned = side === 'West' || side === 'East';
  const label = isTurned ? sheet.getScaledWH(160, 40) : sheet.getScaledWH(125, 40);
  return (
    <View aria-hidden style={[styles.center, isTurned ? sheet.getScaledWH(30, 160) : label]}>
      <View testID={`name${side[0]}`} style={[styles.center, label, isTurned && styles[side]]}>
        <Text numberOfLines={1} style={[styles.text, sheet.textSize]}>
          {sheet.getName(side)}
        </Text>
      </View>
    </View>
  );
});

const styles = StyleSheet.create({
  center: { alignItems: 'center', justifyContent: 'center' },
  West: { transform: 'rotate(90deg)' },
  East: { transform: 'rotate(-90deg)' },
  text: {
    maxWidth: '100%',
    marginBottom: 8,
    paddingHorizontal: 4,
    textAlign: 'center',
    fontWeight: '200',
    color: Colors.text,
  },
});
