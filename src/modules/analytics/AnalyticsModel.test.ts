// @vitest-environment happy-dom
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { MemoryStore } from '../../../tests/support/MemoryStore';
import { setEventSink } from '../../platform/eventLog';
import type { AnalyticsData } from './AnalyticsData';
import type { AnalyticsEvent } from './AnalyticsEvent';
import { AnalyticsModel } from './AnalyticsModel';

const HOUR = 60 * 60 * 1000;
const KEY = 'dravik:analytics';
const NOW = 1_800_000_000_000;

const stored: AnalyticsData = {
  feedbackAccepted: false,
  feedbackDeclinedDate: null,
  feedbackTimesDeclined: 1,
  lastStarted: NOW - HOUR,
  numGamesFinishedMultiplayer: 2,
  numGamesFinishedSingle: 3,
  numGamesStartedMultiplayer: 4,
  numGamesStartedSingle: 5,
  numsAppRecentlyStarted: 6,
  numsAppStarted: 7,
};

let store: MemoryStore;
let events: string[];
const turn = () => new Promise((resolve) => setImmediate(resolve));

beforeEach(() => {
  vi.useFakeTimers({ toFake: ['Date'], now: NOW });
  store = new MemoryStore();
  events = [];
  setEventSink((name) => void events.push(name));
});
afterEach(() => {
  dispatchEvent(new Event('pageshow'));
  vi.useRealTimers();
});

test.each([
  ['the first start', undefined, 1, 1],
  ['a start soon after the last use', stored, 8, 7],
  ['a start three days after the last use', { ...stored, lastStarted: NOW - 72 * HOUR }, 8, 0],
  ['a start with a broken record', { numsAppStarted: 7 }, 1, 1],
])('counts %s', async (_, record, numsAppStarted, numsAppRecentlyStarted) => {
  if (record) store.write(KEY, record);
  const model = new AnalyticsModel({ storage: store.open() });
  // The stored counters must not get lost if the user leaves immediately.
  dispatchEvent(new Event('pagehide'));
  await turn();
  expect(model.analyticsData).toMatchObject({ numsAppStarted, numsAppRecentlyStarted, lastStarted: NOW });
  expect(store.read(KEY)).toEqual(model.analyticsData);
});

test.each<[AnalyticsEvent, string, Partial<AnalyticsData>]>([
  [{ type: 'SINGLE_GAME_STARTED' }, 'single_game_start', { numGamesStartedSingle: 6 }],
  [{ type: 'SINGLE_GAME_START_FAILED_ENERGY' }, 'single_game_start_failed_energy', {}],
  [{ type: 'SINGLE_GAME_COMPLETE', scores: 12.5 }, 'single_game_won_4', { numGamesFinishedSingle: 4 }],
  [{ type: 'SINGLE_GAME_COMPLETE', scores: 0 }, 'single_game_zero_1', { numGamesFinishedSingle: 4 }],
  [{ type: 'MULTIPLAYER_GAME_STARTED' }, 'multiplayer_game_start', { numGamesStartedMultiplayer: 5 }],
  [
    { type: 'MULTIPLAYER_GAME_COMPLETE', scores: -120 },
    'multiplayer_game_lost_3',
    { numGamesFinishedMultiplayer: 3 },
  ],
  [{ type: 'FEEDBACK_CLOSED', isAccepted: true }, 'feedback_accepted', { feedbackAccepted: true }],
  [
    { type: 'FEEDBACK_CLOSED', isAccepted: false },
    'feedback_declined',
    { feedbackTimesDeclined: 2, feedbackDeclinedDate: NOW },
  ],
])('%j', async (event, name, change) => {
  store.write(KEY, stored);
  const model = new AnalyticsModel({ storage: store.open() });
  await model.log(event);
  expect(events).toEqual([name]);
  expect(store.read(KEY)).toEqual({ ...stored, numsAppStarted: 8, numsAppRecentlyStarted: 7, ...change });
  expect(model.lastGameScore).toBe('scores' in event ? event.scores : 0);
});
