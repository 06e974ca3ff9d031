import { observer } from 'mobx-react-lite';
import { ActivityIndicator, StyleSheet, View } from 'react-native';
import { LanguageTranslations } from '../../modules/locale/LanguageTranslations';
import { Styles } from '../theme/Styles';

/** The busy indicator. It covers the screen during a slow operation. */
export const ThrobberOverlay = observer(function ThrobberOverlay() {
  return (
    <View style={styles.container} role="status" aria-busy>
      <View style={styles.bubble}>
        <ActivityIndicator size="large" color="white" aria-label={LanguageTranslations.LOADING_LABEL} />
      </View>
    </View>
  );
});

const styles = StyleSheet.create({
  container: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  bubble: { padding: 18, borderRadius: 36, backgroundColor: Styles.withOpacity('rgb(31,48,62)', 0.8) },
});
