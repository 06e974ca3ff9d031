import { observer } from 'mobx-react-lite';
import { StyleSheet, Text, View } from 'react-native';
import { Card } from '../../../core/model/Card';
import { faceText } from '../../../core/utils/LangUtils';
import type { CardsBySuit } from '../../../modules/round/RoundLogData';
import { Colors } from '../../theme/Colors';
import { SuitSign } from './CardText';
import { logFont } from './LogRow';

/** A hand in the log of a deal, with a line for each suit. */
export const HandCell = observer(function HandCell({ cards }: { cards: CardsBySuit | undefined }) {
  const suits = [...(cards ?? [])].filter(([, held]) => held.length > 0);
  return (
    <View role="cell" style={styles.cell}>
      {suits.map(([suit, held]) => (
        <Text key={suit} style={[styles.line, logFont()]}>
          <SuitSign suit={suit} /> {held.map((card) => faceText(Card.face(card))).join(' ')}
        </Text>
      ))}
    </View>
  );
});

const styles = StyleSheet.create({
  cell: { flex: 1, minWidth: 0, alignSelf: 'flex-start', paddingHorizontal: 6 },
  line: { color: Colors.text },
});
