/*
 * Connects the ProTipModel, which chooses a tip, with the toast that displays it. When the model's
 * `displayItem` changes to a tip, the toast is shown and the tip is confirmed in the model. A tap
 * either hides the toast or, for a quest, leads to the daily quest.
 */
import { bind } from '../../core/utils/bind';
import { ConfirmedProTips } from '../../modules/persistence/data/ConfirmedProTips';
import { StorageKey } from '../../modules/persistence/StorageKey';
import type { StorageProxy } from '../../modules/persistence/StorageProxy';
import { join } from '../../modules/utils/join';
import { once } from '../../modules/utils/once';
import { type ProTipInput, type ProTipItem, ProTipModel } from '../protip/ProTipModel';
import { ProTipToast } from '../protip/ProTipToast';
import type { NavigationContext } from './NavigationContext';
import type { ToastContext } from './ToastContext';

interface ProTipDependencies
  extends Omit<ProTipInput, 'storageApi'>,
    Pick<NavigationContext, 'setTab' | 'popScreen' | 'dismissAllOverlays'> {
  readonly storage: Pick<StorageProxy, 'api'>;
  readonly showToast: ToastContext['componentToast'];
  readonly hideToast: ToastContext['hideComponents'];
}

/** Shows tips about features that are easy to miss, each at a suitable moment. */
export class ProTipContext {
  constructor(private readonly dependencies: ProTipDependencies) {
    bind(
      () => this.model.displayItem,
      (item) => item && this.triggerProTip(item),
    );
  }

  @once get model(): ProTipModel {
    const { dependencies } = this;
    // The confirmed tips are read and written under their own key, which is how the model can know
    // them in a later run.
    const storageApi = dependencies.storage.api(StorageKey.KEY_PRO_TIP, ConfirmedProTips);
    return new ProTipModel(join(dependencies, { storageApi }));
  }

  readonly triggerProTip = (item: ProTipItem): void => {
    const onPress = item.isQuest ? this.onDailyQuest : this.dependencies.hideToast;
    this.dependencies.showToast(<ProTipToast item={item} onPress={() => void onPress()} />);
    // Showing counts as confirming, so a tip that is never tapped is still recorded.
    this.model.confirm(item);
  };

  /** Takes the user from any screen to the quest of the day. */
  readonly onDailyQuest = async (): Promise<void> => {
    const { dependencies } = this;
    dependencies.hideToast();
    void dependencies.dismissAllOverlays();
    // The tab is set only after the way back to 'HOME' is finished. Closing the overlays isn't
    // waited for, and at home there is nothing to pop.
    if (dependencies.currentScreen !== 'HOME') await dependencies.popScreen('HOME');
    dependencies.setTab('DAILYQUEST');
  };
}
