import type { ReactNode } from 'react';
import type { AppError } from '../../core/utils/AppError';
import { LanguageTranslations } from '../../modules/locale/LanguageTranslations';
import * as TextUtils from '../../modules/locale/TextUtils';
import type { StorageProxy } from '../../modules/persistence/StorageProxy';
import { once } from '../../modules/utils/once';
import { logEvent } from '../../platform/eventLog';
import type { AdsModel } from '../ads/AdsModel';
import { ENERGY_AD_UNIT_ID } from '../ads/AdUnit';
import { EnergyAlertView, type EnergyOffer } from '../energy/EnergyAlertView';
import { EnergyModel } from '../energy/EnergyModel';
import { EnergyView } from '../energy/EnergyView';
import type { OverlayContext } from './OverlayContext';
import type { ToastContext } from './ToastContext';

interface EnergyContextDependencies {
  readonly storage: Pick<StorageProxy, 'api'>;
  readonly showToast: ToastContext['simpleToast'];
  readonly alert: OverlayContext['alert'];
  readonly dismissOverlay: OverlayContext['dismiss'];
  /** Shows an advertisement. `undefined` if none is available. */
  readonly requestAds: AdsModel['requestAds'] | undefined;
  /** Starts a free spin of the wheel of fortune. `undefined` if that isn't possible now. */
  readonly spinWheel: (() => void) | undefined;
}

const texts = LanguageTranslations;
const NO_ENERGY = 402;

/** The energy that offline games cost. Tells users who have none left how to get more. */
export class EnergyContext {
  readonly dependencies: EnergyContextDependencies;
  #requestsPerSession = 0;

  constructor(dependencies: EnergyContextDependencies) {
    this.dependencies = dependencies;
  }

  @once get model(): EnergyModel {
    return new EnergyModel(this.dependencies);
  }

  @once get energyView(): ReactNode {
    return <EnergyView energy={this.model} requestEnergy={this.requestEnergy} />;
  }

  /** Tells the user if there is no energy left, and then rejects with code 402. */
  readonly checkEnergy = (): Promise<void> => this.#explainIfEmpty(this.model.checkEnergy());

  readonly consumeEnergy = async (): Promise<void> => {
    await this.#explainIfEmpty(this.model.consumeEnergy());
    log('energy_consume', this.model.totalEnergy);
  };

  /** Adds energy that the user has won. If it can't be saved, tells the user instead. */
  readonly rewardEnergy = async (units: number): Promise<void> => {
    const tellFailure = () => this.dependencies.showToast(texts.TOAST_REWARD_FAILED);
    await this.model.rewardEnergy(units).catch(tellFailure);
  };

  readonly requestEnergy = (): void => {
    log('energy_request', this.model.totalEnergy);
    this.#explain();
  };

  /**
   * How the user can get more energy now: by watching an advertisement or, if there are none, with a free
   * spin of the wheel of fortune. `undefined` if neither is possible, or if they have more than enough.
   */
  get offer(): EnergyOffer | undefined {
    const { requestAds, spinWheel } = this.dependencies;
    if (!this.model.isAddAllowed) return undefined;
    if (requestAds) {
      return {
        caption: 'ALERT_ENERGY_REWARD_CAPTION',
        button: 'ALERT_ENERGY_REWARD',
        onPress: () => void this.#earnEnergy(requestAds),
      };
    }
    return (
      spinWheel && {
        caption: 'ALERT_ENERGY_WHEEL_CAPTION',
        button: 'BUTTON_SPIN_FREE',
        onPress: () => {
          this.dependencies.dismissOverlay();
          spinWheel();
        },
      }
    );
  }

  async #earnEnergy(requestAds: AdsModel['requestAds']): Promise<void> {
    this.dependencies.dismissOverlay();
    try {
      await requestAds(ENERGY_AD_UNIT_ID);
    } catch {
      // `requestAds` has already told the user why there is no reward.
      return;
    }
    await this.rewardEnergy(1);
  }

  async #explainIfEmpty(operation: Promise<void>): Promise<void> {
    try {
      await operation;
    } catch (error) {
      if ((error as AppError).code === NO_ENERGY) {
        log('energy_not_enough', ++this.#requestsPerSession);
        this.#explain();
      }
      throw error;
    }
  }

  #explain(): void {
    const { model } = this;
    this.dependencies.alert({
      get title() {
        const { secondsLeft: seconds, isUnlimited } = model;
        if (!seconds || isUnlimited) return texts.ALERT_ENERGY_HEADER_NO_WAIT;
        return TextUtils.interpolate(texts.ALERT_ENERGY_HEADER_WAIT, { seconds });
      },
      component: <EnergyAlertView source={this} />,
      cancelButton: { label: texts.BUTTON_CLOSE },
    });
  }
}

const log = (content_type: string, item: number): void =>
  logEvent('select_content', { content_type, item_id: String(item) });
