import { LanguageTranslations } from '../../../modules/locale/LanguageTranslations';
import { once } from '../../../modules/utils/once';
import { ClientReportModel } from '../../report/ClientReportModel';
import { reportWindow } from '../../report/reportWindow';
import { offerMail } from '../../utils/EmailUtils';
import type { OverlayContext } from '../OverlayContext';

interface ReportContextDependencies extends Pick<OverlayContext, 'alert'> {
  /** Sends a report to the game server as soon as there is a connection. */
  readonly sendReport: (text: string) => void;
  readonly showOverlay: OverlayContext['overlay'];
  readonly dismissOverlay: OverlayContext['dismiss'];
}

const texts = LanguageTranslations;

/** Reports to the game server about problems at its tables. */
export class ReportContext {
  readonly dependencies: ReportContextDependencies;

  constructor(dependencies: ReportContextDependencies) {
    this.dependencies = dependencies;
  }

  @once get model(): ClientReportModel {
    const { sendReport, dismissOverlay, alert } = this.dependencies;
    return new ClientReportModel({
      sendReport,
      dismissOverlay,
      confirmAlert: this.confirmAlert,
      offerMail: (letter) => offerMail(alert, letter),
    });
  }

  readonly reportProblem = (): void => {
    const { model } = this;
    model.reset();
    this.dependencies.showOverlay(reportWindow(model));
  };

  /** Reports an error in the app. */
  readonly setCrashReport = (error: unknown): void => this.dependencies.sendReport(`ERROR ${error}`);

  readonly confirmAlert = (): void =>
    this.dependencies.alert({
      title: texts.ALERT_REPORT_SENT_HEADER,
      text: texts.ALERT_REPORT_SENT_TEXT,
      cancelButton: { label: texts.BUTTON_OK },
    });
}
