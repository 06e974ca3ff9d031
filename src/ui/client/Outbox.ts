import { when } from 'mobx';
import { noop } from '../../core/utils/CallbackUtils';
import { delay } from '../../core/utils/PromiseUtils';
import type { StorageApi } from '../../modules/persistence/StorageApi';

interface OutboxInput<Item> {
  readonly isConnected: boolean;
  /** Sends an item. If this rejects, the item is sent again later. */
  readonly tell: (item: Item) => Promise<unknown>;
  readonly storageApi: StorageApi<readonly Item[]>;
}

/** Pause after a failed attempt to send an item, in ms. */
const RETRY_PAUSE = 5000;

/**
 * Sends items to the server as soon as there is a connection. Until the server has received them they are
 * stored, so that they are sent even after a restart of the app.
 */
export class Outbox<Item> {
  readonly #items = new Set<Item>();
  readonly #isLoaded: Promise<void>;
  #isTelling = false;

  constructor(private readonly input: OutboxInput<Item>) {
    this.#isLoaded = this.#load();
    void this.#tell();
  }

  /** Adds an item. It has been stored when this resolves, so the page may be closed then. */
  async add(item: Item): Promise<void> {
    await this.#isLoaded;
    this.#items.add(item);
    await this.#keep();
    void this.#tell();
  }

  async #tell(): Promise<void> {
    await this.#isLoaded;
    if (this.#isTelling) return;
    this.#isTelling = true;
    for (const item of this.#items) {
      await when(() => this.input.isConnected);
      const isHeard = await this.input.tell(item).then(
        () => true,
        () => false,
      );
      this.#items.delete(item);
      if (!isHeard) {
        // Moves the item to the end of the set, so that this loop tries it again after all others.
        this.#items.add(item);
        await delay(RETRY_PAUSE);
      }
      await this.#keep();
    }
    this.#isTelling = false;
  }

  async #load(): Promise<void> {
    for (const item of await this.input.storageApi.get().catch(() => [])) this.#items.add(item);
  }

  #keep(): Promise<void> {
    return this.input.storageApi.set(this.#items.size > 0 ? [...this.#items] : null).catch(noop);
  }
}
