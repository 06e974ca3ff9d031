import { observer } from 'mobx-react-lite';
import { lazy, Suspense, useEffect, useState } from 'react';
import { ScrollView, StyleSheet, Text, View } from 'react-native';
import { LanguageTranslations } from '../../../modules/locale/LanguageTranslations';
import { ReadingColumn } from '../../components/ReadingColumn';
import { Separator } from '../../components/Separator';
import { UIButton } from '../../components/UIButton';
import { DisplayModel } from '../../display/DisplayModel';
import { URI } from '../../display/URI';
import { Colors } from '../../theme/Colors';
import { Styles } from '../../theme/Styles';
import { RatingRules } from './RatingRules';

const MarkdownView = lazy(() => import('../../client/account/MarkdownView'));

interface QuestInfoViewProps {
  /** Starts the first quest, where that is to come. */
  readonly showDailyQuest?: () => void;
}

/** What the quests are, and what their stars are given for. */
export const QuestInfoView = observer(function QuestInfoView({ showDailyQuest }: QuestInfoViewProps) {
  const texts = LanguageTranslations;
  const article = texts.DQ_FIRST_TIME_INTRO;
  const [text, setText] = useState('');
  useEffect(() => {
    void URI.getText(article)?.then(setText);
  }, [article]);
  const content = (
    <ReadingColumn style={styles.content}>
      <Suspense>
        <MarkdownView text={text} />
      </Suspense>
      <Separator />
      <Text role="heading" style={[styles.heading, Styles.fonts.font_24]}>
        {texts.HEADER_DAILY_QUEST_RATING}
      </Text>
      <RatingRules />
    </ReadingColumn>
  );
  if (!showDailyQuest) return content;
  return (
    <View style={styles.container}>
      <ScrollView style={styles.container}>{content}</ScrollView>
      <View style={[styles.button, { marginBottom: DisplayModel.safeAreaBottom + 16 }]}>
        <UIButton title={texts.BUTTON_DAILY_QUEST_FIRST_TIME} style="ORANGE" onPress={showDailyQuest} />
      </View>
    </View>
  );
});

const styles = StyleSheet.create({
  container: { flex: 1 },
  content: { gap: 12 },
  heading: { color: Colors.text, marginTop: 12 },
  button: { alignSelf: 'center', minWidth: 220, marginTop: 16 },
});
