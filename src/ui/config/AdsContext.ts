import { LanguageTranslations } from '../../modules/locale/LanguageTranslations';
import type { StorageProxy } from '../../modules/persistence/StorageProxy';
import { once } from '../../modules/utils/once';
import type { AdService } from '../../platform/ads';
import { AdsAnalyticsModel } from '../ads/AdsAnalyticsModel';
import { AdsModel } from '../ads/AdsModel';
import type { AndroidBackButtonContext } from './AndroidBackButtonContext';
import type { OverlayContext } from './OverlayContext';
import type { ToastContext } from './ToastContext';

interface AdsContextDependencies {
  readonly ads: AdService;
  readonly isConnected: boolean;
  readonly storage: Pick<StorageProxy, 'api'>;
  readonly getAdsKeywords: () => Promise<readonly string[]>;
  readonly showToast: ToastContext['simpleToast'];
  readonly alert: OverlayContext['alert'];
  readonly onBackButton: AndroidBackButtonContext['onBackButton'];
}

const texts = LanguageTranslations;

/** Advertisements that users can watch to earn a reward. */
export class AdsContext {
  readonly dependencies: AdsContextDependencies;

  constructor(dependencies: AdsContextDependencies) {
    this.dependencies = dependencies;
    const { model } = this;
    const onBack = () => {
      model.close();
      return model.isAdsShowing;
    };
    dependencies.onBackButton(onBack, false, () => Number(model.isAdsShowing));
  }

  @once get analyticsModel(): AdsAnalyticsModel {
    return new AdsAnalyticsModel(this.dependencies);
  }

  @once get model(): AdsModel {
    const { dependencies, analyticsModel } = this;
    const { ads, getAdsKeywords, showToast } = dependencies;
    return new AdsModel({
      ads,
      getAdsKeywords,
      showToast,
      onAdsProblem: this.#tellProblem,
      analytics: analyticsModel.analytics,
      get adsData() {
        return analyticsModel.adsData;
      },
    });
  }

  /** Shows an advertisement. `undefined` while there is no connection. */
  get requestAds(): AdsModel['requestAds'] | undefined {
    return this.dependencies.isConnected ? this.model.requestAds : undefined;
  }

  readonly #tellProblem = (): void =>
    this.dependencies.alert({
      title: texts.ALERT_REWARDS_ADS_ERROR_HEADER,
      text: texts.ALERT_REWARDS_ADS_ERROR_TEXT,
      cancelButton: { label: texts.BUTTON_CLOSE },
    });
}
