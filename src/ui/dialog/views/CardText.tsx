import { Text } from 'react-native';
import { Card } from '../../../core/model/Card';
import { Suit } from '../../../core/model/Suit';
import { faceText } from '../../../core/utils/LangUtils';

const RED = '#F44336';

/** A suit as part of a text on a light background. */
export const SuitSign = ({ suit }: { suit: Suit }) => (
  <Text style={{ color: suit > 1 ? RED : 'black' }}>{Suit.toString(suit)}</Text>
);

/** A card as part of a text, as in "♥10". */
export const CardText = ({ card }: { card: Card }) => (
  <>
    <SuitSign suit={Card.suit(card)} />
    {faceText(Card.face(card))}
  </>
);
