/*
 * Connects the wheel of fortune with the rest of the app: its screen, its icon, its rewards and
 * its advertisements. A RewardModel holds the rewards, and a RewardWheelModel runs the wheel and
 * reaches the rewards only through a few functions given to it here. The constructor registers the
 * screen under 'WOF', and the icon and `spinWheel` use the same two models, so that all of them
 * show one state. Two of the functions between the models also write to the event log.
 */
import type { ReactNode } from 'react';
import { LanguageTranslations } from '../../modules/locale/LanguageTranslations';
import type { StorageProxy } from '../../modules/persistence/StorageProxy';
import { join } from '../../modules/utils/join';
import { once } from '../../modules/utils/once';
import { pick } from '../../modules/utils/pick';
import { logEvent } from '../../platform/eventLog';
import type { AdsModel } from '../ads/AdsModel';
import { WHEEL_AD_UNIT_ID } from '../ads/AdUnit';
import type { DisplayModel } from '../display/DisplayModel';
import type { EnergyModel } from '../energy/EnergyModel';
import type { HomeReward } from '../home/HomeFeatures';
import { RewardChancesView } from '../reward/RewardChancesView';
import { RewardIcon } from '../reward/RewardIcon';
import type { RewardEntry } from '../reward/RewardItem';
import { RewardModel } from '../reward/RewardModel';
import { RewardWheelModel } from '../reward/RewardWheelModel';
import { RewardWheelScreen } from '../reward/RewardWheelScreen';
import type { NavigationContext } from './NavigationContext';
import type { OverlayContext } from './OverlayContext';
import type { ToastContext } from './ToastContext';

interface RewardContextDependencies
  extends Pick<NavigationContext, 'currentScreen' | 'registerComponent' | 'navigateTo' | 'popScreen'>,
    Pick<EnergyModel, 'rewardEnergy' | 'rewardUnlimitedEnergy'> {
  readonly storage: Pick<StorageProxy, 'api'>;
  readonly displayModel: DisplayModel;
  readonly alert: OverlayContext['alert'];
  readonly showToast: ToastContext['simpleToast'];
  readonly energyView: ReactNode;
  /** Shows an advertisement. `undefined` if none is available. */
  readonly requestAds: AdsModel['requestAds'] | undefined;
}

const texts = LanguageTranslations;

/** The wheel of fortune, and the icon that opens it. */
export class RewardContext implements HomeReward {
  readonly dependencies: RewardContextDependencies;

  constructor(dependencies: RewardContextDependencies) {
    // Must come before the registration. The getters for both models are used there and read
    // `this.dependencies`.
    this.dependencies = dependencies;
    dependencies.registerComponent(
      'WOF',
      <RewardWheelScreen
        display={dependencies.displayModel}
        reward={this.model}
        wheel={this.wheelModel}
        energyView={dependencies.energyView}
        onBack={() => void dependencies.popScreen()}
        onInfo={this.showInfo}
      />,
    );
  }

  @once get model(): RewardModel {
    return new RewardModel(this.dependencies);
  }

  @once get wheelModel(): RewardWheelModel {
    const { model, dependencies } = this;
    // What the wheel model may use. Two of these functions log an event and then pass the call on
    // to the reward model.
    const own = {
      get requestAds() {
        // Looked up at each access, because an advertisement may become available or run out.
        // Without one the result is undefined, and otherwise it is a function with the wheel's ad
        // unit already filled in.
        const { requestAds } = dependencies;
        return requestAds && (() => requestAds(WHEEL_AD_UNIT_ID));
      },
      primeReward: (isStart: boolean) => {
        // Logs the length of the list as it is before the reward model prepares the reward. After
        // that call the number could be a different one.
        log('reward_prime', String(model.rewardsListLength));
        model.primeReward(isStart);
      },
      appendReward: (entry: RewardEntry) => {
        log('reward_append', entry.id);
        // The result must be returned, because the wheel model receives it in place of the reward
        // model's own answer.
        return model.appendReward(entry);
      },
      showToast: dependencies.showToast,
    };
    // Of the reward model only `isFreeSpin` is passed on directly. Everything else goes through
    // the functions above, so their logging can't be bypassed.
    return new RewardWheelModel(join(own, pick(model, 'isFreeSpin')));
  }

  /**
   * Uses the same models as the registered screen. With models of its own, the icon wouldn't
   * notice a spin that was started there.
   */
  @once get rewardIcon(): ReactNode {
    return <RewardIcon reward={this.model} wheel={this.wheelModel} />;
  }

  readonly openWheel = (): void => void this.dependencies.navigateTo('WOF');

  /**
   * Starts a free spin, and opens the screen with the wheel if necessary. `undefined` if the next spin isn't
   * free, or the wheel is already spinning.
   */
  get spinWheel(): (() => void) | undefined {
    const { wheelModel, dependencies } = this;
    // Both conditions are observed by whoever reads this getter, and a caller can use the
    // undefined result to offer no spin.
    if (!wheelModel.isFreeSpin || wheelModel.isSpinning) return undefined;
    // The screen is checked when the function is called, not when the getter is read. On 'WOF' the
    // screen is already there, so `onMounted` is called directly. From elsewhere this only opens
    // the screen.
    return () => (dependencies.currentScreen === 'WOF' ? wheelModel.onMounted() : this.openWheel());
  }

  /**
   * The OK button has a label but no callback, since the alert only explains the chances and
   * nothing follows from it.
   */
  readonly showInfo = (): void =>
    this.dependencies.alert({
      title: texts.ALERT_REWARDS_INFO_HEADER,
      text: texts.ALERT_REWARDS_INFO_TEXT,
      component: <RewardChancesView />,
      okButton: { label: texts.BUTTON_OK },
    });
}

/**
 * Declared after the class that uses it. That works because the class calls it only from functions
 * that run once the module has been loaded.
 */
const log = (content_type: string, item_id: string): void =>
  logEvent('select_content', { content_type, item_id });
