import { LanguageTranslations } from '../../modules/locale/LanguageTranslations';
import type { Bid } from '../model/Bid';
import type { BidReply } from '../model/BidReply';
import { Card } from '../model/Card';
import { Face } from '../model/Face';
import { Suit } from '../model/Suit';

/** Writes cards suit by suit, as in "♠7,A ♣Q ". Sorts the given array in place. */
export function prettyPrint(cards: Card[]): string {
  cards.sort((a, b) => a - b);
  const suits = [...new Set(cards.map(Card.suit))];
  return suits
    .map((suit) => {
      const faces = Card.ofSuit(cards, suit).map((card) => faceText(Card.face(card)));
      return `${suitText(suit)}${faces.join(',')} `;
    })
    .join('');
}

/** Like `prettyPrint`, but leaves the given array as it is. */
export const prettyPrintList = (cards: readonly Card[]): string => prettyPrint([...cards]);

export const suitText = (suit: Suit): string =>
  suit === Suit.NO_TRUMP ? LanguageTranslations.SUIT_NT : Suit.toString(suit);

export function faceText(face: Face): string {
  switch (face) {
    case 0:
    case 1:
    case 2:
    case 3:
      return Face.toString(face);
    case 4:
      return LanguageTranslations.FACE_J;
    case 5:
      return LanguageTranslations.FACE_Q;
    case 6:
      return LanguageTranslations.FACE_K;
    case 7:
      return LanguageTranslations.FACE_A;
    default:
      throw new Error(`Face out of bounds: ${Face.toString(face)}`);
  }
}

/** Names a bid as players call it, as in "♥ 7". `undefined` if there is none yet. */
export function bidToString(bid: Bid): string | undefined {
  if (!bid.is_active) return undefined;
  if (bid.is_pass) return LanguageTranslations.CONTRACT_PASS_CALLOUT;
  if (bid.is_misere) return LanguageTranslations.CONTRACT_MISERE;
  return `${suitText(bid.bs)} ${bid.bc}`;
}

/** Names a defender's reply as players call it. `undefined` if there is none yet. */
export function bidReplyToString(reply: BidReply): string | undefined {
  if (!reply.is_active) return undefined;
  if (reply.is_pass || reply.is_pass_confirm) return LanguageTranslations.CONTRACT_PASS_CALLOUT;
  if (reply.is_halfwhist) return LanguageTranslations.CONTRACT_HALFWHIST;
  if (reply.is_whist) return LanguageTranslations.CONTRACT_WHIST;
  return undefined;
}
