import { action, computed, observableRef } from 'mobx';
import { float } from '../../common/json/kinds';
import { NOW } from '../../core/utils/TimerUtils';
import { readPatiently } from '../../modules/persistence/readPatiently';
import type { StorageApi } from '../../modules/persistence/StorageApi';
import { StorageKey } from '../../modules/persistence/StorageKey';
import type { StorageProxy } from '../../modules/persistence/StorageProxy';
import { monotonicNow, wallNow } from '../../platform/clock';

/** The data server's time, which its answers tell: a device's clock may be an hour off, or a day. */
export class ServerClock {
  readonly #leadApi: StorageApi<number>;
  /** By how many ms the server was ahead of the device when it last answered; nothing until what is stored has been read. */
  @observableRef private accessor lastLead: number | undefined;
  /** What the device's clock showed then, less the monotonic one. Of an earlier run nobody knows. */
  #offset = Number.NEGATIVE_INFINITY;

  constructor({ api }: Pick<StorageProxy, 'api'>) {
    this.#leadApi = api(StorageKey.KEY_SERVER_CLOCK, float);
    void readPatiently(this.#leadApi)
      .catch(() => 0)
      .then((lead) => this.lastLead === undefined && this.#setLead(lead));
  }

  get isKnown(): boolean {
    return this.lastLead !== undefined;
  }

  /**
   * By how many ms it is ahead now: the device's clock may have been set back since. One that was set forward cannot be
   * told from a device that has slept.
   */
  @computed private get lead(): number {
    NOW.get();
    const setBack = this.#offset - (wallNow() - monotonicNow());
    return (this.lastLead ?? 0) + Math.max(0, Math.round(setBack / 1000)) * 1000;
  }

  now(): number {
    return wallNow() + this.lead;
  }

  /** What the device's clock shows at a moment of the server's. */
  toDevice(moment: number): number {
    return moment - this.lead;
  }

  /** An answer tells its second. It was given between two moments of the device's clock. */
  readonly learn = (time: number, asked: number, answered: number): void => {
    const least = time - answered;
    const most = time + 1000 - asked;
    const { lead: known } = this;
    // Rather too little: who comes too early is sent away.
    const lead = known >= least && known <= most ? known : least;
    this.#offset = answered - monotonicNow();
    if (lead === this.lastLead) return;
    this.#setLead(lead);
    this.#leadApi.set(lead).catch((error) => console.warn("WARN: could not store the server's time", error));
  };

  @action #setLead(lead: number): void {
    this.lastLead = lead;
  }
}
