import { beforeEach, expect, test, vi } from 'vitest';
import { MemoryStore } from '../../../tests/support/MemoryStore';
import { LanguageTranslations } from '../../modules/locale/LanguageTranslations';
import type { AdService } from '../../platform/ads';
import { AdsAnalyticsModel, NO_ADS } from './AdsAnalyticsModel';
import { AdsModel } from './AdsModel';
import { ENERGY_AD_UNIT_ID, WHEEL_AD_UNIT_ID } from './AdUnit';

const KEY = 'dravik:ads_analytics';
let store: MemoryStore;
let told: string[];
const show = vi.fn<AdService['show']>();

beforeEach(() => {
  vi.useFakeTimers();
  store = new MemoryStore();
  told = [];
  show.mockReset();
});

function open(consent: Awaited<ReturnType<AdService['askConsent']>> = 'NOT_REQUIRED') {
  const counters = new AdsAnalyticsModel({ storage: store.open() });
  const ads = new AdsModel({
    ads: { askConsent: async () => consent, show },
    getAdsKeywords: () => new Promise(() => {}),
    showToast: (text) => void told.push(text),
    onAdsProblem: () => void told.push('problem'),
    analytics: counters.analytics,
    get adsData() {
      return counters.adsData;
    },
  });
  /**
   * Requests an advertisement. Returns 200 if the user has earned the reward, and otherwise the error code.
   */
  const watch = async (unit = ENERGY_AD_UNIT_ID): Promise<number> => {
    const outcome = ads.requestAds(unit).then(
      () => 200,
      ({ code }) => code,
    );
    await vi.advanceTimersByTimeAsync(6000);
    return outcome;
  };
  return { ads, watch };
}

test('rewards ads watched to the end, and sends the earlier counts along with each request', async () => {
  const { watch } = open();
  show.mockResolvedValue(true);
  expect([await watch(), await watch(), await watch(WHEEL_AD_UNIT_ID), told]).toEqual([200, 200, 200, []]);
  const [first, , third] = show.mock.calls.map(([request]) => request);
  expect(first).toMatchObject({ unit: ENERGY_AD_UNIT_ID, keywords: [] });
  expect([first!.customData, third!.customData].map((data) => JSON.parse(atob(data)))).toEqual([
    NO_ADS,
    { ...NO_ADS, energyTotal: 2, energySessionMax: 2, numAdsUsed: 1 },
  ]);
  const after = {
    ...NO_ADS,
    energyTotal: 2,
    energySessionMax: 2,
    numAdsUsed: 1,
    wheelTotal: 1,
    wheelSessionMax: 1,
  };
  expect(store.read(KEY)).toEqual(after);

  // After a restart of the app, the counts of watched advertisements continue where they were.
  expect(await open().watch()).toBe(200);
  expect(store.read(KEY)).toEqual({ ...after, energyTotal: 3, numAdsUsed: 2 });
});

test.each<[string, () => void, number, string, number]>([
  ['closed early', () => show.mockResolvedValue(false), 405, LanguageTranslations.TOAST_ADS_USER_ERROR, 1],
  ['unavailable', () => show.mockRejectedValue(new Error('404')), 503, 'problem', 1],
])('an ad that was %s earns nothing, and the user is told why', async (_, prepare, code, text, wasted) => {
  prepare();
  const { ads, watch } = open();
  expect([await watch(), told, ads.isAdsShowing]).toEqual([code, [text], false]);
  expect(store.read(KEY)).toEqual({ ...NO_ADS, energyWastedTotal: wasted });
});

test('loads no ads without consent', async () => {
  expect([await open('REFUSED').watch(), told]).toEqual([
    451,
    [LanguageTranslations.TOAST_ADS_CONSENT_ERROR],
  ]);
  expect(show).not.toHaveBeenCalled();
});
