import { computed } from 'mobx';
import { AppError } from '../../core/utils/AppError';
import { bind } from '../../core/utils/bind';
import { noop } from '../../core/utils/CallbackUtils';
import * as TimeFormatUtils from '../../core/utils/TimeFormatUtils';
import { NOW, secondsUntil } from '../../core/utils/TimerUtils';
import { LanguageTranslations } from '../../modules/locale/LanguageTranslations';
import * as TextUtils from '../../modules/locale/TextUtils';
import { EnergyData } from '../../modules/persistence/data/EnergyData';
import { KeptRecord } from '../../modules/persistence/KeptRecord';
import { StorageKey } from '../../modules/persistence/StorageKey';
import type { StorageProxy } from '../../modules/persistence/StorageProxy';
import { onAppState } from '../../platform/appState';
import { wallNow } from '../../platform/clock';

interface EnergyDependencies {
  readonly storage: Pick<StorageProxy, 'api'>;
  readonly showToast: (text: string) => void;
}

/** How long it takes until a free unit of energy returns, in ms: 17 hours. */
const FREE_UNIT_INTERVAL = 61_200_000;
const MAX_FREE = 3;
/** Users with this much energy are no longer offered more for watching ads or spinning the wheel. */
const MAX_FOR_ADS = 4000;

const NEW_USER: EnergyData = {
  countdownStarted: 0,
  freeEnergy: MAX_FREE,
  rewardedEnergy: 2,
  unlimitedEnergyExpire: 0,
};

/**
 * The user's energy, of which each offline game costs one unit. A few free units return with time, others
 * can be won. The user can also win a period in which games cost nothing.
 */
export class EnergyModel {
  readonly #dependencies: EnergyDependencies;
  readonly #record: KeptRecord<EnergyData>;

  constructor(dependencies: EnergyDependencies) {
    this.#dependencies = dependencies;
    this.#record = new KeptRecord(dependencies.storage.api(StorageKey.KEY_ENERGY, EnergyData), NEW_USER);
    bind(() => this.isOnCountdown && NOW.get(), this.#catchUp);
    onAppState((state) => state === 'active' && this.#catchUp());
  }

  get isEnergyDataLoaded(): boolean {
    return this.#record.isLoaded;
  }

  @computed get totalEnergy(): number {
    return total(this.#record.now);
  }

  /** Whether to show the time until the next free unit of energy. Users who have enough don't need it. */
  get isOnCountdown(): boolean {
    return this.totalEnergy < MAX_FREE;
  }

  get isAddAllowed(): boolean {
    return this.totalEnergy < MAX_FOR_ADS;
  }

  get isUnlimited(): boolean {
    return secondsUntil(this.#record.now.unlimitedEnergyExpire) > 0;
  }

  /** The time until the next free unit of energy, or an empty text if it isn't shown. */
  @computed get secondsLeft(): string {
    return this.isOnCountdown ? timeUntil(this.#record.now.countdownStarted + FREE_UNIT_INTERVAL) : '';
  }

  /** How long offline games will still cost nothing, or an empty text if they cost energy. */
  @computed get unlimitedSecondsLeft(): string {
    return timeUntil(this.#record.now.unlimitedEnergyExpire);
  }

  /** Rejects with 402 if the user can't afford a game. */
  readonly checkEnergy = async (): Promise<void> => {
    if (!this.isUnlimited && this.totalEnergy <= 0) throw notEnough();
  };

  /** Pays for a game, first with energy that was won. Rejects with 402 if the user can't afford it. */
  readonly consumeEnergy = async (): Promise<void> => {
    const isSpent = await this.#record.change(spend);
    if (isSpent) this.#dependencies.showToast(LanguageTranslations.TOAST_ENERGY_SPENT);
  };

  readonly rewardEnergy = async (amount: number): Promise<void> => {
    await this.#record.change((energy) => ({ ...energy, rewardedEnergy: energy.rewardedEnergy + amount }));
    const text = TextUtils.interpolate(LanguageTranslations.TOAST_ENERGY_ADDED, { amount });
    this.#dependencies.showToast(text);
  };

  /** Adds to the time for which games cost nothing. */
  readonly rewardUnlimitedEnergy = async (seconds: number): Promise<void> => {
    await this.#record.change((energy) => ({
      ...energy,
      unlimitedEnergyExpire: Math.max(energy.unlimitedEnergyExpire, wallNow()) + seconds * 1000,
    }));
  };

  readonly #catchUp = (): void => {
    // If the energy that has returned can't be stored, the next attempt follows a second later.
    this.#record.change(regenerate).catch(noop);
  };
}

const total = ({ freeEnergy, rewardedEnergy }: EnergyData): number => freeEnergy + rewardedEnergy;

const notEnough = (): AppError => new AppError(402, 'not enough energy');

/** Formats the time until a moment. The result is 0:00 during the last second, and then an empty text. */
function timeUntil(moment: number): string {
  const seconds = Math.ceil(secondsUntil(moment));
  return seconds > 0 ? TimeFormatUtils.HMS(seconds - 1) : '';
}

function spend(energy: EnergyData): EnergyData {
  const { freeEnergy, rewardedEnergy, unlimitedEnergyExpire, countdownStarted } = energy;
  if (unlimitedEnergyExpire > wallNow()) return energy;
  if (rewardedEnergy > 0) return { ...energy, rewardedEnergy: rewardedEnergy - 1 };
  if (freeEnergy <= 0) throw notEnough();
  return {
    ...energy,
    freeEnergy: freeEnergy - 1,
    countdownStarted: total(energy) < MAX_FREE ? countdownStarted : wallNow(),
  };
}

/** Adds the free units that have returned by now. Restarts the countdown if the clock was set back. */
function regenerate(energy: EnergyData): EnergyData {
  const { freeEnergy, countdownStarted } = energy;
  const now = wallNow();
  const intervals = Math.max(0, Math.floor((now - countdownStarted) / FREE_UNIT_INTERVAL));
  const added = Math.min(intervals, MAX_FREE - freeEnergy);
  if (added === 0 && countdownStarted <= now) return energy;
  return {
    ...energy,
    freeEnergy: freeEnergy + added,
    countdownStarted: Math.min(countdownStarted + added * FREE_UNIT_INTERVAL, now),
  };
}
