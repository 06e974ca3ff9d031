import { observableRef, runInAction } from 'mobx';
import { bind } from '../../core/utils/bind';
import { CardDeck } from '../../modules/settings/CardDeck';
import { onKeptOffline } from '../../platform/offline';
import { type LoadedPictures, loadPictures } from '../../platform/pictures';
import { URI } from './URI';

/** How long to wait after a failure before loading the pictures again, in ms. */
const RETRY_TIME = 10_000;

/**
 * The deck that the table shows. When the user chooses another deck, the old one stays until all pictures of
 * the new one are loaded. If that fails, the user is told.
 */
export class DeckOnTable {
  @observableRef accessor cardDeck: CardDeck = 'DECK_DEFAULT';

  /**
   * All pictures of the deck. They are kept in memory, so that a card doesn't turn white for a moment when it
   * is turned over.
   */
  pictures: LoadedPictures = [];

  constructor(
    readonly settings: { readonly cardDeck: CardDeck },
    private readonly tellMissing: () => void,
  ) {
    bind(
      () => settings.cardDeck,
      (deck) => this.#load(deck),
    );
    // Load the pictures again when the service worker begins to deliver them. Otherwise, browsers would load
    // them again for each deal, and also keep the old ones in memory.
    onKeptOffline(() => this.#load(settings.cardDeck, true));
  }

  async #load(deck: CardDeck, isTold = false): Promise<void> {
    try {
      const pictures = await loadPictures(picturesOf(deck));
      if (this.settings.cardDeck !== deck) return;
      this.pictures = pictures;
      runInAction(() => {
        this.cardDeck = deck;
      });
    } catch {
      if (this.settings.cardDeck !== deck) return;
      if (!isTold) this.tellMissing();
      setTimeout(() => {
        if (this.settings.cardDeck === deck) void this.#load(deck, true);
      }, RETRY_TIME);
    }
  }
}

function picturesOf(deck: CardDeck): string[] {
  const card = new RegExp(`^${CardDeck.source(deck)}_(\\d\\d|card_back)$`);
  return [...URI.map].filter(([key]) => card.test(key)).map(([, { uri }]) => uri);
}
