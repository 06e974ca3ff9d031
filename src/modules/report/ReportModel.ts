/*
 * Holds the state of the report form and sends what the user has entered, together with settings,
 * game, log and device data. The description comes from the base class, a cached computed value
 * turns it into a report, and `send` passes that to the service. `sendStatus` goes from READY to
 * SENDING and then to DONE or ERROR, and the button's label and callback follow from it. An e-mail
 * is offered only after the service has accepted the report.
 */
import { action, computed, observableRef } from 'mobx';
import { MAX_REPORT } from '../../common/tableRules';
import * as BridgeService from '../../core/service/bs/BridgeService';
import type { AppError } from '../../core/utils/AppError';
import { noop } from '../../core/utils/CallbackUtils';
import { cutText } from '../../core/utils/StringUtils';
import { timeOfDay } from '../../platform/clock';
import { versionLabel } from '../../platform/deviceInfo';
import { traceLog } from '../../platform/traceLog';
import type { AnalyticsData } from '../analytics/AnalyticsData';
import type { GameState } from '../game/GameState';
import * as SavedGame from '../game/SavedGame';
import { LanguageTranslations } from '../locale/LanguageTranslations';
import * as TextUtils from '../locale/TextUtils';
import type { AdsAnalyticsData } from '../persistence/data/AdsAnalyticsData';
import type { ReportData } from '../persistence/data/ReportData';
import type { Settings } from '../settings/Settings';
import * as SettingsUtils from '../settings/SettingsUtils';
import { ReportDraft } from './ReportDraft';
import { reportName } from './reportName';
import type { SendStatus } from './SendStatus';

/**
 * The model reads these when it needs them and keeps no copies. A change reaches the cached report
 * only if the property is observable.
 */
interface ReportDependencies {
  readonly settings: Settings;
  /** The offline game with its deals. */
  readonly game: GameState;
  readonly currentScreen: string | null;
  readonly analyticsData: AnalyticsData;
  readonly adsData: AdsAnalyticsData | undefined;
  /** A description of the device and its screen. */
  readonly userAgent: string;
  /** Closes the form. */
  readonly close: () => void;
  /** Sends a report. Rejects with an error code if it hasn't arrived. */
  readonly reportService: (report: ReportData) => Promise<void>;
  readonly offerMail: (letter: { readonly subject: string; readonly body: string }) => void;
}

/**
 * Counted after spaces at both ends have been removed.
 */
const MIN_DESCRIPTION = 9;

const texts = LanguageTranslations;

/** The form for reporting a problem in the offline game. It adds everything that helps to reproduce it. */
export class ReportModel extends ReportDraft {
  readonly #dependencies: ReportDependencies;
  /**
   * Stored by reference, because `send` compares object identity to find out whether its attempt
   * is still the current one.
   */
  @observableRef accessor sendStatus: SendStatus = { type: 'READY' };

  constructor(dependencies: ReportDependencies) {
    super();
    this.#dependencies = dependencies;
  }

  get button(): { readonly label: string; readonly isAction: boolean; readonly callback: () => void } {
    const { type } = this.sendStatus;
    if (type === 'DONE') {
      return { label: texts.BUTTON_CLOSE, isAction: false, callback: this.#dependencies.close };
    }
    // While a report is on its way, pressing the button does nothing, so it can't start a second
    // one.
    if (type === 'SENDING') return { label: texts.BUTTON_SEND, isAction: false, callback: noop };
    const label = type === 'ERROR' ? texts.BUTTON_TRY_AGAIN : texts.BUTTON_SEND;
    return { label, isAction: true, callback: this.send };
  }

  /** The report to send. If sending fails and nothing has changed, the next attempt uses the same report. */
  @computed({ keepAlive: true }) private get reportData(): ReportData {
    // `keepAlive` keeps the value between attempts even if nothing observes it. Without it, each
    // read would build a new report, and a retry would go out under another name. Editing the
    // description makes a new one.
    const { description } = this;
    const { settings, game, currentScreen, analyticsData, adsData, userAgent } = this.#dependencies;
    return {
      name: reportName(description),
      description: cutText(description, MAX_REPORT),
      log: `${traceLog()}\n${timeOfDay()} COUNTS ${BridgeService.total}`,
      settings: SettingsUtils.serialize(settings),
      game: { ...SavedGame.create(game), id: 'REPORT' },
      currentScreen: currentScreen ?? undefined,
      analytics: analyticsData,
      adsData,
      userAgent,
    };
  }

  override reset(): void {
    super.reset();
    // This replaces the SENDING object, so a report still on its way can no longer change the
    // status or offer an e-mail. The request itself isn't cancelled.
    this.#setSendStatus({ type: 'READY' });
  }

  /**
   * An arrow function in a field, because `button` hands it out as a bare callback and it still
   * needs `this`.
   */
  readonly send = async (): Promise<void> => {
    const { reportService, offerMail } = this.#dependencies;
    if (this.description.trim().length < MIN_DESCRIPTION) {
      this.#setSendStatus({ type: 'ERROR', error: texts.REPORT_ERROR_DESCRIPTION });
      return;
    }
    // Both are read before the wait, so the e-mail quotes the report that was sent, even if the
    // user edits the form in the meantime.
    const { reportData: report, isEmail } = this;
    // A new object for each attempt, which serves as its token below.
    const sending: SendStatus = { type: 'SENDING' };
    this.#setSendStatus(sending);
    // A rejection becomes an ERROR status here, so it doesn't make `send` reject.
    const status = await reportService(report).then(() => DONE, failure);
    // The form may have been reset for another report in the meantime.
    if (this.sendStatus !== sending) return;
    this.#setSendStatus(status);
    if (status !== DONE || !isEmail) return;
    offerMail({
      subject: `Report ${versionLabel()}`,
      body: `${report.description}.\n\nReport ID [${report.name}]`,
    });
  };

  /**
   * An action of its own, since code after an `await` no longer runs inside the action that
   * started it.
   */
  @action #setSendStatus(status: SendStatus): void {
    this.sendStatus = status;
  }
}

/**
 * One shared object, so `send` can recognise success by identity.
 */
const DONE: SendStatus = { type: 'DONE' };

const failure = ({ code }: AppError): SendStatus => ({
  type: 'ERROR',
  error: TextUtils.interpolate(texts.REPORT_STATUS_ERROR, { error: code }),
});
