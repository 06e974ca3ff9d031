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
/** So much of a spin does not count against the prizes that are running, in ms. */
const MAX_PAUSE = 40_000;

/** The prizes won lately. Some may run for a time; while two do, a further spin is not free. */
export class RewardModel {
  readonly #dependencies: RewardDependencies;
  readonly #record: KeptRecord<RewardData>;
  /** During a spin the time of the prizes stands still. */
  @observableRef private accessor pause: { readonly since: number; readonly left: number } | undefined;
  /** How long the last spin took, in ms. */
  #pauseTime = 0;

  constructor(dependencies: RewardDependencies) {
    this.#dependencies = dependencies;
    this.#record = new KeptRecord(dependencies.storage.api(StorageKey.KEY_REWARD, RewardData), NO_PRIZES);
    bind(
      () => this.#record.now.list.length > 0 && this.listExpires === 0,
      (isOver) => {
        // Where the store refuses, the next start tries again.
        if (isOver) this.#record.change((data) => (data.valid > wallNow() ? data : NO_PRIZES)).catch(noop);
      },
    );
  }

  /** For how long the prizes still run, in ms. */
  @computed get listExpires(): number {
    return this.pause?.left ?? secondsUntil(this.#record.now.valid) * 1000;
  }

  get rewardsListLength(): number {
    return this.listExpires > 0 ? this.#record.now.list.length : 0;
  }

  get isFreeSpin(): boolean {
    return this.rewardsListLength <= 1;
  }

  /** Tells when a spin begins and ends. */
  readonly primeReward = (isStart: boolean): void => {
    const { pause, listExpires: left } = this;
    this.#pauseTime = pause ? monotonicNow() - pause.since : 0;
    runInAction(() => {
      this.pause = isStart && left > 0 ? { since: monotonicNow(), left } : undefined;
    });
  };

  /** Fails when the prize cannot be kept; then the user has not got it. */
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
