import { observer } from 'mobx-react-lite';
import { StyleSheet, Text, View } from 'react-native';
import type { Player } from '../../../core/model/Player';
import type { Turn } from '../../../core/model/Turn';
import { LanguageTranslations } from '../../../modules/locale/LanguageTranslations';
import type { CardDeck } from '../../../modules/settings/CardDeck';
import { CardContentView } from '../../round/display/CardContentView';
import { cardName } from '../../round/display/cardName';
import { Colors } from '../../theme/Colors';
import { Styles } from '../../theme/Styles';

interface TurnInfoViewProps {
  readonly turn: Turn;
  readonly table: {
    readonly cardWidth: number;
    readonly cardHeight: number;
    readonly cardDeck: CardDeck;
  };
  readonly playerToName: (player: Player) => string;
}

/** Shows the last trick, who led to it and who took it. */
export const TurnInfoView = observer(function TurnInfoView({ turn, table, playerToName }: TurnInfoViewProps) {
  const { moves, first, take, talonCard } = turn;
  const { cardWidth, cardHeight, cardDeck } = table;
  const picture = { cardWidth, cardHeight, cardDeck };
  return (
    <View>
      {talonCard !== undefined && (
        <View
          role="img"
          aria-label={cardName(talonCard)}
          style={[styles.talon, { width: cardWidth, height: cardHeight / 3 }]}
        >
          <CardContentView card={talonCard} {...picture} />
        </View>
      )}
      <View style={styles.cards}>
        {moves.map(({ card, owner }) => (
          <View key={card} role="img" aria-label={`${playerToName(owner)}: ${cardName(card)}`}>
            <CardContentView card={card} flag={owner === take ? 'CARD_TAKE' : 'NONE'} {...picture} />
          </View>
        ))}
      </View>
      <Line label={LanguageTranslations.TURN_INFO_FIRST} name={playerToName(first)} />
      {take !== undefined && <Line label={LanguageTranslations.TURN_INFO_TAKE} name={playerToName(take)} />}
    </View>
  );
});

const Line = ({ label, name }: { label: string; name: string }) => (
  <Text style={[styles.line, Styles.fonts.font_14]}>
    {label}
    <Text style={styles.name}>{name}</Text>
  </Text>
);

const styles = StyleSheet.create({
  talon: { alignSelf: 'center', overflow: 'hidden' },
  cards: { flexDirection: 'row', justifyContent: 'center', marginBottom: 12 },
  line: { marginVertical: 4, color: Colors.muted },
  name: { color: Colors.text },
});
