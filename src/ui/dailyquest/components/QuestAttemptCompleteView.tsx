import { observer } from 'mobx-react-lite';
import { type ComponentRef, useLayoutEffect, useRef } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { MAX_QUEST_ATTEMPTS } from '../../../common/questRules';
import { LanguageTranslations } from '../../../modules/locale/LanguageTranslations';
import { animate } from '../../../platform/animation';
import { Colors } from '../../theme/Colors';
import { Styles } from '../../theme/Styles';
import { QuestAttemptSingleView } from './QuestAttemptsView';

/**
 * The newest attempt turns over like a card: its width shrinks to nothing, then grows with the result on it.
 */
const FLIP = { duration: 2000, easing: 'cubic-bezier(0.4, 0, 0.2, 1)' };
const flat = { transform: 'scaleX(1)' };
const edge = { transform: 'scaleX(0)' };

interface QuestAttemptCompleteViewProps {
  readonly attempts: readonly number[];
  /** Whether the last result is new. If not, the user has only repeated an earlier attempt. */
  readonly hasNewest: boolean;
}

/** The results of the attempts so far. Shown after each attempt except the last one. */
export const QuestAttemptCompleteView = observer(function QuestAttemptCompleteView({
  attempts,
  hasNewest,
}: QuestAttemptCompleteViewProps) {
  return (
    <View style={styles.container}>
      <Text style={[styles.text, Styles.fonts.font_14]}>{LanguageTranslations.DQ_ATTEMPT_COMPLETE_TEXT}</Text>
      <View style={styles.row}>
        {Array.from({ length: MAX_QUEST_ATTEMPTS }, (_, i) =>
          hasNewest && i === attempts.length - 1 ? (
            <NewestAttempt key={i} attempt={attempts[i]} />
          ) : (
            <QuestAttemptSingleView key={i} attempt={attempts[i]} />
          ),
        )}
      </View>
      {attempts.some((tricks) => tricks > 0) && (
        <Text style={[styles.text, Styles.fonts.font_12]}>
          {LanguageTranslations.DQ_ATTEMPT_FINISH_EARLY_LABEL}
        </Text>
      )}
    </View>
  );
});

function NewestAttempt({ attempt }: { attempt: number }) {
  const empty = useRef<ComponentRef<typeof View>>(null);
  const made = useRef<ComponentRef<typeof View>>(null);
  useLayoutEffect(() => {
    animate(empty.current, [flat, { at: 0.2, ...flat }, { at: 0.5, ...edge }, edge], FLIP);
    animate(made.current, [edge, { at: 0.5, ...edge }, flat], FLIP);
  }, []);
  return (
    <View>
      <View ref={empty} style={[StyleSheet.absoluteFill, edge]} aria-hidden>
        <QuestAttemptSingleView />
      </View>
      <View ref={made}>
        <QuestAttemptSingleView attempt={attempt} />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  container: { alignItems: 'center', gap: 16, paddingVertical: 8 },
  row: { flexDirection: 'row', gap: 4 },
  text: { color: Colors.text, textAlign: 'center' },
});
