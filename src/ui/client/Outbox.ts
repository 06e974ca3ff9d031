import { when } from 'mobx';
import { noop } from '../../core/utils/CallbackUtils';
import { delay } from '../../core/utils/PromiseUtils';
import type { StorageApi } from '../../modules/persistence/StorageApi';

interface OutboxInput<Item> {
  readonly isConnected: boolean;
  /** Rejects when the server is to be told once more. */
  readonly tell: (item: Item) => Promise<unknown>;
  readonly storageApi: StorageApi<readonly Item[]>;
}

/** After so many ms a server that was in trouble is told once more. */
const RETRY_PAUSE = 5000;

/** What the server has yet to hear of, also after a new start: there may be no connection. */
export class Outbox<Item> {
  readonly #items = new Set<Item>();
  readonly #isLoaded: Promise<void>;
  #isTelling = false;

  constructor(private readonly input: OutboxInput<Item>) {
    this.#isLoaded = this.#load();
    void this.#tell();
  }

  /** It is kept when this is over, whatever becomes of the page. */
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
        // What is put back comes up once more.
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
