import { observer } from 'mobx-react-lite';
import type { ReactNode } from 'react';
import { Image, ScrollView, StyleSheet, Text, View } from 'react-native';
import { LanguageTranslations } from '../../modules/locale/LanguageTranslations';
import * as TextUtils from '../../modules/locale/TextUtils';
import { appName, versionLabel } from '../../platform/deviceInfo';
import { Separator } from '../components/Separator';
import { TermsOfUse } from '../components/TermsOfUse';
import { DeviceType } from '../display/DeviceType';
import { DisplayModel } from '../display/DisplayModel';
import { URI } from '../display/URI';
import { Styles } from '../theme/Styles';
import { GameName } from './GameName';

/** The screen with the credits, the terms of use and the version of the app. */
export const AboutScreen = observer(function AboutScreen({ header }: { readonly header: ReactNode }) {
  const texts = LanguageTranslations;
  const { fonts } = Styles;
  const { safeAreaBottom, deviceType, isHeaderHidden } = DisplayModel;
  const credit = [styles.credit, deviceType === DeviceType.PHONE ? fonts.font_14 : fonts.font_18];
  // The credits are two texts: one has a role on each line, and the other has the names for these roles on
  // the same lines.
  const people = texts.ABOUT_PERSON.split('\n');
  return (
    <View style={styles.container}>
      <Image style={styles.paper} source={URI.get('pool_back')} resizeMode="cover" />
      {header}
      <ScrollView contentContainerStyle={[styles.content, { paddingBottom: safeAreaBottom + 8 }]}>
        <View style={styles.half}>
          <GameName size={deviceType === DeviceType.PHONE ? 32 : 38} isInLine={isHeaderHidden} isPrinted />
          <View style={{ height: isHeaderHidden ? 12 : 64 }} />
        </View>
        <View style={styles.credits}>
          <Separator />
          <View style={styles.lines}>
            {texts.ABOUT_ROLE.split('\n').map((role, line) => (
              <View key={line} style={styles.line}>
                <Text style={[credit, styles.role]}>{role}</Text>
                <Text style={credit}>{people[line]}</Text>
              </View>
            ))}
          </View>
          <Separator />
        </View>
        <View style={styles.half} />
        <View style={styles.legal}>
          <TermsOfUse />
          <Text style={[styles.version, fonts.font_12]}>
            {TextUtils.interpolate(texts.ABOUT_LEGAL, { version: `${appName} ${versionLabel()}` })}
          </Text>
        </View>
      </ScrollView>
    </View>
  );
});

const styles = StyleSheet.create({
  container: { flex: 1, overflow: 'hidden' },
  paper: { position: 'absolute', top: 0, left: 0, width: '100%', height: '100%' },
  content: { flexGrow: 1, alignItems: 'center' },
  credits: { width: '100%', alignItems: 'center', gap: 12 },
  // Areas of equal height above and below the credits keep them in the middle. The upper one grows if the
  // name of the game needs more room.
  half: { flexGrow: 1, flexBasis: 0, minHeight: 'min-content' as 'auto', justifyContent: 'flex-end' },
  lines: { width: '100%' },
  line: { flexDirection: 'row', gap: 20, minHeight: 16, paddingHorizontal: 16 },
  credit: { flex: 1, fontWeight: '300', color: 'rgb(36,27,19)' },
  role: { textAlign: 'right' },
  legal: { alignItems: 'center', gap: 12, paddingHorizontal: 16 },
  version: { fontWeight: '300', color: 'rgb(36,27,19)' },
});
