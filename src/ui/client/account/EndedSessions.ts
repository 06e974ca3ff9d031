import { when } from 'mobx';
import { noop } from '../../../core/utils/CallbackUtils';
import { delay } from '../../../core/utils/PromiseUtils';
import type { StorageApi } from '../../../modules/persistence/StorageApi';
import type { DataApi } from '../../api/ApiProxy';

interface EndedSessionsInput {
  readonly isConnected: boolean;
  readonly logout: DataApi['auth']['logout'];
  /** Their tokens, with blanks between. */
  readonly storageEndedApi: StorageApi<string>;
}

/** After so many ms a server that was in trouble is told once more. */
const PAUSE = 15_000;

/** The sessions that were ended on this device, until the server has heard of it: there may be no connection. */
export class EndedSessions {
  readonly #tokens = new Set<string>();
  readonly #isLoaded: Promise<void>;
  #isTelling = false;

  constructor(private readonly input: EndedSessionsInput) {
    this.#isLoaded = this.#load();
    void this.#tell();
  }

  /** It is kept when this is over, whatever becomes of the page. */
  async add(token: string): Promise<void> {
    await this.#isLoaded;
    this.#tokens.add(token);
    await this.#keep();
    void this.#tell();
  }

  async #tell(): Promise<void> {
    await this.#isLoaded;
    if (this.#isTelling) return;
    this.#isTelling = true;
    for (const token of this.#tokens) {
      await when(() => this.input.isConnected);
      // A token that is put back comes up once more.
      this.#tokens.delete(token);
      await this.input.logout({ token }).catch(async () => {
        this.#tokens.add(token);
        await delay(PAUSE);
      });
      await this.#keep();
    }
    this.#isTelling = false;
  }

  async #load(): Promise<void> {
    const tokens = await this.input.storageEndedApi.get().catch(() => '');
    for (const token of tokens.split(' ')) if (token) this.#tokens.add(token);
  }

  #keep(): Promise<void> {
    return this.input.storageEndedApi.set([...this.#tokens].join(' ') || null).catch(noop);
  }
}
