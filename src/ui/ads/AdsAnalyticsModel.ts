import { noop } from '../../core/utils/CallbackUtils';
import { AdsAnalyticsData } from '../../modules/persistence/data/AdsAnalyticsData';
import { KeptRecord } from '../../modules/persistence/KeptRecord';
import { StorageKey } from '../../modules/persistence/StorageKey';
import type { StorageProxy } from '../../modules/persistence/StorageProxy';
import { logEvent } from '../../platform/eventLog';
import { ENERGY_AD_UNIT_ID } from './AdUnit';

/** A step in showing an advertisement. */
export type AnalyticsStep =
  | { readonly type: 'AS_LOAD' | 'AS_SHOW' }
  | { readonly type: 'AS_FINISH'; readonly isRewarded: boolean; readonly unit: string };

/** The counts of a user who has not watched any advertisements. */
export const NO_ADS: AdsAnalyticsData = {
  energySessionMax: 0,
  energyTotal: 0,
  energyWastedTotal: 0,
  numAdsUsed: 0,
  wheelSessionMax: 0,
  wheelTotal: 0,
  wheelWastedTotal: 0,
};

/** Counts the advertisements that earned a reward, and those that were closed or failed before that. */
export class AdsAnalyticsModel {
  readonly #record: KeptRecord<AdsAnalyticsData>;
  /** How many advertisements earned each kind of reward since the app was started. */
  readonly #session = { energy: 0, wheel: 0 };

  constructor({ storage }: { readonly storage: Pick<StorageProxy, 'api'> }) {
    this.#record = new KeptRecord(storage.api(StorageKey.KEY_ADS_ANALYTICS, AdsAnalyticsData), NO_ADS);
  }

  get adsData(): AdsAnalyticsData {
    return this.#record.now;
  }

  readonly analytics = (step: AnalyticsStep): void => {
    logEvent(eventOf(step), {});
    if (step.type !== 'AS_FINISH') return;
    const kind = step.unit === ENERGY_AD_UNIT_ID ? 'energy' : 'wheel';
    const change = step.isRewarded ? this.#reward(kind) : waste(kind);
    this.#record.change((data) => ({ ...data, ...change(data) })).catch(noop);
  };

  #reward(kind: 'energy' | 'wheel') {
    const session = this.#session;
    const isFirst = session.energy + session.wheel === 0;
    const inSession = ++session[kind];
    const [total, most] = [`${kind}Total`, `${kind}SessionMax`] as const;
    return (data: AdsAnalyticsData): Partial<AdsAnalyticsData> => ({
      [total]: data[total] + 1,
      [most]: Math.max(data[most], inSession),
      numAdsUsed: data.numAdsUsed + Number(isFirst),
    });
  }
}

function waste(kind: 'energy' | 'wheel') {
  const total = `${kind}WastedTotal` as const;
  return (data: AdsAnalyticsData): Partial<AdsAnalyticsData> => ({ [total]: data[total] + 1 });
}

function eventOf(step: AnalyticsStep): string {
  if (step.type === 'AS_FINISH') return step.isRewarded ? 'ads_finish_rewarded' : 'ads_finish_wasted';
  return step.type === 'AS_LOAD' ? 'ads_load' : 'ads_show';
}
