/*
 * Runs the report form against a mocked service and a mocked mail offer. Each test builds its own
 * model through a helper, sets a description, sends, and then checks the status and the report
 * that the service received. Covered are a retry after a failure, the minimum length, the two
 * folders in report names, and a reset while a report is on its way.
 */
import { observable, runInAction } from 'mobx';
import { expect, test, vi } from 'vitest';
import { AppError } from '../../core/utils/AppError';
import type { AnalyticsData } from '../analytics/AnalyticsData';
import { GameState } from '../game/GameState';
import { LanguageTranslations } from '../locale/LanguageTranslations';
import type { ReportData } from '../persistence/data/ReportData';
import * as SettingsUtils from '../settings/SettingsUtils';
import { ReportModel } from './ReportModel';

function open() {
  const reportService = vi.fn(async (_: ReportData) => {});
  const offerMail = vi.fn();
  // The model gets this same observable object, so a later change of `currentScreen` invalidates
  // its cached report.
  const app = observable({ currentScreen: 'GAME' });
  const model = new ReportModel(
    Object.assign(app, {
      settings: SettingsUtils.defaults(),
      game: GameState.dummyGame,
      analyticsData: {} as AnalyticsData,
      adsData: undefined,
      userAgent: '',
      close: () => {},
      reportService,
      offerMail,
    }),
  );
  // Calls count from 0, so `sent(1)` is the report of the second attempt.
  const sent = (call: number) => reportService.mock.calls[call]![0];
  return { app, model, reportService, offerMail, sent };
}

test('a report that failed is sent again under the same name, which the e-mail quotes', async () => {
  LanguageTranslations.locale = 'en';
  const { app, model, reportService, offerMail, sent } = open();
  // Cutting this text after 64 or 1024 characters would split an emoji.
  model.setDescription(`a/b${'😀'.repeat(600)}`);
  reportService.mockRejectedValueOnce(new AppError(502, 'no answer'));
  await model.send();
  expect(model.sendStatus).toMatchObject({ type: 'ERROR', error: expect.stringMatching(/502/) });
  expect([model.button.label, offerMail.mock.calls.length]).toEqual([
    LanguageTranslations.BUTTON_TRY_AGAIN,
    0,
  ]);

  await model.send();
  // The name contains a 13-digit number, so equal reports show that the second attempt reused the
  // first one's report instead of building a new one.
  expect([model.sendStatus, sent(1)]).toEqual([{ type: 'DONE' }, sent(0)]);
  const { name, description, game } = sent(0);
  // The slash becomes an underscore, and 30 emoji of two code units each bring the text to 3 + 60
  // = 63 units. Another one would end at 65.
  expect(name).toMatch(new RegExp(`^/reports/[\\w. ]+_\\d{13}_a_b${'😀'.repeat(30)}$`, 'u'));
  // 3 + 2 × 510 = 1023 code units, as half an emoji more would be needed to reach 1024.
  expect(description).toBe(`a/b${'😀'.repeat(510)}`);
  expect(game).toEqual({ id: 'REPORT', history: [], round: null });
  expect(offerMail.mock.calls[0]![0].body).toBe(`${description}.\n\nReport ID [${name}]`);

  runInAction(() => {
    app.currentScreen = 'POOL';
  });
  await model.send();
  expect(sent(2).currentScreen).toBe('POOL');
});

test('a description that is too short is not sent, and one that mentions an error is filed as an error', async () => {
  const { model, reportService, offerMail, sent } = open();
  model.setIsEmail(false);
  // Without the spaces around it the text has 7 characters. With them it has 11, which would be
  // enough.
  model.setDescription('  8 signs  ');
  await model.send();
  expect([model.sendStatus.type, reportService.mock.calls.length]).toEqual(['ERROR', 0]);
  model.setDescription('An ERROR here');
  await model.send();
  expect(sent(0).name).toMatch(/^\/errors\/[\w. ]+_\d{13}$/);
  expect(offerMail).not.toHaveBeenCalled();
});

test('a form that was reset ignores the result of the previous report', async () => {
  const { model } = open();
  model.setDescription('long enough');
  // Not awaited yet: `send` runs up to its call of the service at once, so the status is already
  // SENDING on the next line.
  const sending = model.send();
  expect(model.sendStatus.type).toBe('SENDING');
  model.reset();
  await sending;
  expect([model.sendStatus.type, model.description]).toEqual(['READY', '']);
});
