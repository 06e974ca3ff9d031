import { observableRef, runInAction } from 'mobx';
import { bind } from '../../core/utils/bind';
import { CardDeck } from '../../modules/settings/CardDeck';
import { onKeptOffline } from '../../platform/offline';
import { type LoadedPictures, loadPictures } from '../../platform/pictures';
import { URI } from './URI';

/** How long after a failure the pictures are asked for again, in ms. */
const RETRY_TIME = 10_000;

/**
 * The deck that the table draws. Most decks are loaded when they are chosen; until the new one is there whole, the
 * old one stays, and the user is told when it does not come.
 */
export class DeckOnTable {
  @observableRef accessor cardDeck: CardDeck = 'DECK_DEFAULT';

  /** Held, so that a card turns over without a moment of white. */
  pictures: LoadedPictures = [];

  constructor(
    readonly settings: { readonly cardDeck: CardDeck },
    private readonly tellMissing: () => void,
  ) {
    bind(
      () => settings.cardDeck,
      (deck) => this.#load(deck),
    );
    // Else each deal would load and decode its cards anew, and the older ones stay in memory.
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
