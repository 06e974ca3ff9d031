import type { SettingsData } from '../persistence/data/SettingsData';

/** A deck of cards as the settings name it. */
export type CardDeck = NonNullable<SettingsData['cardDeck']>;

export const CardDeck = {
  /** The name that its pictures begin with: "palekh_white" for "DECK_PALEKH_WHITE". */
  source: (deck: CardDeck): string => deck.slice('DECK_'.length).toLowerCase(),
};
