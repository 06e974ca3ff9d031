import { observer } from 'mobx-react-lite';
import type { ComponentProps } from 'react';
import { StyleSheet, View } from 'react-native';
import { LanguageTranslations, type TextKey } from '../../../modules/locale/LanguageTranslations';
import { Tab } from '../../components/Tab';
import { Colors } from '../../theme/Colors';
import { Styles } from '../../theme/Styles';
import { LaurelView } from '../LaurelView';
import type { LeadersModel, Period } from './LeadersModel';

const PERIODS: readonly (readonly [Period, TextKey])[] = [
  ['1 YEAR', 'LEADERS_LAST_YEAR'],
  ['1 MONTH', 'LEADERS_LAST_MONTH'],
  ['2 WEEK', 'LEADERS_LAST_TWO_WEEKS'],
  ['1 DAY', 'LEADERS_LAST_DAY'],
];

/** The tabs above the leaderboard. They choose the league, and then the kind of rating or the period. */
export const LeadersLeagueTabView = observer(function LeadersLeagueTabView({
  model,
}: {
  readonly model: LeadersModel;
}) {
  const { currentLeague, period, isMaxRating, setCurrentLeague, setPeriod, setIsMaxRating } = model;
  const { font_12, font_14 } = Styles.fonts;
  const tab = (
    text: TextKey,
    isActive: boolean,
    onPress: () => void,
    look: Partial<ComponentProps<typeof Tab>> = { font: font_12 },
  ) => (
    <Tab key={text} text={LanguageTranslations[text]} font={font_14} {...{ isActive, onPress, ...look }} />
  );
  return (
    <View>
      <View role="tablist" style={styles.row}>
        {tab('TAB_AMATEUR', currentLeague === '1', () => setCurrentLeague('1'), {})}
        {tab('TAB_PRO', currentLeague === '2', () => setCurrentLeague('2'), {
          accessory: <LaurelView size={22} />,
        })}
      </View>
      <View role="tablist" style={styles.row}>
        {currentLeague === '2'
          ? [
              tab('LEADERS_MAX_RATING', isMaxRating, () => setIsMaxRating(true)),
              tab('LEADERS_CURRENT_RATING', !isMaxRating, () => setIsMaxRating(false)),
            ]
          : PERIODS.map(([value, text]) => tab(text, value === period, () => setPeriod(value)))}
      </View>
    </View>
  );
});

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    borderBottomWidth: StyleSheet.hairlineWidth,
    borderBottomColor: Colors.hairline,
  },
});
