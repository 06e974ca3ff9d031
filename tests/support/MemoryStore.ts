import { StorageProxy } from '../../src/modules/persistence/StorageProxy';
import type { KeyValueStore } from '../../src/platform/storage';

/** Replaces the device's storage in tests. It can fail, and keeps its data when a test restarts the app. */
export class MemoryStore implements KeyValueStore {
  readonly texts = new Map<string, string>();
  isDown = false;

  /** Opens the storage, as the app does when it starts. */
  open(): StorageProxy {
    return new StorageProxy({ store: this, holder: { claimed: Promise.resolve(), isElsewhere: false } });
  }

  read(key: string): unknown {
    return JSON.parse(this.texts.get(key) ?? 'null');
  }

  write(key: string, value: unknown): void {
    this.texts.set(key, JSON.stringify(value));
  }

  get = async (key: string) => {
    this.#check();
    return this.texts.get(key) ?? null;
  };

  set = async (key: string, text: string | null) => {
    this.#check();
    if (text === null) this.texts.delete(key);
    else this.texts.set(key, text);
  };

  replace: KeyValueStore['replace'] = async (key, decide) => {
    this.#check();
    for (const [name, text] of Object.entries(decide(this.texts.get(key) ?? null)))
      this.texts.set(name, text);
  };

  getKeys = async (prefix: string) => [...this.texts.keys()].filter((key) => key.startsWith(prefix)).sort();

  getAll = async (prefix: string) => (await this.getKeys(prefix)).map((key) => this.texts.get(key)!);

  #check(): void {
    if (this.isDown) throw new Error('no answer');
  }
}
