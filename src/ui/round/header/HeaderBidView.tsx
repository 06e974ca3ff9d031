import { observer } from 'mobx-react-lite';
import { StyleSheet, Text, View } from 'react-native';
import type { Bid } from '../../../core/model/Bid';
import { bidToString } from '../../../core/utils/LangUtils';
import { DisplayModel } from '../../display/DisplayModel';
import { Colors } from '../../theme/Colors';
import { Styles } from '../../theme/Styles';
import { ContractText } from './ContractText';

/** The lowest contract that the user may name, shown after the second line of the title. */
export const HeaderBidView = observer(function HeaderBidView({ bid }: { bid: Bid }) {
  const { fonts } = Styles;
  const text = bidToString(bid) ?? '';
  const isOfSuit = bid.bc > 0 && bid.bs >= 0 && bid.bs < 4;
  const font = DisplayModel.isHeaderHidden ? fonts.font_12 : isOfSuit ? fonts.font_16 : fonts.font_14;
  return (
    <View style={styles.container}>
      <Text style={[font, styles.text]}>
        <ContractText text={text} iconSize={font.fontSize ?? 0} />
      </Text>
    </View>
  );
});

const styles = StyleSheet.create({
  container: { marginLeft: 6 },
  text: { color: Colors.hairline },
});
