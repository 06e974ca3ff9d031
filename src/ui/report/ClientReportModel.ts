import { LanguageTranslations } from '../../modules/locale/LanguageTranslations';
import { ReportDraft } from '../../modules/report/ReportDraft';
import type { SendStatus } from '../../modules/report/SendStatus';
import { versionLabel } from '../../platform/deviceInfo';
import type { ReportForm } from './ReportOverlay';

interface ClientReportDependencies {
  /** Hands the text to the game server, now or when there is a line. */
  readonly sendReport: (description: string) => void;
  readonly dismissOverlay: () => void;
  readonly confirmAlert: () => void;
  readonly offerMail: (letter: { readonly subject: string; readonly body: string }) => void;
}

/** A problem at an online table, in the user's words. The server knows the rest. */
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
    // Lies above the other, and is answered first.
    if (isEmail) offerMail({ subject: `Report ${versionLabel()}`, body: description });
  };
}
