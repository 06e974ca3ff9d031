import { observableRef, runInAction } from 'mobx';
import { AppError } from '../../core/utils/AppError';
import { delay, withTimeout } from '../../core/utils/PromiseUtils';
import { LanguageTranslations, type TextKey } from '../../modules/locale/LanguageTranslations';
import { AdsAnalyticsData } from '../../modules/persistence/data/AdsAnalyticsData';
import type { AdService } from '../../platform/ads';
import { deviceId } from '../../platform/deviceInfo';
import { throbberHide, throbberShow } from '../utils/ThrobberUtils';
import type { AdsAnalyticsModel } from './AdsAnalyticsModel';

interface AdsDependencies extends Pick<AdsAnalyticsModel, 'adsData' | 'analytics'> {
  readonly ads: AdService;
  /** Loads keywords for choosing suitable advertisements. */
  readonly getAdsKeywords: () => Promise<readonly string[]>;
  readonly showToast: (text: string) => void;
  readonly onAdsProblem: () => void;
}

/** How long to wait for the keywords before showing an advertisement without them, in ms. */
const KEYWORDS_TIME = 5000;
/** Pause between the end of an advertisement and the reward, in ms, so that the user sees the reward. */
const REWARD_DELAY = 400;

const NO_CONSENT = 451;
const CLOSED = 405;
const FAILED = 503;

/** Shows advertisements that earn the user a reward. If the user gets none, tells them why. */
export class AdsModel {
  readonly #dependencies: AdsDependencies;
  #keywords: Promise<readonly string[]> | undefined;
  /** Closes the current advertisement, even if it is still loading. `undefined` if there is none. */
  @observableRef private accessor showing: AbortController | undefined;

  constructor(dependencies: AdsDependencies) {
    this.#dependencies = dependencies;
  }

  get isAdsShowing(): boolean {
    return this.showing !== undefined;
  }

  readonly close = (): void => this.showing?.abort();

  /** Shows an advertisement. Rejects if the user gets no reward, after telling them why. */
  readonly requestAds = async (unit: string): Promise<void> => {
    const showing = new AbortController();
    runInAction(() => {
      this.showing = showing;
    });
    throbberShow();
    try {
      await this.#resolveConsent();
      await this.#show(unit, showing.signal);
    } catch (error) {
      this.#tellFailure(error as AppError);
      throw error;
    } finally {
      throbberHide();
      runInAction(() => {
        this.showing = undefined;
      });
    }
    await delay(REWARD_DELAY);
  };

  async #resolveConsent(): Promise<void> {
    const consent = await this.#dependencies.ads.askConsent();
    if (consent === 'REFUSED') throw new AppError(NO_CONSENT, 'consent rejected');
  }

  async #show(unit: string, signal: AbortSignal): Promise<void> {
    const { ads, adsData, analytics } = this.#dependencies;
    const keywords = await this.#getKeywords();
    const request = { unit, keywords, userId: deviceId(), customData: verification(adsData) };
    const onShow = () => {
      throbberHide();
      analytics({ type: 'AS_SHOW' });
    };
    const options = { closeLabel: LanguageTranslations.BUTTON_CLOSE, onShow, signal };
    let isRewarded = false;
    analytics({ type: 'AS_LOAD' });
    try {
      isRewarded = await ads.show(request, options);
    } catch (error) {
      // If the user pressed Back while the advertisement was loading, it counts as closed by the user and not
      // as failed.
      if (!signal.aborted) throw new AppError(FAILED, String(error), error);
    } finally {
      analytics({ type: 'AS_FINISH', isRewarded, unit });
    }
    if (!isRewarded) throw new AppError(CLOSED, 'user closed');
  }

  /** Loads the keywords when they are first needed. Without them, any advertisement may be shown. */
  #getKeywords(): Promise<readonly string[]> {
    const { getAdsKeywords } = this.#dependencies;
    this.#keywords ??= withTimeout(getAdsKeywords(), KEYWORDS_TIME).catch(() => []);
    return this.#keywords;
  }

  #tellFailure({ code }: AppError): void {
    const { onAdsProblem, showToast } = this.#dependencies;
    if (code === FAILED) onAdsProblem();
    else showToast(LanguageTranslations[failures[code] ?? 'TOAST_ADS_UNKNOWN_ERROR']);
  }
}

const failures: Readonly<Record<number, TextKey>> = {
  [CLOSED]: 'TOAST_ADS_USER_ERROR',
  [NO_CONSENT]: 'TOAST_ADS_CONSENT_ERROR',
};

/** Encodes the counts for the server of the advertisements, which can use them to check a reward. */
const verification = (data: AdsAnalyticsData): string =>
  btoa(AdsAnalyticsData.write(data)).replaceAll('=', '');
