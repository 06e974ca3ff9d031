import { observable, runInAction } from 'mobx';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { dealOf } from '../../../../tests/support/deals';
import { RoundState } from '../../../core/model/RoundState';
import { UserAction } from '../../../core/model/UserAction';
import * as StateUtils from '../../../core/utils/StateUtils';
import type { MatchState } from '../match/MatchState';
import { MatchUsersModel } from '../match/MatchUsersModel';
import { MatchValuesModel } from '../match/MatchValuesModel';
import { UserType } from '../UserType';
import { UserStatusModel } from './UserStatusModel';

beforeEach(() => void vi.useFakeTimers({ now: 100_000 }));
afterEach(() => void vi.useRealTimers());

const HERE = { isOnline: true, isInRoom: true };
const SIDES = {
  South: { id: 1, username: 'Anna', ...HERE },
  West: { id: 2, username: 'Boris', ...HERE },
  East: { id: 3, username: 'Clara', ...HERE },
};

function startTable() {
  const values = new MatchValuesModel({ userId: 1 });
  const user = new UserType({ id: 1, username: 'Anna', rating: { rating: 0, points: 0, place: 0 } });
  const input = observable(
    {
      values,
      users: new MatchUsersModel({ user, values }),
      round: StateUtils.dummyState,
      userEnabledFor: UserAction.NONE as UserAction,
      showToast: vi.fn(),
      hideToast: vi.fn(),
    },
    {},
    { deep: false },
  );
  const tell = (more: MatchState) =>
    values.read({
      isStarted: true,
      longMissingMargin: 20_000,
      sides: SIDES,
      round: { players: { South: 0, West: 1, East: 2 } },
      ...more,
    });
  const deal = (first_round: 0 | 1 | 2) =>
    runInAction(() => {
      input.round = new RoundState(dealOf('♠AKQJ ♥AKQJ ♦AK', { first_round }).fields);
    });
  return { input, tell, deal, model: new UserStatusModel(input) };
}

test('between two deals the table waits for those who are not ready', () => {
  const { model, tell } = startTable();
  tell({ confirmedGameUsers: '[1,2]' });
  expect(model.statusBySide.West).toEqual({ type: 'CONFIRMATION', confirmation: 'USER_GAME' });
  expect(model.waitingFor).toContain('Clara');
  expect(model.waitingFor).not.toContain('Boris');
  tell({ confirmedGameUsers: '[1,2]', pool: { isGameComplete: 1 } });
  expect([model.statusBySide.East, model.waitingFor]).toEqual([{ type: 'HIDDEN' }, undefined]);
});

test('in a deal a tap tells whose turn it is, and who is away', () => {
  const { input, model, tell, deal } = startTable();
  const { showToast } = input;
  tell({});
  deal(1);
  expect(model.statusBySide).toMatchObject({ South: { type: 'HIDDEN' }, West: { type: 'CURRENT_OTHER' } });
  model.onTableTap();
  expect(showToast).not.toHaveBeenCalled();
  vi.advanceTimersByTime(3000);
  model.onTableTap();
  model.onTableTap();
  expect(showToast).toHaveBeenCalledExactlyOnceWith(expect.stringContaining('Boris'));

  tell({ sides: { ...SIDES, West: { ...SIDES.West, isInRoom: false } } });
  vi.advanceTimersByTime(1);
  expect(showToast).toHaveBeenCalledTimes(2);
  expect(model.statusBySide.West).toMatchObject({ type: 'AWAY_ONLINE' });
  tell({ sides: { ...SIDES, West: { ...SIDES.West, isOnline: false } }, botReplacedUsers: '[2]' });
  expect(model.statusBySide.West).toEqual({ type: 'BOT_REPLACED' });

  deal(0);
  runInAction(() => (input.userEnabledFor = UserAction.BID));
  expect([model.statusBySide.South, model.waitingFor]).toEqual([{ type: 'CURRENT_SELF' }, undefined]);
});
