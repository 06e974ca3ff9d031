import { afterEach, expect, test } from 'vitest';
import { LanguageTranslations } from '../../modules/locale/LanguageTranslations';
import { BidReply } from '../model/BidReply';
import { Card } from '../model/Card';
import { Drop } from '../model/Drop';
import * as LangUtils from './LangUtils';

afterEach(() => {
  LanguageTranslations.locale = 'en';
});

test('cards are written suit by suit in the current language', () => {
  const cards = [36, 0, 7, 15, 43];
  expect(LangUtils.prettyPrintList(cards)).toBe('♠7,A ♣Q ♥K NT10 ');
  expect(cards[0]).toBe(36);
  LanguageTranslations.locale = 'ru';
  expect(LangUtils.prettyPrint(cards)).toBe('♠7,Т ♣Д ♥К БК10 ');
  expect(cards[0]).toBe(0);
  expect(() => LangUtils.prettyPrint([Card.HIDDEN])).toThrow('Face out of bounds: ');
});

test('a reply is named as players call it', () => {
  const texts = ['pass', 'passconfirm', 'halfwhist', 'whist', ''].map((text) =>
    LangUtils.bidReplyToString(BidReply.create(text, 1)),
  );
  expect(texts).toEqual(['Pass', 'Pass', LanguageTranslations.CONTRACT_HALFWHIST, 'Whist', undefined]);
});

test('a drop has two cards or no cards', () => {
  expect([Drop.create([]).isDummy, Drop.create(null), Drop.createDummy().isDummy]).toEqual([
    false,
    undefined,
    true,
  ]);
  expect(() => Drop.create([1])).toThrow('Drop must have 2 or 0 cards, passed: 1');
  expect(`${new Drop({ cards: [1, 0], weight: 2.5 })}`).toBe('♠7,8 (2.5)');
});
