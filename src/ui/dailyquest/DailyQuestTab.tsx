import { observer } from 'mobx-react-lite';
import type { ReactNode } from 'react';
import { Image, StyleSheet, Text, View } from 'react-native';
import { LanguageTranslations } from '../../modules/locale/LanguageTranslations';
import { HeaderGroup } from '../components/HeaderGroup';
import { PressTarget } from '../components/PressTarget';
import { URI } from '../display/URI';
import { Colors } from '../theme/Colors';
import { Styles } from '../theme/Styles';

interface DailyQuestTabProps {
  readonly model: { readonly isFirstTime: boolean };
  /** Explains the quests to a user who has never had one. */
  readonly questInfoView: ReactNode;
  readonly questListView: ReactNode;
  readonly showLeaders: () => void;
  readonly showFeatureInfo: () => void;
  readonly onBack: () => void;
}

/** The tab with the quests on the home screen. */
export const DailyQuestTab = observer(function DailyQuestTab(props: DailyQuestTabProps) {
  const { model, questInfoView, questListView, showLeaders, showFeatureInfo, onBack } = props;
  const { isFirstTime } = model;
  const texts = LanguageTranslations;
  return (
    <View style={styles.container}>
      {isFirstTime && (
        <Image
          source={URI.get('pool_back')}
          resizeMode="cover"
          style={[StyleSheet.absoluteFill, styles.full]}
        />
      )}
      <HeaderGroup
        backgroundStyle={styles.header}
        title={{ text: texts.HEADER_DAILY_QUEST, color: 'white' }}
        left={[
          {
            icon: { name: 'md-chevron-back', family: 'IONICONS' },
            label: texts.HOME_SCREEN_BACK,
            callback: onBack,
          },
        ]}
        right={
          isFirstTime
            ? []
            : [
                {
                  icon: { name: 'ios-information-circle', family: 'IONICONS' },
                  color: 'white',
                  callback: showFeatureInfo,
                },
              ]
        }
      />
      <PressTarget role="link" style={styles.link} onPress={showLeaders}>
        <Text style={[styles.linkText, Styles.fonts.font_14]}>{texts.TAB_MULTIPLAYER_LEADERS}</Text>
      </PressTarget>
      {isFirstTime ? questInfoView : questListView}
    </View>
  );
});

const styles = StyleSheet.create({
  container: { flex: 1, backgroundColor: '#F7F8F9' },
  full: { width: '100%', height: '100%' },
  header: { backgroundColor: Colors.text },
  link: { alignSelf: 'center', minHeight: 40, paddingHorizontal: 16, justifyContent: 'center' },
  linkText: { color: Colors.accent, textDecorationLine: 'underline' },
});
