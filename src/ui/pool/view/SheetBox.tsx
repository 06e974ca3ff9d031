import { observer } from 'mobx-react-lite';
import type { ReactNode } from 'react';
import { Image, StyleSheet, Text, View } from 'react-native';
import { LanguageTranslations } from '../../../modules/locale/LanguageTranslations';
import * as TextUtils from '../../../modules/locale/TextUtils';
import { URI } from '../../display/URI';
import { Colors } from '../../theme/Colors';
import type { SheetModel } from '../SheetModel';

/** The props that all parts of the score sheet share. */
export interface SheetProps {
  readonly sheet: SheetModel;
}

interface SheetBoxProps extends SheetProps {
  /** The key of the picture with the printed lines of the sheet. */
  readonly lineup: string;
  /** The fields with the players' points, which are drawn over the printed lines. */
  readonly children: ReactNode;
}

/** The printed lines of a score sheet, with the size of the pool in the middle. */
export const SheetBox = observer(function SheetBox({ sheet, lineup, children }: SheetBoxProps) {
  const { poolLength } = sheet;
  return (
    <View testID="poolContainer" style={sheet.poolContainer}>
      <Image style={styles.fill} source={URI.get(lineup)} resizeMode="stretch" />
      <View style={[styles.fill, styles.center]}>
        <View testID="gamePool" style={[styles.center, sheet.getScaledWH(100, 60)]}>
          <Text
            role="img"
            aria-label={TextUtils.interpolate(LanguageTranslations.SHEET_SPOKEN_LENGTH, {
              total: poolLength,
            })}
            style={[styles.text, sheet.textSizePool]}
          >
            {poolLength}
          </Text>
        </View>
      </View>
      {children}
    </View>
  );
});

const styles = StyleSheet.create({
  fill: { position: 'absolute', top: 0, left: 0, width: '100%', height: '100%' },
  center: { alignItems: 'center', justifyContent: 'center' },
  text: { color: Colors.text, fontWeight: '200' },
});
