import { observable, runInAction } from 'mobx';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import type { AnalyticsData } from './AnalyticsData';
import { FeedbackModel } from './FeedbackModel';

const DAY = 24 * 60 * 60 * 1000;
const NOW = 1_800_000_000_000;

beforeEach(() => void vi.useFakeTimers({ toFake: ['Date'], now: NOW }));
afterEach(() => vi.useRealTimers());

function start(counts: Partial<AnalyticsData> = {}, lastGameScore = 1) {
  const analyticsData = {
    feedbackAccepted: false,
    feedbackDeclinedDate: null,
    feedbackTimesDeclined: 0,
    numGamesFinishedMultiplayer: 1,
    numGamesFinishedSingle: 5,
    numsAppRecentlyStarted: 4,
    ...counts,
  } as AnalyticsData;
  const app = observable({ currentScreen: 'GAME', analyticsData, lastGameScore }, {}, { deep: false });
  const openFeedbackAlert = vi.fn();
  new FeedbackModel(Object.assign(app, { openFeedbackAlert }));
  return { app, openFeedbackAlert };
}

const declined = (times: number, ago: number) => ({
  feedbackTimesDeclined: times,
  feedbackDeclinedDate: NOW - ago,
});

test.each<[string, Partial<AnalyticsData>, number, boolean]>([
  ['has just won', {}, 1, true],
  ['has just lost', {}, 0, false],
  ['has finished only five games', { numGamesFinishedSingle: 4 }, 1, false],
  ['rarely comes back', { numsAppRecentlyStarted: 3 }, 1, false],
  ['has agreed before', { feedbackAccepted: true }, 1, false],
  ['declined a day ago', declined(1, DAY), 1, false],
  ['declined more than a day ago', declined(2, DAY + 1), 1, true],
  ['declined for the third time two weeks ago', declined(3, 14 * DAY), 1, false],
  ['declined for the third time more than two weeks ago', declined(3, 14 * DAY + 1), 1, true],
  ['declined for the fourth time more than a day ago', declined(4, DAY + 1), 1, true],
])('whether a user who %s is asked to rate the app', (_, counts, score, isAsked) => {
  const { app, openFeedbackAlert } = start(counts, score);
  expect(openFeedbackAlert).not.toHaveBeenCalled();
  runInAction(() => {
    app.currentScreen = 'HOME';
  });
  expect(openFeedbackAlert).toHaveBeenCalledTimes(Number(isAsked));
});

test('the user is not asked just because time has passed while the app was open', () => {
  const { app, openFeedbackAlert } = start(declined(1, DAY));
  vi.setSystemTime(NOW + DAY);
  runInAction(() => {
    app.analyticsData = { ...app.analyticsData, numGamesFinishedSingle: 9 };
    app.currentScreen = 'HOME';
  });
  expect(openFeedbackAlert).not.toHaveBeenCalled();
});
