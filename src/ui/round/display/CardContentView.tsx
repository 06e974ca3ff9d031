import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import { Card } from '../../../core/model/Card';
import { CardDeck } from '../../../modules/settings/CardDeck';
import { Picture } from '../../../platform/Picture';
import { URI } from '../../display/URI';
import { Blink } from './Blink';
import type { CardFlag } from './CardFlag';

interface CardContentViewProps {
  /** The card to show, or `undefined` for its back. */
  readonly card?: Card | undefined;
  readonly flag?: CardFlag;
  readonly isSelected?: boolean;
  /** The card blinks. */
  readonly isHighlighted?: boolean;
  readonly cardWidth: number;
  readonly cardHeight: number;
  readonly cardDeck?: CardDeck;
}

const DARK = 'rgb(31,48,62)';
const TINTS: Partial<Record<CardFlag, string>> = {
  CARD_TALON_DROP: DARK,
  CARD_DROP: DARK,
  CARD_OUT: DARK,
  CARD_TAKE: 'yellow',
  CARD_SELECTED: 'yellow',
};
const HIGHLIGHT = '#FFD600';

/** The picture of a card, with at most one mark. */
export const CardContentView = memo(function CardContentView(props: CardContentViewProps) {
  const { card, flag = 'NONE', isSelected, isHighlighted, cardWidth, cardHeight, cardDeck } = props;
  const deck = cardDeck ? CardDeck.source(cardDeck) : 'default';
  const back = URI.get(`${deck}_card_back`)?.uri ?? '';
  const face = card !== undefined && URI.get(`${deck}_${Card.suit(card)}${Card.face(card)}`)?.uri;
  const size = { width: cardWidth, height: cardHeight };
  const tint = TINTS[flag] ?? (isSelected ? TINTS.CARD_SELECTED : undefined);
  return (
    <View style={size}>
      <Picture uri={face || back} {...size} />
      {tint ? (
        <View style={styles.tint}>
          <Picture uri={back} {...size} tint={tint} />
        </View>
      ) : (
        isHighlighted && (
          <Blink>
            <Picture uri={back} {...size} tint={HIGHLIGHT} />
          </Blink>
        )
      )}
    </View>
  );
});

const styles = StyleSheet.create({
  /**
   * Colours the white of the card, but not its print. Otherwise, red hearts and orange diamonds would look
   * alike.
   */
  tint: { position: 'absolute', opacity: 0.4, mixBlendMode: 'multiply' },
});
