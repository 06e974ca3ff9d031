import { observer } from 'mobx-react-lite';
import { Fragment } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { LanguageTranslations } from '../../../modules/locale/LanguageTranslations';
import type { HintData, HintItem } from '../../../modules/round/HintData';
import { FoldList } from '../../components/FoldList';
import { Colors } from '../../theme/Colors';
import { Styles } from '../../theme/Styles';

/**
 * A hint for the user's next decision. The details, and the advice of a bot that sees all cards, are hidden
 * until the user opens them.
 */
export const HintView = observer(function HintView({ data }: { data: HintData }) {
  const { hint, cheat_hint, details, isInvalid } = data;
  if (isInvalid) return <Text style={[styles.comment, Styles.fonts.font_12]}>{hint.comment}</Text>;
  return (
    <View>
      <HintLine item={hint} />
      <View style={styles.line} />
      <FoldList header={LanguageTranslations.CHEAT_HINT_HEADER}>
        {cheat_hint && <HintLine item={cheat_hint} />}
      </FoldList>
      {details?.map(({ label, info, items }) => (
        <Fragment key={label}>
          <View style={styles.line} />
          <FoldList header={label}>
            <Text style={[styles.info, Styles.fonts.font_14]}>{info}</Text>
            {items.map((item, index) => (
              <HintLine key={index} item={item} />
            ))}
          </FoldList>
        </Fragment>
      ))}
      {details && <View style={styles.line} />}
    </View>
  );
});

const HintLine = observer(function HintLine({ item }: { item: HintItem }) {
  return (
    <View style={styles.hint}>
      <Text style={[styles.value, Styles.fonts.font_18]}>{item.value}</Text>
      <Text style={[styles.comment, Styles.fonts.font_12]}>{item.comment}</Text>
    </View>
  );
});

const styles = StyleSheet.create({
  hint: { flexDirection: 'row', alignItems: 'baseline', gap: 12, paddingVertical: 8 },
  value: { maxWidth: '50%', color: Colors.text },
  comment: { flex: 1, color: Colors.muted },
  info: { marginVertical: 4, color: Colors.secondary },
  /** Covers the underline of a closed `FoldList` above it, so that only one line is visible. */
  line: {
    height: StyleSheet.hairlineWidth,
    marginTop: -StyleSheet.hairlineWidth,
    backgroundColor: Colors.hairline,
  },
});
