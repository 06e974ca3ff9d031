import { observableRef, runInAction, when } from 'mobx';
import { LanguageTranslations } from '../../modules/locale/LanguageTranslations';
import { random } from '../../platform/random';
import { type RewardItem, rewardConfig, sumChances } from './RewardItem';
import type { RewardModel } from './RewardModel';

interface RewardWheelDependencies extends Pick<RewardModel, 'isFreeSpin' | 'primeReward' | 'appendReward'> {
  /** Fails when the user has not earned a spin, and has told him why. Absent while no advertisement can be had. */
  readonly requestAds: (() => Promise<void>) | undefined;
  readonly showToast: (text: string) => void;
}

/** A spin of the wheel: who may have one, what it brings, and how far it is. */
export class RewardWheelModel {
  readonly #dependencies: RewardWheelDependencies;
  /** The prize of the spin in progress, until it is kept. */
  @observableRef accessor primedFor: RewardItem | undefined;
  /** The prize is being shown. */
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

  /** A spin can be had for an advertisement. */
  get hasAds(): boolean {
    return this.#dependencies.requestAds !== undefined;
  }

  get canSpin(): boolean {
    return !this.isSpinning && (this.isFreeSpin || this.hasAds);
  }

  /** Who comes to the wheel for a free spin need not ask for it. */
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

  /** The wheel has come to rest: shows the prize, and keeps it. */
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

/** Draws by weight: the bounds of an item's share belong to it. */
export function rollItem(): RewardItem {
  let rest = random() * sumChances;
  return rewardConfig.find(({ chance }) => (rest -= chance) <= 0)!;
}
