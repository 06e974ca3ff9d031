import { conventionFields } from '../../../common/data/ConventionData';
import type { ValueOf } from '../../../common/json/JsonType';
import { bool, float, int, oneOf, text } from '../../../common/json/kinds';
import { optional, record } from '../../../common/json/record';

const botLevel = oneOf(text, ['NORMAL', 'EASY', 'HARD', 'CHEATER']);

export const CARD_DECKS = [
  'DECK_DEFAULT',
  'DECK_ATLASNIE',
  'DECK_ATLASNIE_N',
  'DECK_LUBOK',
  'DECK_MAYA',
  'DECK_MODERN',
  'DECK_MODERN_N',
  'DECK_PALEKH',
  'DECK_PALEKH_WHITE',
  'DECK_RUSSIAN',
  'DECK_RUSSIAN_N',
  'DECK_SEASONS',
  'DECK_SLAVIC',
] as const;

/**
 * The user's settings with the convention of the offline game. A field without a value means the default, and so does
 * one whose value another version of the app has written.
 */
export const SettingsData = record(
  {
    ...conventionFields,

    username: optional(text),
    useremail: optional(text),
    ratedGame: optional(bool),
    /** An online table of the user's is entered with a code. */
    isPrivate: optional(bool),
    cardDeck: optional(oneOf(text, CARD_DECKS)),
    randomGenerator: optional(oneOf(text, ['NATIVE', 'MERSENNE'])),
    /** Milliseconds after which a bot takes a missing player's seat at an online table; 0 for never. */
    longMissingMargin: optional(oneOf<number>(float, [0, 20000, 180000, 600000])),

    language: optional(oneOf(text, ['ENGLISH', 'RUSSIAN'])),
    /** Plays the card by itself when only one is allowed. */
    autoMove: optional(bool),
    biggerFont: optional(bool),
    cardScale: optional(oneOf(text, ['SMALL', 'DEFAULT', 'MEDIUM', 'LARGE'])),
    cardSorting: optional(oneOf(text, ['ASCENDING', 'DESCENDING', 'NONE'])),
    /** The suits of a hand from left to right, by their digits. */
    suitOrder: optional(oneOf(text, ['ORDER_0123', 'ORDER_0213', 'ORDER_3210', 'ORDER_3120'])),
    /** How a finished turn is confirmed. */
    confirmDelay: optional(oneOf(text, ['TAP', 'IMMEDIATE', 'DELAY', 'LONG_DELAY'])),
    /** Asks when the chosen contract is far from the estimate. */
    contractConfirm: optional(bool),
    contractPanelStyle: optional(oneOf(text, ['BUBBLE', 'PANEL'])),
    /** Decimal places of whists on the score sheet. */
    decimalPlaces: optional(oneOf<number>(int, [0, 1, 2])),
    hapticsResponse: optional(bool),
    onDealComplete: optional(oneOf(text, ['SHOW_DEAL', 'SHOW_POOL', 'OPEN_LOG'])),
    quickAnimations: optional(bool),
    showChat: optional(bool),
    showHint: optional(bool),
    showScores: optional(bool),

    botOffers: optional(bool),
    leftName: optional(text),
    crossName: optional(text),
    rightName: optional(text),
    leftStyle: optional(botLevel),
    crossStyle: optional(botLevel),
    rightStyle: optional(botLevel),
    /** Who plays the defenders' hands against a misère when the user is one of them. */
    misereCather: optional(oneOf(text, ['TOGETHER', 'ONLY_PLAYER', 'ONLY_BOT'])),

    /** Special hands: none, oblique, skewed, equalized, of average or of low quality. */
    dealType: optional(oneOf<number>(int, [0, 1, 2, 3, 4, 5])),
    /** A special talon: none, two aces, two sevens, a marriage. */
    talonType: optional(oneOf<number>(int, [0, 1, 2, 3])),
    /** Older records may hold it; it means nothing any more. */
    obliqueDeal: optional(bool),
  },
  { isForgiving: true },
);

export type SettingsData = ValueOf<typeof SettingsData>;
