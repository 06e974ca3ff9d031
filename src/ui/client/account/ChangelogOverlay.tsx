import { observer } from 'mobx-react-lite';
import { ActivityIndicator, StyleSheet, Text, View } from 'react-native';
import { LanguageTranslations } from '../../../modules/locale/LanguageTranslations';
import { Picture } from '../../../platform/Picture';
import { ReadingColumn } from '../../components/ReadingColumn';
import { URI } from '../../display/URI';
import { Colors } from '../../theme/Colors';
import { Styles } from '../../theme/Styles';
import type { ChangelogModel } from './ChangelogModel';

/** Shows the news about the app. */
export const ChangelogOverlay = observer(function ChangelogOverlay({
  model: { contents },
}: {
  readonly model: ChangelogModel;
}) {
  const { isLoading, error, value } = contents;
  const texts = LanguageTranslations;
  const content = () => {
    if (isLoading) {
      return <ActivityIndicator size="large" color="#CECECE" aria-label={texts.LOADING_LABEL} />;
    }
    if (error || !value) {
      return <Text style={[styles.error, Styles.fonts.font_16]}>{texts.LOADING_LABEL_ERROR}</Text>;
    }
    return (
      <>
        <value.Markdown text={value.text} />
        <View style={styles.end}>
          <Picture uri={URI.get('separator')!.uri} width={300} height={50} />
        </View>
      </>
    );
  };
  return <ReadingColumn>{content()}</ReadingColumn>;
});

const styles = StyleSheet.create({
  error: { color: Colors.secondary, lineHeight: 22 },
  end: { alignItems: 'center', marginTop: 48 },
});
