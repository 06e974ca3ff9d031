import { StyleSheet, Text, View } from 'react-native';
import { MAX_QUEST_ATTEMPTS } from '../../../common/questRules';
import { LanguageTranslations } from '../../../modules/locale/LanguageTranslations';
import { tricksLabel } from '../tricksLabel';

interface QuestAttemptSingleViewProps {
  /** Number of tricks that the misère player took, or `undefined` if the attempt hasn't been made. */
  readonly attempt?: number | undefined;
  /**
   * Number of tricks that the misère player should be forced to take, or 0 if that must not be revealed yet.
   */
  readonly goal?: number;
}

/** A dot with the number of tricks that the misère player took in an attempt. */
export function QuestAttemptSingleView({ attempt, goal = 0 }: QuestAttemptSingleViewProps) {
  const isFull = goal > 0 && attempt === goal;
  const backgroundColor =
    attempt === undefined ? '#BDBDBD' : attempt === 0 ? '#EF5350' : isFull ? '#689F38' : '#9CCC65';
  return (
    <View style={[styles.cell, { backgroundColor }]}>
      <Text style={styles.text}>{attempt ?? '•'}</Text>
    </View>
  );
}

interface QuestAttemptsViewProps {
  /** Number of tricks that the misère player took in each attempt, from the oldest to the newest. */
  readonly attempts: readonly number[];
  readonly goal?: number;
}

/** A row with all attempts that the user has, including those not made yet. */
export function QuestAttemptsView({ attempts, goal }: QuestAttemptsViewProps) {
  const spoken = [LanguageTranslations.DQ_INFO_LABEL_ATTEMPTS_LABEL, ...attempts.map(tricksLabel)];
  return (
    <View style={styles.row} role="img" aria-label={spoken.join(', ')}>
      {Array.from({ length: MAX_QUEST_ATTEMPTS }, (_, i) => (
        <QuestAttemptSingleView key={i} attempt={attempts[i]} goal={goal} />
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: 4 },
  cell: { width: 32, height: 32, borderRadius: 16, alignItems: 'center', justifyContent: 'center' },
  text: { fontFamily: 'Roboto, System', fontSize: 14, fontWeight: '900', color: 'white' },
});
