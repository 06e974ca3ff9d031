import { observer } from 'mobx-react-lite';
import { StyleSheet, Text, View } from 'react-native';
import { LanguageTranslations } from '../../../modules/locale/LanguageTranslations';
import { PressTarget } from '../../components/PressTarget';
import { Colors } from '../../theme/Colors';
import { Styles } from '../../theme/Styles';
import type { QuestLeadersModel } from './QuestLeadersModel';

/** The periods of the board, and how to get on it. */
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
          <PressTarget
            key={value}
            role="tab"
            aria-selected={value === period}
            style={[styles.tab, value === period && styles.selected]}
            onPress={() => setPeriod(value)}
          >
            <Text
              numberOfLines={1}
              style={[styles.text, Styles.fonts.font_14, value === period && styles.selectedText]}
            >
              {label}
            </Text>
          </PressTarget>
        ))}
      </View>
    </View>
  );
});

const styles = StyleSheet.create({
  notice: { alignItems: 'center', gap: 4, paddingHorizontal: 16, paddingBottom: 12 },
  text: { color: Colors.secondary, textAlign: 'center' },
  tabs: {
    flexDirection: 'row',
    borderBottomWidth: StyleSheet.hairlineWidth,
    borderBottomColor: Colors.hairline,
  },
  tab: {
    flex: 1,
    minHeight: 44,
    justifyContent: 'center',
    borderBottomWidth: 3,
    borderBottomColor: 'transparent',
    outlineOffset: -3,
  },
  selected: { borderBottomColor: Colors.action },
  selectedText: { color: Colors.text },
});
