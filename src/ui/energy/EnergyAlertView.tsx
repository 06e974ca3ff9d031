import { observer } from 'mobx-react-lite';
import { StyleSheet, Text, View } from 'react-native';
import { LanguageTranslations, type TextKey } from '../../modules/locale/LanguageTranslations';
import { UIButton } from '../components/UIButton';
import { Colors } from '../theme/Colors';
import { Styles } from '../theme/Styles';

/** A way for the user to get more games: by watching an advertisement or spinning the wheel of fortune. */
export interface EnergyOffer {
  readonly caption: TextKey;
  readonly button: TextKey;
  readonly onPress: () => void;
}

/** Offers the user a way to get more games. Empty if there is none. */
export const EnergyAlertView = observer(function EnergyAlertView({
  source,
}: {
  source: { readonly offer: EnergyOffer | undefined };
}) {
  const { offer } = source;
  if (!offer) return null;
  return (
    <View style={styles.container}>
      <Text style={[Styles.fonts.font_14, styles.caption]}>{LanguageTranslations[offer.caption]}</Text>
      <UIButton
        title={LanguageTranslations[offer.button]}
        style="LIGHT"
        isSingleUse
        onPress={offer.onPress}
      />
    </View>
  );
});

const styles = StyleSheet.create({
  container: { gap: 12, paddingVertical: 8 },
  caption: { color: Colors.muted, textAlign: 'center' },
});
