// @vitest-environment happy-dom
import { expect, test, vi } from 'vitest';
import { MemoryStore } from '../../../tests/support/MemoryStore';
import { settle } from '../../../tests/support/settle';
import type { AlertConfig } from '../overlay/AlertConfig';

const stored = {
  feedbackAccepted: false,
  feedbackDeclinedDate: null,
  feedbackTimesDeclined: 0,
  lastStarted: Date.now(),
  numGamesFinishedMultiplayer: 0,
  numGamesFinishedSingle: 9,
  numGamesStartedMultiplayer: 0,
  numGamesStartedSingle: 9,
  numsAppRecentlyStarted: 9,
  numsAppStarted: 9,
};

test.each([
  ['not in a store', '', []],
  ['in a store', 'app.id', ['https://play.google.com/store/apps/details?id=app.id']],
])('a user who has won is asked for a rating only if the app has a store page: %s', async (_, id, pages) => {
  vi.resetModules();
  vi.stubEnv('VITE_PLAYSTORE_APP_ID', id);
  const { AnalyticsContext } = await import('./AnalyticsContext');
  const opened: unknown[] = [];
  vi.stubGlobal('open', (address: unknown) => void opened.push(address));
  const store = new MemoryStore();
  store.write('dravik:analytics', stored);
  const alerts: AlertConfig[] = [];
  const context = new AnalyticsContext({
    currentScreen: 'HOME',
    storage: store.open(),
    alert: (config) => void alerts.push(config),
  });
  await context.model.log({ type: 'SINGLE_GAME_COMPLETE', scores: 5 });
  for (const { okButton } of alerts) okButton!.callback!();
  await settle();
  expect(opened).toEqual(pages);
  expect(store.read('dravik:analytics')).toMatchObject({ feedbackAccepted: pages.length > 0 });
});
