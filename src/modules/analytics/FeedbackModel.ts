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

/** So long nobody is asked again who has declined, in ms; after each third time it is the longer one. */
const SHOW_INTERVAL = DAY;
const SHOW_LONG_INTERVAL = 14 * DAY;
const MAX_DECLINE_TIMES = 3;
/** Only who has finished more games and come back more often is asked. */
const SHOW_AFTER_GAMES_PLAYED = 5;
const SHOW_AFTER_APP_LAUNCHES = 3;

/** Asks the user once in a run to rate the app, when he has just won and is back on the home screen. */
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

  /** Follows no clock: who has declined shortly before this run is left in peace for all of it. */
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
