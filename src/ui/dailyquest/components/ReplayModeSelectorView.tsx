import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import { LanguageTranslations } from '../../../modules/locale/LanguageTranslations';
import { UIButton } from '../../components/UIButton';
import type { ReplayMode } from '../ReplayMode';

/** Asks whether to replay a quest as the defenders or as the misère player. */
export const ReplayModeSelectorView = observer(function ReplayModeSelectorView({
  replayQuest,
}: {
  replayQuest: (mode: ReplayMode) => void;
}) {
  const { BUTTON_DEFENDER, BUTTON_PLAYER } = LanguageTranslations;
  return (
    <View style={styles.container}>
      <UIButton title={BUTTON_DEFENDER} style="ORANGE" isSingleUse onPress={() => replayQuest('DEFENDER')} />
      <UIButton title={BUTTON_PLAYER} style="ORANGE" isSingleUse onPress={() => replayQuest('PLAYER')} />
    </View>
  );
});

const styles = StyleSheet.create({ container: { gap: 12, paddingTop: 12 } });
