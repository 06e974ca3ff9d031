import { action, computed, observableRef } from 'mobx';
import type { WindowButton } from '../components/WindowContainer';
import type { ModalID } from '../navigation/ModalID';
import type { AlertButton, AlertConfig } from './AlertConfig';

interface ShownAlert {
  readonly id: ModalID;
  readonly config: AlertConfig;
  readonly buttons: readonly Required<WindowButton>[];
}

interface AlertDependencies {
  readonly dismissOverlay: (id: ModalID) => Promise<void>;
}

/** The alerts that wait for an answer. */
export class AlertModel {
  readonly dependencies: AlertDependencies;
  /** Every alert since the last `clear`, the answered ones too: their number names the next. */
  @observableRef accessor alertConfigList: readonly AlertConfig[] = [];
  /** Those with a button that nobody has pressed, the newest last. */
  @observableRef accessor openAlerts: readonly ShownAlert[] = [];

  constructor(dependencies: AlertDependencies) {
    this.dependencies = dependencies;
  }

  /** The one that is answered next. */
  @computed get topAlert(): ShownAlert | undefined {
    return this.openAlerts.at(-1);
  }

  @action append(config: AlertConfig): ShownAlert {
    this.alertConfigList = [...this.alertConfigList, config];
    const alert: ShownAlert = {
      id: `MODAL_ALERT_${this.alertConfigList.length}`,
      config,
      buttons: [config.cancelButton, config.okButton]
        .filter((button) => button !== undefined)
        .map((button, index) => ({
          get label() {
            return button.label;
          },
          isAction: index > 0,
          callback: () => this.#answer(alert, button),
        })),
    };
    if (alert.buttons.length > 0) this.openAlerts = [...this.openAlerts, alert];
    return alert;
  }

  @action remove(alert: ShownAlert): void {
    this.openAlerts = this.openAlerts.filter((open) => open !== alert);
  }

  @action clear(): void {
    this.alertConfigList = [];
    this.openAlerts = [];
  }

  /** The button acts when the alert is gone, so that it can open another. */
  async #answer(alert: ShownAlert, button: AlertButton): Promise<void> {
    if (!this.openAlerts.includes(alert)) return;
    this.remove(alert);
    await this.dependencies.dismissOverlay(alert.id);
    button.callback?.();
  }
}
