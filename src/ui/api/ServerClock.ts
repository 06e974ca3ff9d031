import { action, computed, observableRef } from 'mobx';
import { float } from '../../common/json/kinds';
import { NOW } from '../../core/utils/TimerUtils';
import { readPatiently } from '../../modules/persistence/readPatiently';
import type { StorageApi } from '../../modules/persistence/StorageApi';
import { StorageKey } from '../../modules/persistence/StorageKey';
import type { StorageProxy } from '../../modules/persistence/StorageProxy';
import { monotonicNow, wallNow } from '../../platform/clock';

/**
 * Converts between the server's time and the time on this device, whose clock may be wrong by hours or days.
 *
 * Each answer of the data server contains its time. From that, this class computes the _lead_: by how many ms
 * the server's clock is ahead of the device's. It is stored, so that it is known after a start without a
 * connection.
 */
export class ServerClock {
  readonly #leadApi: StorageApi<number>;
  /**
   * By how many ms the server's clock was ahead of the device's when the server last answered. `undefined`
   * until the stored value has been loaded or the server has answered.
   */
  @observableRef private accessor lastLead: number | undefined;
  /**
   * How many ms the device's clock was ahead of the monotonic clock when the server last answered.
   * `-Infinity` before the first answer.
   */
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
   * By how many ms the server's clock is ahead of the device's now. This is corrected if the device's clock
   * has been set back since the last answer of the server. A clock that was set forward is ignored, because
   * it looks the same as a device that has slept.
   */
  @computed private get lead(): number {
    NOW.get();
    const setBack = this.#offset - (wallNow() - monotonicNow());
    return (this.lastLead ?? 0) + Math.max(0, Math.round(setBack / 1000)) * 1000;
  }

  now(): number {
    return wallNow() + this.lead;
  }

  /** Converts a moment on the server's clock to the device's clock. Both are in ms since 1970. */
  toDevice(moment: number): number {
    return moment - this.lead;
  }

  /**
   * Updates how far the server's clock is ahead, from an answer of the server. `time` is the server's time in
   * ms, rounded down to a whole second. `asked` and `answered` are the device's times before the request and
   * after the answer. The result isn't exact: from these times, only its limits are known.
   */
  readonly learn = (time: number, asked: number, answered: number): void => {
    const least = time - answered;
    const most = time + 1000 - asked;
    const { lead: known } = this;
    // Keeps the known lead if it is still possible. Otherwise, takes the smallest possible one: with a larger
    // one, the app might believe that a moment has come before the server does.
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
