import { computed, when } from 'mobx';
import { wallNow } from '../../platform/clock';
import type { AnalyticsData } from './AnalyticsData';

interface FeedbackDependencies {
  readonly currentScreen: string | null;
  readonly analyticsData: AnalyticsData;
  readonly lastGameScore: number;
  readonly openFeedbackAlert: () => void;
}

const DAY = 24 * 60 * 60 * 1000;

/**
 * How long to wait after users have declined to rate the app before they are asked again, in ms. After every
 * third refusal, the long interval applies.
 */
const SHOW_INTERVAL = DAY;
const SHOW_LONG_INTERVAL = 14 * DAY;
const MAX_DECLINE_TIMES = 3;
/** Only users who have finished more games than this are asked to rate the app. */
const SHOW_AFTER_GAMES_PLAYED = 5;
/** Only users who keep coming back to the app, more often than this in a row, are asked to rate it. */
const SHOW_AFTER_APP_LAUNCHES = 3;

/** Asks users to rate the app, on the home screen after they have won: at most once after each start. */
export class FeedbackModel {
  readonly #dependencies: FeedbackDependencies;

  constructor(dependencies: FeedbackDependencies) {
    this.#dependencies = dependencies;
    void when(() => this.allowShowFeedback, dependencies.openFeedbackAlert);
  }

  @computed private get declinedDate(): number | null {
    return this.#dependencies.analyticsData.feedbackDeclinedDate;
  }

  @computed private get interval(): number {
    const { feedbackTimesDeclined: times } = this.#dependencies.analyticsData;
    return times > 0 && times % MAX_DECLINE_TIMES === 0 ? SHOW_LONG_INTERVAL : SHOW_INTERVAL;
  }

  /**
   * Whether enough time has passed since the user last declined to rate the app. Time that passes while the
   * app is open only counts at its next start.
   */
  @computed private get isDateValid(): boolean {
    return this.declinedDate === null || wallNow() - this.declinedDate > this.interval;
  }

  private get allowShowFeedback(): boolean {
    const { analyticsData, currentScreen, lastGameScore } = this.#dependencies;
    const { numGamesFinishedSingle, numGamesFinishedMultiplayer, numsAppRecentlyStarted } = analyticsData;
    return (
      !analyticsData.feedbackAccepted &&
      this.isDateValid &&
      currentScreen === 'HOME' &&
      numsAppRecentlyStarted > SHOW_AFTER_APP_LAUNCHES &&
      numGamesFinishedSingle + numGamesFinishedMultiplayer > SHOW_AFTER_GAMES_PLAYED &&
      lastGameScore > 0
    );
  }
}
