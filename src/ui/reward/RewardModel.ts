import { computed, observableRef, runInAction } from 'mobx';
import { bind } from '../../core/utils/bind';
import { noop } from '../../core/utils/CallbackUtils';
import { secondsUntil } from '../../core/utils/TimerUtils';
import { RewardData } from '../../modules/persistence/data/RewardData';
import { KeptRecord } from '../../modules/persistence/KeptRecord';
import { StorageKey } from '../../modules/persistence/StorageKey';
import type { StorageProxy } from '../../modules/persistence/StorageProxy';
import { monotonicNow, wallNow } from '../../platform/clock';
import type { EnergyModel } from '../energy/EnergyModel';
import type { RewardEntry } from './RewardItem';

interface RewardDependencies extends Pick<EnergyModel, 'rewardEnergy' | 'rewardUnlimitedEnergy'> {
  readonly storage: Pick<StorageProxy, 'api'>;
}

const NO_PRIZES: RewardData = { list: [], valid: 0 };
/** Maximum time by which a spin postpones the expiry of the prizes, in ms. */
const MAX_PAUSE = 40_000;

/**
 * Gives the user the prizes of the wheel, and knows whether the next spin is free. It costs an advertisement
 * if the stored list of recent prizes contains two or more. But a new list expires at once, so normally every
 * spin is free.
 */
export class RewardModel {
  readonly #dependencies: RewardDependencies;
  readonly #record: KeptRecord<RewardData>;
  /**
   * Set while a spin pauses the expiry of the prizes. `since` is when the spin began, and `left` is the time
   * until the expiry, in ms.
   */
  @observableRef private accessor pause: { readonly since: number; readonly left: number } | undefined;
  /** How long the last spin took, in ms. */
  #pauseTime = 0;

  constructor(dependencies: RewardDependencies) {
    this.#dependencies = dependencies;
    this.#record = new KeptRecord(dependencies.storage.api(StorageKey.KEY_REWARD, RewardData), NO_PRIZES);
    bind(
      () => this.#record.now.list.length > 0 && this.listExpires === 0,
      (isOver) => {
        // If the expired prizes can't be deleted now, the next start of the app tries again.
        if (isOver) this.#record.change((data) => (data.valid > wallNow() ? data : NO_PRIZES)).catch(noop);
      },
    );
  }

  /** How long it takes until the list of prizes expires, in ms. */
  @computed get listExpires(): number {
    return this.pause?.left ?? secondsUntil(this.#record.now.valid) * 1000;
  }

  get rewardsListLength(): number {
    return this.listExpires > 0 ? this.#record.now.list.length : 0;
  }

  get isFreeSpin(): boolean {
    return this.rewardsListLength <= 1;
  }

  /** Call this when a spin begins and when it ends, so that the prizes don't expire during the spin. */
  readonly primeReward = (isStart: boolean): void => {
    const { pause, listExpires: left } = this;
    this.#pauseTime = pause ? monotonicNow() - pause.since : 0;
    runInAction(() => {
      this.pause = isStart && left > 0 ? { since: monotonicNow(), left } : undefined;
    });
  };

  /** Gives the user a prize. If it can't be stored, the user doesn't get it and the promise rejects. */
  readonly appendReward = async (entry: RewardEntry): Promise<void> => {
    const pause = Math.min(this.#pauseTime, MAX_PAUSE);
    await this.#record.change(({ list, valid }) => {
      const now = wallNow();
      const isRunning = valid + pause > now;
      return isRunning ? { list: [...list, entry], valid: valid + pause } : { list: [entry], valid: now };
    });
    const { rewardEnergy, rewardUnlimitedEnergy } = this.#dependencies;
    const { value } = entry;
    await (value.type === 'ENERGY' ? rewardEnergy(value.val) : rewardUnlimitedEnergy(value.hours));
  };
}
