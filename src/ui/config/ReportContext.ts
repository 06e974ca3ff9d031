/*
 * Lets the user send a report on the offline game to a server, or write feedback by e-mail.
 * `showReport` resets the ReportModel and opens its window. The model gets the game, the settings
 * and the analytics data from the dependencies, together with functions to send, to close the
 * window and to offer an e-mail instead. `reportService` does the sending and turns each failure
 * into an AppError or a timeout. `provideFeedback` is independent of the model and goes straight
 * to the e-mail.
 */
import { Config } from '../../common/Config';
import { AppError } from '../../core/utils/AppError';
import { withTimeout } from '../../core/utils/PromiseUtils';
import type { AnalyticsData } from '../../modules/analytics/AnalyticsData';
import type { GameState } from '../../modules/game/GameState';
import { LanguageTranslations } from '../../modules/locale/LanguageTranslations';
import * as TextUtils from '../../modules/locale/TextUtils';
import type { AdsAnalyticsData } from '../../modules/persistence/data/AdsAnalyticsData';
import { ReportData } from '../../modules/persistence/data/ReportData';
import { ReportModel } from '../../modules/report/ReportModel';
import { reportPath } from '../../modules/report/reportName';
import type { SettingsDataProvider } from '../../modules/settings/SettingsDataProvider';
import { join } from '../../modules/utils/join';
import { once } from '../../modules/utils/once';
import { appName, userAgent, versionLabel } from '../../platform/deviceInfo';
import { sendRequest } from '../../platform/http';
import { reportsAddress } from '../../platform/website';
import { httpAddress } from '../api/addresses';
import { DeviceType } from '../display/DeviceType';
import { DisplayModel } from '../display/DisplayModel';
import { reportWindow } from '../report/reportWindow';
import { type Letter, offerMail } from '../utils/EmailUtils';
import type { NavigationContext } from './NavigationContext';
import type { OverlayContext } from './OverlayContext';

interface ReportContextDependencies extends Pick<NavigationContext, 'currentScreen'> {
  readonly settings: SettingsDataProvider;
  /** The offline game. */
  readonly game: GameState;
  readonly analyticsData: AnalyticsData;
  /**
   * May be undefined, so whoever reads it must be able to do without it.
   */
  readonly adsData: AdsAnalyticsData | undefined;
  readonly alert: OverlayContext['alert'];
  readonly showOverlay: OverlayContext['overlay'];
  readonly dismissOverlay: OverlayContext['dismiss'];
}

/** How long sending a report may take over a slow connection, in ms. */
const REPORT_TIMEOUT = 60_000;

const texts = LanguageTranslations;

/** Lets users report a problem in the offline game, or write an e-mail with any other feedback. */
export class ReportContext {
  readonly dependencies: ReportContextDependencies;

  constructor(dependencies: ReportContextDependencies) {
    this.dependencies = dependencies;
  }

  @once get model(): ReportModel {
    const { dependencies, reportService } = this;
    // The size is read when the model is built, so it describes the display at that moment and not
    // at each report.
    const { width, height } = DisplayModel.device.display;
    const own = {
      userAgent: `${userAgent()} ${width}x${height} ${DeviceType.toString(DisplayModel.deviceType)}`,
      close: dependencies.dismissOverlay,
      reportService,
      // Binds the alert function, so that the model only has to supply the letter.
      offerMail: (letter: Letter) => offerMail(dependencies.alert, letter),
    };
    // The model's own functions are added to the dependencies, which supply the game, the settings
    // and the rest.
    return new ReportModel(join(own, dependencies));
  }

  readonly showReport = (): void => {
    const { model } = this;
    // The model is used for more than one report. It has to be reset before the window opens, or
    // the window could begin with the state of the previous report.
    model.reset();
    this.dependencies.showOverlay(reportWindow(model));
  };

  /**
   * Sends a report. Rejects with the server's status if it is refused, 502 if there is no connection, or 408
   * if it takes too long.
   */
  readonly reportService = async (report: ReportData): Promise<void> => {
    // The path is derived from the report itself. The same path is used with either address below.
    const path = reportPath(report);
    // The reports address is used if one is set, otherwise the path goes to the production data
    // host. The `catch` belongs to the request alone, so only a request that brings no response
    // becomes 502.
    const request = sendRequest({
      method: 'POST',
      url: reportsAddress ? reportsAddress + path : httpAddress(Config.DATA_HOST_PROD, path),
      headers: { 'content-type': 'application/json' },
      body: ReportData.write(report),
    }).catch((error) => Promise.reject(new AppError(502, String(error))));
    // The limit of 60,000 ms is one minute. It is applied outside the `catch`, so a timeout keeps
    // its own error and isn't reported as 502.
    const { status, text } = await withTimeout(request, REPORT_TIMEOUT);
    // An HTTP error still counts as a response, so it has to be turned into a rejection here. A
    // status of 404 rejects with 404 and the response text, while 204 resolves.
    if (status >= 400) throw new AppError(status, text);
  };

  readonly provideFeedback = (): void => {
    // Placed in the subject, so that a feedback mail names the app and its version even if the
    // user clears the text.
    const version = `${appName} ${versionLabel()}`;
    offerMail(this.dependencies.alert, {
      subject: TextUtils.interpolate(texts.FEEDBACK_EMAIL_SUBJECT, { version }),
      body: texts.FEEDBACK_EMAIL_BODY,
    });
  };
}
