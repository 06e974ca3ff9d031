import { observableRef, runInAction } from 'mobx';
import { onAppState } from '../../platform/appState';
import { wallNow } from '../../platform/clock';
import { logEvent } from '../../platform/eventLog';
import { KeptRecord } from '../persistence/KeptRecord';
import { StorageKey } from '../persistence/StorageKey';
import type { StorageProxy } from '../persistence/StorageProxy';
import { AnalyticsData } from './AnalyticsData';
import type { AnalyticsEvent } from './AnalyticsEvent';

/** Users who come back within this time, in ms, count as regular users. */
const RECENT_USE = 72 * 60 * 60 * 1000;

/** Counts how the app is used on this device, and tells the analytics service about games. */
export class AnalyticsModel {
  readonly #record: KeptRecord<AnalyticsData>;
  /** The user's score in the last game that was finished since the app started. 0 if there is none. */
  @observableRef accessor lastGameScore = 0;

  constructor({ storage }: { readonly storage: Pick<StorageProxy, 'api'> }) {
    this.#record = new KeptRecord(storage.api(StorageKey.KEY_ANALYTICS, AnalyticsData), newUser());
    void this.log({ type: 'APP_STARTED' });
    onAppState((state) => state === 'background' && void this.log({ type: 'APP_CLOSED' }));
  }

  get analyticsData(): AnalyticsData {
    return this.#record.now;
  }

  readonly log = async (event: AnalyticsEvent): Promise<void> => {
    const name = nameOf(event);
    if (name) logEvent(name, {});
    if ('scores' in event) {
      runInAction(() => {
        this.lastGameScore = event.scores;
      });
    }
    try {
      await this.#record.change((data) => ({ ...data, ...count(data, event) }));
    } catch (error) {
      console.warn('WARN: Failed to save analytics:', error);
    }
  };
}

const newUser = (): AnalyticsData => ({
  feedbackAccepted: false,
  feedbackDeclinedDate: null,
  feedbackTimesDeclined: 0,
  lastStarted: wallNow(),
  numGamesFinishedMultiplayer: 0,
  numGamesFinishedSingle: 0,
  numGamesStartedMultiplayer: 0,
  numGamesStartedSingle: 0,
  numsAppRecentlyStarted: 0,
  numsAppStarted: 0,
});

/** Returns the new values of the fields that an event changes. */
function count(data: AnalyticsData, event: AnalyticsEvent): Partial<AnalyticsData> {
  switch (event.type) {
    case 'APP_STARTED': {
      const isRecent = wallNow() - data.lastStarted < RECENT_USE;
      return {
        numsAppStarted: data.numsAppStarted + 1,
        numsAppRecentlyStarted: isRecent ? data.numsAppRecentlyStarted + 1 : 0,
      };
    }
    case 'APP_CLOSED':
      return { lastStarted: wallNow() };
    case 'SINGLE_GAME_STARTED':
      return { numGamesStartedSingle: data.numGamesStartedSingle + 1 };
    case 'SINGLE_GAME_START_FAILED_ENERGY':
      return {};
    case 'SINGLE_GAME_COMPLETE':
      return { numGamesFinishedSingle: data.numGamesFinishedSingle + 1 };
    case 'MULTIPLAYER_GAME_STARTED':
      return { numGamesStartedMultiplayer: data.numGamesStartedMultiplayer + 1 };
    case 'MULTIPLAYER_GAME_COMPLETE':
      return { numGamesFinishedMultiplayer: data.numGamesFinishedMultiplayer + 1 };
    case 'FEEDBACK_CLOSED':
      if (event.isAccepted) return { feedbackAccepted: true };
      return {
        feedbackAccepted: false,
        feedbackTimesDeclined: data.feedbackTimesDeclined + 1,
        feedbackDeclinedDate: wallNow(),
      };
  }
}

/** Returns the name of an event for the analytics service, or `undefined` if the service isn't told. */
function nameOf(event: AnalyticsEvent): string | undefined {
  switch (event.type) {
    case 'SINGLE_GAME_STARTED':
      return 'single_game_start';
    case 'SINGLE_GAME_START_FAILED_ENERGY':
      return 'single_game_start_failed_energy';
    case 'SINGLE_GAME_COMPLETE':
      return `single_game_${resultOf(event.scores)}`;
    case 'MULTIPLAYER_GAME_STARTED':
      return 'multiplayer_game_start';
    case 'MULTIPLAYER_GAME_COMPLETE':
      return `multiplayer_game_${resultOf(event.scores)}`;
    case 'FEEDBACK_CLOSED':
      return event.isAccepted ? 'feedback_accepted' : 'feedback_declined';
    default:
      return undefined;
  }
}

/** Says whether the user won, and how many characters the score has, as in "won_2". */
function resultOf(score: number): string {
  const word = score === 0 ? 'zero' : score > 0 ? 'won' : 'lost';
  return `${word}_${String(Math.abs(score)).length}`;
}
