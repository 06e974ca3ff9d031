import type { ReactNode } from 'react';
import { bind } from '../../core/utils/bind';
import { join } from '../../modules/utils/join';
import { once } from '../../modules/utils/once';
import { pick } from '../../modules/utils/pick';
import { isCards } from '../navigation/ScreenKind';
import { findNoticePlace } from '../toast/noticePlace';
import { ToastContainer } from '../toast/ToastContainer';
import { type ToastEnd, ToastModel } from '../toast/ToastModel';
import type { NavigationContext } from './NavigationContext';

type ToastDependencies = Pick<
  NavigationContext,
  'currentScreen' | 'showToast' | 'dismissToast' | 'registerComponent'
>;

/** Short notices: near the bottom of the screen, or where a table has room for them. */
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
    // The large ones belong to the screen on which they have come, and would cover what the next one asks.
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
        const { currentScreen } = dependencies;
        return currentScreen === 'HOME' || isCards(currentScreen) ? findNoticePlace() : undefined;
      },
    });
    return <ToastContainer toasts={toasts} />;
  }

  /** What is said until the next step goes with `hide`. */
  readonly simpleToast = (text: string, until?: ToastEnd): void => {
    this.model.appendToast({ type: 'CText', text }, until);
  };

  readonly componentToast = (component: ReactNode): void => {
    this.model.appendToast({ type: 'CComponent', component });
  };

  /** The deal has gone on: what was said about its last step is over. */
  readonly hide = (): void => {
    this.model.removeOfStep();
  };

  readonly hideComponents = (): void => {
    this.model.removeComponents();
  };
}
