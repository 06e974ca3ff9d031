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
 * The user's settings, including the convention for offline games. If a field is missing, or contains a value
 * that this version of the app doesn't know, the default applies.
 */
export const SettingsData = record(
  {
    ...conventionFields,

    username: optional(text),
    useremail: optional(text),
    ratedGame: optional(bool),
    /** Whether the online tables that the user opens can only be joined with a code. */
    isPrivate: optional(bool),
    cardDeck: optional(oneOf(text, CARD_DECKS)),
    randomGenerator: optional(oneOf(text, ['NATIVE', 'MERSENNE'])),
    /** How long a player may be away from an online table before a bot takes over, in ms. 0 means forever. */
    longMissingMargin: optional(oneOf<number>(float, [0, 20000, 180000, 600000])),

    language: optional(oneOf(text, ['ENGLISH', 'RUSSIAN'])),
    /** Whether the app plays a card for the user if it is the only legal one. */
    autoMove: optional(bool),
    biggerFont: optional(bool),
    cardScale: optional(oneOf(text, ['SMALL', 'DEFAULT', 'MEDIUM', 'LARGE'])),
    cardSorting: optional(oneOf(text, ['ASCENDING', 'DESCENDING', 'NONE'])),
    /** The order of the suits in a hand, from left to right. Each digit is a `Suit`. */
    suitOrder: optional(oneOf(text, ['ORDER_0123', 'ORDER_0213', 'ORDER_3210', 'ORDER_3120'])),
    /**
     * How long the deal waits for a tap before it goes on by itself. With TAP, it always waits for the tap.
     */
    confirmDelay: optional(oneOf(text, ['TAP', 'IMMEDIATE', 'DELAY', 'LONG_DELAY'])),
    /** Whether the app asks for confirmation if the user's bid or contract looks like a mistake. */
    contractConfirm: optional(bool),
    contractPanelStyle: optional(oneOf(text, ['BUBBLE', 'PANEL'])),
    /** The number of decimal places for whists on the score sheet. */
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
    /**
     * Who plays the defenders' hands if the user defends against a misère. TOGETHER: the user and a bot play
     * one each; ONLY_PLAYER: the user plays both; ONLY_BOT: bots play both.
     */
    misereCather: optional(oneOf(text, ['TOGETHER', 'ONLY_PLAYER', 'ONLY_BOT'])),

    /** How the hands are dealt. `DealSpecials` explains the numbers. */
    dealType: optional(oneOf<number>(int, [0, 1, 2, 3, 4, 5])),
    /** What lies in the talon. `DealSpecials` explains the numbers. */
    talonType: optional(oneOf<number>(int, [0, 1, 2, 3])),
    /** A setting of older apps. It is ignored. */
    obliqueDeal: optional(bool),
  },
  { isForgiving: true },
);

export type SettingsData = ValueOf<typeof SettingsData>;
