import { expect, test, vi } from 'vitest';
import { LanguageTranslations } from '../../../modules/locale/LanguageTranslations';
import type { AlertConfig } from '../../overlay/AlertConfig';
import { UserType } from '../UserType';
import { PreflightModel, type TableSummary } from './PreflightModel';

const TABLE: TableSummary = {
  isCreatedByUser: false,
  isUserRoom: false,
  isPrivate: false,
  isStarted: false,
  league: '1',
};

function startPreflight(rating: number, isExplained = false) {
  const alerts: AlertConfig[] = [];
  const storageProEnterExplainApi = { get: async () => isExplained, set: vi.fn(async () => {}) };
  const preflight = new PreflightModel({
    user: new UserType({ id: 1, username: 'Anna', rating: { rating, points: 0, place: 0 } }),
    alert: (config) => void alerts.push(config),
    storageProEnterExplainApi,
  });
  return { preflight, alerts, storageProEnterExplainApi };
}

const {
  START_GAME_ALERT_PIN_CODE_REQUIRED_HEADER: PIN,
  START_GAME_ALERT_ALREADY_STARTED_HEADER: STARTED,
  START_GAME_ALERT_PRO_HEADER: PRO,
} = LanguageTranslations;

test.each<[Partial<TableSummary>, string | undefined, boolean?]>([
  [{}, undefined],
  [{ isPrivate: true, isStarted: true, league: '2' }, PIN],
  [{ isPrivate: true, isCreatedByUser: true, isStarted: true }, STARTED],
  [{ isPrivate: true, isUserRoom: true, isStarted: true, league: '2' }, undefined],
  [{ league: '2' }, PRO],
  [{ league: '2' }, undefined, true],
])('before the user enters a table with %j, an alert opens: %s', async (table, title, isExplained) => {
  const { preflight, alerts, storageProEnterExplainApi } = startPreflight(3000, isExplained);
  const answer = preflight.checkPreflightAlerts({ ...TABLE, ...table }, '');
  await new Promise(setImmediate);
  expect(alerts.map((alert) => alert.title)).toEqual(title === undefined ? [] : [title]);
  preflight.setPinCode('0123');
  alerts[0]?.okButton?.callback?.();
  expect(await answer).toBe(title === PIN ? '0123' : '');
  expect(storageProEnterExplainApi.set).toHaveBeenCalledTimes(title === PRO ? 1 : 0);
});

test('a known PIN code is not asked for, and a wrong one is asked for again', async () => {
  const { preflight, alerts } = startPreflight(1000);
  expect(await preflight.checkPreflightAlerts({ ...TABLE, isPrivate: true }, '0123')).toBe('0123');
  expect(alerts).toEqual([]);
  void preflight.askPinCode(true);
  expect(alerts[0]!.text).toBe(LanguageTranslations.ERROR_COLYSEUS_4216_PINCODE);
});

test('nobody enters who cancels the alert or whose rating is too low', async () => {
  const { preflight, alerts } = startPreflight(1000);
  const answer = preflight.checkPreflightAlerts({ ...TABLE, isPrivate: true }, '');
  alerts[0]!.cancelButton!.callback!();
  await expect(answer).rejects.toMatchObject({ code: 403 });
  expect(() => preflight.checkEligibility({ ...TABLE, league: '2' })).toThrow('4216.rating');
  expect(() => preflight.checkEligibility(undefined)).not.toThrow();
});
