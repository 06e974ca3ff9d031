import { observer } from 'mobx-react-lite';
import { StyleSheet, Text, View } from 'react-native';
import { Config } from '../../common/Config';
import { LanguageTranslations } from '../../modules/locale/LanguageTranslations';
import { openLink } from '../../platform/links';
import { Colors } from '../theme/Colors';
import { Styles } from '../theme/Styles';
import { PressTarget } from './PressTarget';

/** Links to the privacy policy and the terms of use. */
export const TermsOfUse = observer(function TermsOfUse() {
  return (
    <View style={styles.container}>
      <Link text={LanguageTranslations.LINK_PRIVACY_POLICY_BUTTON} address={Config.PRIVACY_POLICY_URL} />
      <Text style={[styles.text, Styles.fonts.font_11]}>{' • '}</Text>
      <Link text={LanguageTranslations.LINK_TERMS_OF_USE_BUTTON} address={Config.TERMS_URL} />
    </View>
  );
});

const Link = observer(function Link({ text, address }: { text: string; address: string }) {
  return (
    <PressTarget
      role="link"
      style={styles.target}
      hitSlop={Styles.hitSlop}
      onPress={() => openLink(`${address}#${LanguageTranslations.locale}`)}
    >
      <Text style={[styles.text, styles.link, Styles.fonts.font_11]}>{text}</Text>
    </PressTarget>
  );
});

const styles = StyleSheet.create({
  container: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'center', alignItems: 'center' },
  target: { paddingVertical: 8 },
  text: { color: Colors.secondary },
  link: { textDecorationLine: 'underline' },
});
