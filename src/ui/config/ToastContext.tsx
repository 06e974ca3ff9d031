import type { ReactNode } from 'react';
import { bind } from '../../core/utils/bind';
import { join } from '../../modules/utils/join';
import { once } from '../../modules/utils/once';
import { pick } from '../../modules/utils/pick';
import { menuNoticePlace } from '../home/menuNoticePlace';
import { isCards } from '../navigation/ScreenKind';
import { aboveButton, findNoticePlace } from '../toast/noticePlace';
import { ToastContainer } from '../toast/ToastContainer';
import { type ToastEnd, ToastModel } from '../toast/ToastModel';
import type { NavigationContext } from './NavigationContext';

type ToastDependencies = Pick<
  NavigationContext,
  'currentScreen' | 'currentTab' | 'showToast' | 'dismissToast' | 'registerComponent'
>;

/**
 * Shows notices for a few seconds, near the bottom of the screen or where the current screen has room for
 * them.
 */
export class ToastContext {
  readonly dependencies: ToastDependencies;

  constructor(dependencies: ToastDependencies) {
    this.dependencies = dependencies;
    const { model } = this;
    dependencies.registerComponent('TOAST', this.view);
    bind(
      () => model.toastData,
      (toasts) => void (toasts.length > 0 ? dependencies.showToast() : dependencies.dismissToast()),
    );
    // Large notices disappear together with their screen. They could cover a question on the next one.
    bind(
      () => dependencies.currentScreen,
      () => model.removeComponents(),
    );
  }

  @once get model(): ToastModel {
    return new ToastModel();
  }

  @once get view(): ReactNode {
    const { model, dependencies } = this;
    const toasts = join(pick(model, 'toastData'), {
      get place() {
        const { currentScreen, currentTab } = dependencies;
        if (currentScreen === 'HOME' && currentTab === 'SINGLE') return menuNoticePlace();
        if (currentScreen === 'POOL' || currentScreen === 'CLIENT_SETTINGS') return aboveButton();
        return currentScreen === 'HOME' || isCards(currentScreen) ? findNoticePlace() : undefined;
      },
    });
    return <ToastContainer toasts={toasts} />;
  }

  /**
   * Shows a text for a few seconds. `until` may remove it earlier, for example at the next step of the deal.
   */
  readonly simpleToast = (text: string, until?: ToastEnd): void => {
    this.model.appendToast({ type: 'CText', text }, until);
  };

  readonly componentToast = (component: ReactNode): void => {
    this.model.appendToast({ type: 'CComponent', component });
  };

  /** Removes notices that were only shown until the next step of the deal. */
  readonly hide = (): void => {
    this.model.removeOfStep();
  };

  readonly hideComponents = (): void => {
    this.model.removeComponents();
  };
}
