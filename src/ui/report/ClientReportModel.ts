import { LanguageTranslations } from '../../modules/locale/LanguageTranslations';
import { ReportDraft } from '../../modules/report/ReportDraft';
import type { SendStatus } from '../../modules/report/SendStatus';
import { versionLabel } from '../../platform/deviceInfo';
import type { ReportForm } from './ReportOverlay';

interface ClientReportDependencies {
  /** Sends the user's report to the game server, as soon as there is a connection. */
  readonly sendReport: (description: string) => void;
  readonly dismissOverlay: () => void;
  readonly confirmAlert: () => void;
  readonly offerMail: (letter: { readonly subject: string; readonly body: string }) => void;
}

/** The form for reporting a problem at an online table. The server adds the game to the user's text. */
export class ClientReportModel extends ReportDraft implements ReportForm {
  readonly #dependencies: ClientReportDependencies;
  readonly sendStatus: SendStatus = { type: 'READY' };

  constructor(dependencies: ClientReportDependencies) {
    super();
    this.#dependencies = dependencies;
  }

  get button(): ReportForm['button'] {
    return { label: LanguageTranslations.BUTTON_SEND, isAction: true, callback: this.send };
  }

  readonly send = (): void => {
    const { description, isEmail } = this;
    const { sendReport, dismissOverlay, confirmAlert, offerMail } = this.#dependencies;
    sendReport(description);
    dismissOverlay();
    confirmAlert();
    // This alert appears above the confirmation, so the user answers it first.
    if (isEmail) offerMail({ subject: `Report ${versionLabel()}`, body: description });
  };
}
