import { observer } from 'mobx-react-lite';
import { type ReactNode, useEffect, useState } from 'react';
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

interface QuestInfoViewProps {
  /** Starts the user's first quest. Without this function, the view has no button. */
  readonly showDailyQuest?: () => void;
}

/** Loads an article and renders it. If that fails, returns a message instead. */
async function draw(article: string): Promise<ReactNode> {
  try {
    const [text, { default: MarkdownView }] = await Promise.all([
      URI.getText(article),
      import('../../components/MarkdownView'),
    ]);
    return text && <MarkdownView text={text} mark="❦" />;
  } catch {
    return (
      <Text style={[styles.failure, Styles.fonts.font_16]}>{LanguageTranslations.TOAST_FETCH_FAILED}</Text>
    );
  }
}

/** Explains what the quests are and how they earn stars. */
export const QuestInfoView = observer(function QuestInfoView({ showDailyQuest }: QuestInfoViewProps) {
  const texts = LanguageTranslations;
  const article = texts.DQ_FIRST_TIME_INTRO;
  const [intro, setIntro] = useState<ReactNode>();
  useEffect(() => {
    let isCurrent = true;
    void draw(article).then((drawn) => isCurrent && setIntro(drawn));
    return () => {
      isCurrent = false;
    };
  }, [article]);
  const content = (
    <ReadingColumn style={styles.content}>
      {intro}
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
  failure: { color: Colors.secondary },
  button: { alignSelf: 'center', minWidth: 220, marginTop: 16 },
});
