import { observer } from 'mobx-react-lite';
import type { ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import type { GameLeague } from '../../common/data/GameLeague';
import { LanguageTranslations } from '../../modules/locale/LanguageTranslations';
import type { SettingsDisplayMode } from '../../modules/settings/SettingsDisplayMode';
import { LaurelView } from '../client/LaurelView';
import { UIButton } from '../components/UIButton';
import { DeviceType } from '../display/DeviceType';
import { DisplayModel } from '../display/DisplayModel';
import { Colors } from '../theme/Colors';
import { Styles } from '../theme/Styles';

const labels = { '0': 'LABEL_LEAGUE_CASUAL', '1': 'LABEL_LEAGUE_AMATEUR', '2': 'LABEL_LEAGUE_PRO' } as const;

interface SettingsWrapperScreenProps {
  readonly children: ReactNode;
  readonly table: {
    readonly displayMode: SettingsDisplayMode;
    readonly currentLeague: GameLeague;
    readonly createGame: () => void;
  };
}

/** The screen with the rules of an online table. For a new table, it has a button that creates it. */
export const SettingsWrapperScreen = observer(function SettingsWrapperScreen({
  children,
  table: { displayMode, currentLeague, createGame },
}: SettingsWrapperScreenProps) {
  const isWide = DisplayModel.deviceType >= DeviceType.TABLET;
  return (
    <View style={styles.container}>
      <View style={styles.container}>{children}</View>
      {displayMode === 'DISPLAY_MULTIPLAYER_DEFAULT' && (
        <View style={[styles.footer, { marginBottom: DisplayModel.safeAreaBottom + 12 }]}>
          <View style={styles.league}>
            {currentLeague === '2' && <LaurelView size={22} />}
            <Text style={[Styles.fonts.font_14, styles.label]}>
              {LanguageTranslations[labels[currentLeague]]}
            </Text>
          </View>
          <View style={isWide && styles.buttonWide}>
            <UIButton
              style="LIGHT"
              title={LanguageTranslations.BUTTON_CREATE_GAME}
              debounceTime={0}
              onPress={createGame}
            />
          </View>
        </View>
      )}
    </View>
  );
});

const styles = StyleSheet.create({
  container: { flex: 1, backgroundColor: 'white' },
  footer: {
    gap: 8,
    paddingTop: 8,
    paddingHorizontal: 16,
    borderTopWidth: StyleSheet.hairlineWidth,
    borderTopColor: Colors.hairline,
  },
  league: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 4 },
  label: { color: Colors.text },
  buttonWide: { width: 260, alignSelf: 'center' },
});
