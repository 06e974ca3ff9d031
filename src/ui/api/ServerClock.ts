import { action, observableRef } from 'mobx';
import { float } from '../../common/json/kinds';
import { readPatiently } from '../../modules/persistence/readPatiently';
import type { StorageApi } from '../../modules/persistence/StorageApi';
import { StorageKey } from '../../modules/persistence/StorageKey';
import type { StorageProxy } from '../../modules/persistence/StorageProxy';
import { wallNow } from '../../platform/clock';

/** The data server's time, which its answers tell: a device's clock may be an hour off, or a day. */
export class ServerClock {
  readonly #leadApi: StorageApi<number>;
  /** By how many ms the server is ahead of the device; nothing until what is stored has been read. */
  @observableRef private accessor lead: number | undefined;

  constructor({ api }: Pick<StorageProxy, 'api'>) {
    this.#leadApi = api(StorageKey.KEY_SERVER_CLOCK, float);
    void readPatiently(this.#leadApi)
      .catch(() => 0)
      .then((lead) => this.lead === undefined && this.#setLead(lead));
  }

  get isKnown(): boolean {
    return this.lead !== undefined;
  }

  now(): number {
    return wallNow() + (this.lead ?? 0);
  }

  /** What the device's clock shows at a moment of the server's. */
  toDevice(moment: number): number {
    return moment - (this.lead ?? 0);
  }

  /** An answer tells its second. It was given between two moments of the device's clock. */
  readonly learn = (time: number, asked: number, answered: number): void => {
    const least = time - answered;
    const most = time + 1000 - asked;
    const { lead: known = 0 } = this;
    // Rather too little: who comes too early is sent away.
    const lead = known >= least && known <= most ? known : least;
    if (lead === this.lead) return;
    this.#setLead(lead);
    this.#leadApi.set(lead).catch((error) => console.warn("WARN: the server's time was not stored", error));
  };

  @action #setLead(lead: number): void {
    this.lead = lead;
  }
}
