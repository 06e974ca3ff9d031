/*
 * Puts alerts, windows and the busy indicator on the screen through the navigation, and decides
 * what Back and the other ways of closing do. Alerts are tracked in an AlertModel, windows only by
 * the navigation's top overlay, and an alert takes precedence over a window. Both are opened by
 * the same private method, which registers the view, shows it and then waits for the navigation to
 * report that it is gone. The constructor must run before the throbber functions are used, because
 * it connects them.
 */
import { when } from 'mobx';
import type { ReactNode } from 'react';
import { noop } from '../../core/utils/CallbackUtils';
import { once } from '../../modules/utils/once';
import { logEvent } from '../../platform/eventLog';
import type { ModalID } from '../navigation/ModalID';
import type { OverlayID } from '../navigation/ScreenKind';
import type { AlertConfig } from '../overlay/AlertConfig';
import { AlertModel } from '../overlay/AlertModel';
import { AlertView } from '../overlay/AlertView';
import type { OverlayConfig } from '../overlay/OverlayConfig';
import { OverlayView } from '../overlay/OverlayView';
import { ThrobberOverlay } from '../overlay/ThrobberOverlay';
import { setThrobber } from '../utils/ThrobberUtils';
import type { AndroidBackButtonContext } from './AndroidBackButtonContext';
import type { NavigationContext } from './NavigationContext';

/**
 * How long the busy indicator stays after an operation, in ms. It would flicker if it disappeared between two
 * operations.
 */
const THROBBER_EXTRA_TIME = 100;

type OverlayDependencies = Pick<
  NavigationContext,
  | 'topOverlayID'
  | 'modalDismissed'
  | 'registerComponent'
  | 'showOverlay'
  | 'dismissOverlay'
  | 'dismissAllOverlays'
  | 'showThrobber'
  | 'dismissThrobber'
> &
  Pick<AndroidBackButtonContext, 'onBackButton'>;

/** Shows alerts, windows and the busy indicator. */
export class OverlayContext {
  readonly dependencies: OverlayDependencies;

  constructor(dependencies: OverlayDependencies) {
    this.dependencies = dependencies;
    dependencies.onBackButton(() => this.#onBackButton());
    dependencies.registerComponent('THROBBER', <ThrobberOverlay />);
    // The one pending timer is shared by `show` and `hide`. Both cancel it first, so a new
    // operation within 100 ms keeps the indicator, and repeated hiding restarts the wait.
    let hiding: ReturnType<typeof setTimeout> | undefined;
    setThrobber({
      show: () => {
        clearTimeout(hiding);
        void dependencies.showThrobber();
      },
      hide: () => {
        clearTimeout(hiding);
        // The function is handed over without its object, so it must work without `this`.
        hiding = setTimeout(dependencies.dismissThrobber, THROBBER_EXTRA_TIME);
      },
    });
  }

  @once get alertModel(): AlertModel {
    return new AlertModel({ dismissOverlay: this.dependencies.dismissOverlay });
  }

  /** Whether an alert or a window covers the screen. */
  get isOpen(): boolean {
    return this.alertModel.topAlert !== undefined || this.dependencies.topOverlayID !== null;
  }

  readonly alert = (config: AlertConfig): void => {
    const alert = this.alertModel.append(config);
    const view = <AlertView alertConfig={config} buttons={alert.buttons} />;
    // The callback uses `stop`, which is declared further down. That works because it can't run
    // before `showOverlay` has been awaited, and by then the constant is set.
    void this.#registerAndShow(alert.id, view, () => {
      stop();
      // The alert leaves the model before `onClose` runs, so code called from there no longer
      // finds it as an open alert.
      this.alertModel.remove(alert);
      config.onClose?.();
    });
    // Without `isOver` the condition is never met, and the watcher lasts until the alert is gone.
    // If `isOver` is true from the start, `when` acts immediately.
    const stop = when(
      () => config.isOver?.() === true,
      () => void this.dependencies.dismissOverlay(alert.id),
    );
  };

  readonly overlay = (config: OverlayConfig): void => {
    logEvent('overlay_show', { item_id: config.id });
    // The window gets the general `dismiss`, which answers an open alert before it closes a
    // window.
    const view = <OverlayView config={config} close={this.dismiss} />;
    void this.#registerAndShow(config.id, view, config.onClose);
  };

  /** Presses the first button of the newest alert. If there is no alert, closes the newest window. */
  readonly dismiss = (): void => {
    const { topAlert } = this.alertModel;
    const { topOverlayID } = this.dependencies;
    if (topAlert) topAlert.buttons[0]?.callback();
    else if (topOverlayID) void this.dependencies.dismissOverlay(topOverlayID);
    else console.log('WARN: No overlay shown');
  };

  /**
   * Closes all alerts and windows. This presses the first button of the newest alert, unless that would start
   * something that the user hasn't asked for.
   */
  readonly dismissAll = (): void => {
    const { topAlert } = this.alertModel;
    // Without an alert both values are undefined, and the next line then presses nothing.
    const isSilent = topAlert?.config.androidCloseOnBack || topAlert?.config.isSilentWhenDismissed;
    if (!isSilent) topAlert?.buttons[0]?.callback();
    // Older alerts are dropped without an answer. With 'older' and 'newest' open, only the button
    // of 'newest' is pressed.
    this.#closeAll();
  };

  /**
   * The result tells whether the press was used. False means that nothing was open here.
   */
  #onBackButton(): boolean {
    if (!this.isOpen) return false;
    if (this.alertModel.topAlert?.config.androidCloseOnBack) this.#closeAll();
    else this.dismiss();
    return true;
  }

  #closeAll(): void {
    // The model is emptied at once, while the navigation closes the overlays asynchronously. An
    // alert opened directly afterwards therefore belongs to a fresh list.
    this.alertModel.clear();
    void this.dependencies.dismissAllOverlays();
  }

  async #registerAndShow(id: OverlayID | ModalID, view: ReactNode, onGone = noop): Promise<void> {
    const { registerComponent, showOverlay, modalDismissed } = this.dependencies;
    // The view must be registered under its id before the navigation is asked to show that id.
    registerComponent(id, view);
    await showOverlay(id);
    const stop = modalDismissed.listen((name) => {
      if (name !== id) return;
      // Ids are used again, such as MODAL_ALERT_1 after all alerts were closed. Without `stop`, an
      // old listener would also react to the later alert.
      stop();
      onGone();
    });
  }
}
