import type { SettingsData } from '../persistence/data/SettingsData';

/** The design of the cards, as in "DECK_PALEKH_WHITE". */
export type CardDeck = NonNullable<SettingsData['cardDeck']>;

export const CardDeck = {
  /** Returns the start of the names of the deck's pictures: "palekh_white" for "DECK_PALEKH_WHITE". */
  source: (deck: CardDeck): string => deck.slice('DECK_'.length).toLowerCase(),
};
