import { observer } from 'mobx-react-lite';
import { StyleSheet, Text, View } from 'react-native';
import { LanguageTranslations } from '../../../modules/locale/LanguageTranslations';
import { Colors } from '../../theme/Colors';
import { Styles } from '../../theme/Styles';
import type { LayoutDimensions } from './LayoutDimensions';

interface TableDropAreaViewProps {
  readonly cardWidth: number;
  readonly cardHeight: number;
  readonly rootDimensions: LayoutDimensions;
}

/** The outlines of the two drop slots. */
export const TableDropAreaView = observer(function TableDropAreaView({
  cardWidth,
  cardHeight,
  rootDimensions,
}: TableDropAreaViewProps) {
  const { x, y, width, height } = rootDimensions;
  const place = [styles.place, { width: cardWidth, height: cardHeight }];
  return (
    <View style={[styles.area, { left: x, top: y, width, height }]}>
      {[0, 1].map((index) => (
        <View key={index} style={place}>
          <Text style={[styles.caption, Styles.fonts.font_14]}>{LanguageTranslations.LABEL_DROP}</Text>
        </View>
      ))}
    </View>
  );
});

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
    borderWidth: 2,
    borderStyle: 'dashed',
    borderColor: Colors.action,
    borderRadius: 4,
    backgroundColor: 'rgba(0,0,0,0.25)',
    alignItems: 'center',
    justifyContent: 'center',
  },
  caption: { color: 'white' },
});
