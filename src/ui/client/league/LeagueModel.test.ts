import { expect, test, vi } from 'vitest';
import type { GameLeague } from '../../../common/data/GameLeague';
import { LeagueModel } from './LeagueModel';

function startLeagues(last: Promise<GameLeague>, explained: Promise<readonly GameLeague[]>) {
  const storageLastLeagueApi = { get: () => last, set: vi.fn(async () => {}) };
  const storageExplainedLeagueApi = { get: () => explained, set: vi.fn(async () => {}) };
  const model = new LeagueModel({ storageLastLeagueApi, storageExplainedLeagueApi });
  return { model, storageLastLeagueApi, storageExplainedLeagueApi };
}

test('marking a league as explained before the stored ones are loaded keeps those', async () => {
  let answer = (_: readonly GameLeague[]) => {};
  const stored = new Promise<readonly GameLeague[]>((resolve) => {
    answer = resolve;
  });
  const { model, storageExplainedLeagueApi } = startLeagues(Promise.reject(new Error()), stored);
  const marked = model.markExplain('1');
  model.setCurrentLeague('2');
  answer(['0']);
  await marked;
  expect(model.explainedLeagues).toEqual(['0', '1']);
  expect(storageExplainedLeagueApi.set).toHaveBeenCalledExactlyOnceWith(['0', '1']);
});

test('restores the last league, unless the user has chosen another one in the meantime', async () => {
  const { model } = startLeagues(Promise.resolve('2'), Promise.resolve([]));
  expect(model.currentLeague).toBe('1');
  await expect.poll(() => model.currentLeague).toBe('2');

  const quick = startLeagues(Promise.resolve('2'), Promise.resolve([]));
  quick.model.setCurrentLeague('0');
  await new Promise((resolve) => setTimeout(resolve));
  expect(quick.model.currentLeague).toBe('0');
  expect(quick.storageLastLeagueApi.set).toHaveBeenCalledExactlyOnceWith('0');
});
