import { observer } from 'mobx-react-lite';
import { StyleSheet, Text, View } from 'react-native';
import { LanguageTranslations, type TextKey } from '../../modules/locale/LanguageTranslations';
import type { CardDeck } from '../../modules/settings/CardDeck';
import type { SettingsItem } from '../../modules/settings/SettingsItem';
import { Glyph } from '../components/Glyph';
import { InfoButton } from '../components/InfoButton';
import { PressTarget } from '../components/PressTarget';
import { CardContentView } from '../round/display/CardContentView';
import { Colors } from '../theme/Colors';
import { Styles } from '../theme/Styles';

/** The cards that are shown of each deck: the ace of spades, the queen of hearts and the back of a card. */
const DEMO_CARDS = [7, 35, undefined];
const CARD_WIDTH = 104;
const CARD_HEIGHT = 152;

const DESCRIPTIONS: Readonly<Partial<Record<CardDeck, TextKey>>> = {
  DECK_ATLASNIE: 'CARD_DECK_ATLASNIE_DESCRIPTION',
  DECK_ATLASNIE_N: 'CARD_DECK_ATLASNIE_NEW_DESCRIPTION',
  DECK_LUBOK: 'CARD_DECK_LUBOK_DESCRIPTION',
  DECK_MAYA: 'CARD_DECK_MAYA_DESCRIPTION',
  DECK_MODERN: 'CARD_DECK_MODERN_DESCRIPTION',
  DECK_MODERN_N: 'CARD_DECK_MODERN_NEW_DESCRIPTION',
  DECK_PALEKH: 'CARD_DECK_PALEKH_DESCRIPTION',
  DECK_PALEKH_WHITE: 'CARD_DECK_PALEKH_WHITE_DESCRIPTION',
  DECK_RUSSIAN: 'CARD_DECK_RUSSIAN_DESCRIPTION',
  DECK_RUSSIAN_N: 'CARD_DECK_RUSSIAN_NEW_DESCRIPTION',
  DECK_SEASONS: 'CARD_DECK_SEASONS_DESCRIPTION',
  DECK_SLAVIC: 'CARD_DECK_SLAVIC_DESCRIPTION',
};

interface DeckPickerViewProps {
  readonly item: SettingsItem;
  readonly showInfo: (title: string, text: string) => void;
  readonly logSelectedDeck: (deck: CardDeck) => void;
  readonly close: () => void;
}

/** A list for choosing a deck. It shows three cards of each deck. */
export const DeckPickerView = observer(function DeckPickerView({
  item,
  showInfo,
  logSelectedDeck,
  close,
}: DeckPickerViewProps) {
  const choose = (deck: CardDeck) => {
    logSelectedDeck(deck);
    item.setVal(deck);
    close();
  };
  return (
    <View>
      <Text style={[styles.note, Styles.fonts.font_14]}>{LanguageTranslations.CARD_DECK_INFO}</Text>
      <View role="radiogroup" aria-label={item.label} style={styles.decks}>
        {item.options.map(({ value, label }) => {
          const deck = value as CardDeck;
          const description = DESCRIPTIONS[deck];
          const isChosen = deck === item.getVal();
          return (
            <View key={deck} style={styles.deck}>
              <PressTarget
                role="radio"
                aria-checked={isChosen}
                aria-label={label}
                style={styles.target}
                onPress={() => choose(deck)}
              >
                <View style={styles.header}>
                  {isChosen && <Glyph name="md-checkmark-circle-outline" size={18} color={Colors.accent} />}
                  <Text style={[styles.label, Styles.fonts.font_18]}>{label}</Text>
                </View>
                <View style={styles.cards}>
                  {DEMO_CARDS.map((card) => (
                    <CardContentView
                      key={card ?? 'back'}
                      card={card}
                      cardDeck={deck}
                      cardWidth={CARD_WIDTH}
                      cardHeight={CARD_HEIGHT}
                    />
                  ))}
                </View>
              </PressTarget>
              {description && (
                <InfoButton
                  subject={label}
                  style={styles.info}
                  onInfo={() => showInfo(label, LanguageTranslations[description])}
                />
              )}
            </View>
          );
        })}
      </View>
    </View>
  );
});

const styles = StyleSheet.create({
  note: { marginHorizontal: 16, marginBottom: 8, color: Colors.muted },
  decks: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    justifyContent: 'center',
    columnGap: 24,
    paddingHorizontal: 4,
  },
  deck: { flexGrow: 1, width: 344, maxWidth: 384 },
  target: { gap: 12, padding: 12 },
  header: { flexDirection: 'row', alignItems: 'center', gap: 8, paddingRight: 32 },
  label: { flexShrink: 1, color: Colors.text, fontWeight: '300' },
  cards: { flexDirection: 'row', justifyContent: 'space-between' },
  info: { position: 'absolute', top: 14, right: 12 },
});
