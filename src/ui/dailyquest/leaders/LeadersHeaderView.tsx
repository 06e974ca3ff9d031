import { observer } from 'mobx-react-lite';
import { StyleSheet, Text, View } from 'react-native';
import { LanguageTranslations } from '../../../modules/locale/LanguageTranslations';
import { Tab } from '../../components/Tab';
import { Colors } from '../../theme/Colors';
import { Styles } from '../../theme/Styles';
import type { QuestLeadersModel } from './QuestLeadersModel';

/**
 * Shown above the list of the best players. Lets the user choose a period and, if they aren't on the list,
 * says how to get on it.
 */
export const LeadersHeaderView = observer(function LeadersHeaderView({
  model,
}: {
  model: QuestLeadersModel;
}) {
  const { data, selfIndex, periodList, period, setPeriod } = model;
  const texts = LanguageTranslations;
  return (
    <View>
      {data && selfIndex < 0 && (
        <View style={styles.notice}>
          <Text style={[styles.text, Styles.fonts.font_14]}>{texts.DQ_LEADERS_EMPTY_LABEL}</Text>
          <Text style={[styles.text, Styles.fonts.font_12]}>{texts.DQ_LEADERS_EMPTY_LABEL_BOTTOM}</Text>
        </View>
      )}
      <View role="tablist" style={styles.tabs}>
        {periodList.map(({ value, label }) => (
          <Tab
            key={value}
            text={label}
            font={Styles.fonts.font_14}
            isActive={value === period}
            onPress={() => setPeriod(value)}
          />
        ))}
      </View>
    </View>
  );
});

const styles = StyleSheet.create({
  notice: { alignItems: 'center', gap: 4, paddingHorizontal: 16, paddingBottom: 12 },
  text: { color: Colors.secondary, textAlign: 'center' },
  tabs: { flexDirection: 'row' },
});
