import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import { Card } from '../../../core/model/Card';
import { Suit } from '../../../core/model/Suit';
import { prettyPrintList } from '../../../core/utils/LangUtils';
import type { MisereLogData } from '../../../modules/round/MisereLogData';
import type { CardDeck } from '../../../modules/settings/CardDeck';
import { DisplayModel } from '../../display/DisplayModel';
import { CardContentView } from '../../round/display/CardContentView';

interface MisereLogViewProps {
  /** The cards to show. `undefined` if no misère is being played. */
  readonly data: MisereLogData | undefined;
  /** The width of the cards on the table, in points. */
  readonly cardWidth: number;
  readonly cardDeck: CardDeck;
}

const CARD = { cardWidth: 52, cardHeight: 76 };

/**
 * The cards that the declarer of a misère may hold, by suit. Those that they have played or can't have are
 * dark.
 */
export const MisereLogView = observer(function MisereLogView({
  data,
  cardWidth,
  cardDeck,
}: MisereLogViewProps) {
  // On a low screen, the rows are closer together, so that all suits fit.
  const height = DisplayModel.isHeaderHidden ? 36 : 50;
  const { total_cards, removed_cards } = data ?? { total_cards: [], removed_cards: [] };
  return (
    <View style={[styles.container, { paddingBottom: CARD.cardHeight - height }]}>
      {Suit.ALL.map((suit) => {
        const cards = Card.ofSuit(total_cards, suit).sort((a, b) => a - b);
        const held = cards.filter((card) => !removed_cards.includes(card));
        return (
          <View key={suit} role="img" aria-label={prettyPrintList(held)} style={[styles.suit, { height }]}>
            {cards.map((card) => (
              <View key={card} style={{ width: cardWidth / 3 }}>
                <CardContentView
                  {...CARD}
                  card={card}
                  flag={held.includes(card) ? 'NONE' : 'CARD_OUT'}
                  cardDeck={cardDeck}
                />
              </View>
            ))}
          </View>
        );
      })}
    </View>
  );
});

const styles = StyleSheet.create({
  /** Leaves room at the right, because the last card of a row reaches beyond its place. */
  container: { alignSelf: 'center', paddingRight: 26 },
  suit: { flexDirection: 'row' },
});
