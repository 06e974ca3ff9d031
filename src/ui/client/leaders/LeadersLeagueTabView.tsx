import { observer } from 'mobx-react-lite';
import { StyleSheet, Text, View } from 'react-native';
import { LanguageTranslations, type TextKey } from '../../../modules/locale/LanguageTranslations';
import { PressTarget } from '../../components/PressTarget';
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

/** Whose list it is, and by what it goes. */
export const LeadersLeagueTabView = observer(function LeadersLeagueTabView({
  model,
}: {
  readonly model: LeadersModel;
}) {
  const { currentLeague, period, isMaxRating, setCurrentLeague, setPeriod, setIsMaxRating } = model;
  return (
    <View>
      <View role="tablist" style={styles.row}>
        <Tab text="TAB_AMATEUR" isActive={currentLeague === '1'} onPress={() => setCurrentLeague('1')} />
        <Tab text="TAB_PRO" isActive={currentLeague === '2'} onPress={() => setCurrentLeague('2')} isPro />
      </View>
      <View role="tablist" style={styles.row}>
        {currentLeague === '2' ? (
          <>
            <Tab
              text="LEADERS_MAX_RATING"
              isActive={isMaxRating}
              onPress={() => setIsMaxRating(true)}
              isSmall
            />
            <Tab
              text="LEADERS_CURRENT_RATING"
              isActive={!isMaxRating}
              onPress={() => setIsMaxRating(false)}
              isSmall
            />
          </>
        ) : (
          PERIODS.map(([value, text]) => (
            <Tab
              key={value}
              text={text}
              isActive={value === period}
              onPress={() => setPeriod(value)}
              isSmall
            />
          ))
        )}
      </View>
    </View>
  );
});

interface TabProps {
  readonly text: TextKey;
  readonly isActive: boolean;
  readonly onPress: () => void;
  readonly isPro?: boolean;
  readonly isSmall?: boolean;
}

const Tab = observer(function Tab({ text, isActive, onPress, isPro = false, isSmall = false }: TabProps) {
  const { font_12, font_14 } = Styles.fonts;
  return (
    <PressTarget role="tab" aria-selected={isActive} style={styles.tab} onPress={onPress}>
      {isPro && <LaurelView size={22} />}
      <Text
        numberOfLines={1}
        style={[styles.label, isSmall ? font_12 : font_14, isActive && styles.labelActive]}
      >
        {LanguageTranslations[text].toUpperCase()}
      </Text>
      {isActive && <View style={styles.indicator} />}
    </PressTarget>
  );
});

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    borderBottomWidth: StyleSheet.hairlineWidth,
    borderBottomColor: Colors.hairline,
  },
  tab: {
    flex: 1,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 6,
    height: 46,
    paddingHorizontal: 4,
    outlineOffset: -3,
  },
  label: { flexShrink: 1, color: Colors.secondary },
  labelActive: { color: Colors.text, fontWeight: '500' },
  indicator: {
    position: 'absolute',
    left: '30%',
    right: '30%',
    bottom: 0,
    height: 3,
    borderTopLeftRadius: 3,
    borderTopRightRadius: 3,
    backgroundColor: Colors.action,
  },
});
