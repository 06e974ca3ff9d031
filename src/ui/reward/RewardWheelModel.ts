import { observableRef, runInAction, when } from 'mobx';
import { LanguageTranslations } from '../../modules/locale/LanguageTranslations';
import { random } from '../../platform/random';
import { type RewardItem, rewardConfig, sumChances } from './RewardItem';
import type { RewardModel } from './RewardModel';

interface RewardWheelDependencies extends Pick<RewardModel, 'isFreeSpin' | 'primeReward' | 'appendReward'> {
  /**
   * Shows an advertisement that earns the user a spin. Rejects if it doesn't, after telling them why.
   * `undefined` if no advertisements are available.
   */
  readonly requestAds: (() => Promise<void>) | undefined;
  readonly showToast: (text: string) => void;
}

/** The wheel of fortune: whether the user may spin it, which prize it gives, and whether it is spinning. */
export class RewardWheelModel {
  readonly #dependencies: RewardWheelDependencies;
  /** The prize of the current spin, until the user has received it. */
  @observableRef accessor primedFor: RewardItem | undefined;
  /** Whether the prize is being shown. */
  @observableRef accessor isAnimationInProgress = false;

  constructor(dependencies: RewardWheelDependencies) {
    this.#dependencies = dependencies;
  }

  get isSpinning(): boolean {
    return this.primedFor !== undefined;
  }

  get isFreeSpin(): boolean {
    return this.#dependencies.isFreeSpin;
  }

  /** Whether the user can get a spin by watching an advertisement. */
  get hasAds(): boolean {
    return this.#dependencies.requestAds !== undefined;
  }

  get canSpin(): boolean {
    return !this.isSpinning && (this.isFreeSpin || this.hasAds);
  }

  /** Call this when the wheel appears. If the spin is free, it starts by itself. */
  readonly onMounted = (): void => {
    if (this.isFreeSpin) void this.onSpin();
  };

  readonly onSpin = async (): Promise<void> => {
    const { isFreeSpin, requestAds, primeReward } = this.#dependencies;
    if (!this.canSpin) return;
    primeReward(true);
    try {
      if (!isFreeSpin) await requestAds?.();
    } catch {
      primeReward(false);
      return;
    }
    runInAction(() => {
      this.primedFor = rollItem();
    });
  };

  /** Call this when the wheel has stopped. Shows the prize and then gives it to the user. */
  readonly onSpinComplete = async (): Promise<void> => {
    const { primeReward, appendReward, showToast } = this.#dependencies;
    this.setAnimation(true);
    await when(() => !this.isAnimationInProgress);
    primeReward(false);
    try {
      if (this.primedFor) await appendReward(this.primedFor.type);
    } catch (error) {
      console.warn('WARN: could not store the prize', error);
      showToast(LanguageTranslations.TOAST_REWARD_FAILED);
    }
    runInAction(() => {
      this.primedFor = undefined;
    });
  };

  readonly setAnimation = (isInProgress: boolean): void =>
    runInAction(() => {
      this.isAnimationInProgress = isInProgress;
    });
}

/** Chooses a prize at random, according to the chances. */
export function rollItem(): RewardItem {
  let rest = random() * sumChances;
  return rewardConfig.find(({ chance }) => (rest -= chance) <= 0)!;
}
