/*
 * Drives Remote through mobx autoruns, which take the part of views: running one makes the value
 * observed and so starts the request, and stopping it ends the observation. The calls of the
 * mocked request show when Remote really asks.
 */
import { autorun } from 'mobx';
import { expect, test, vi } from 'vitest';
import { settle } from '../../../tests/support/settle';
import { Remote, retryFailed } from './Remote';

test('requests the value when it is first observed, and after a failure when it is observed again', async () => {
  const request = vi
    .fn<() => Promise<string>>()
    .mockRejectedValueOnce(new Error('offline'))
    .mockResolvedValue('news');
  const remote = new Remote(request);
  const seen: unknown[] = [];
  const look = () => autorun(() => seen.push(remote.isLoading ? 'loading' : (remote.error ?? remote.value)));
  expect(request).not.toHaveBeenCalled();
  const stop = look();
  await settle();
  stop();
  // Observed again after the failure, the value is requested a second time. The next autorun joins
  // that request, hence 'loading' and 'news' twice each, but two requests in total.
  look();
  look();
  await settle();
  expect(seen).toEqual(['loading', new Error('offline'), 'loading', 'loading', 'news', 'news']);
  expect(request).toHaveBeenCalledTimes(2);
});

test('the newest of several requests counts', async () => {
  const answers: ((value: number) => void)[] = [];
  const remote = new Remote(() => new Promise<number>((resolve) => answers.push(resolve)));
  autorun(() => remote.value);
  remote.invalidate();
  // The answers come in reverse order. The 1 belongs to attempt 1 while the latest is 2, so it is
  // dropped.
  answers[1]!(2);
  answers[0]!(1);
  await settle();
  expect([remote.value, remote.isLoading]).toEqual([2, false]);
});

test('repeats failed requests when the connection is back, but only for observed values', async () => {
  const request = vi.fn<() => Promise<string>>().mockRejectedValue(new Error('offline'));
  const remote = new Remote(request);
  const stop = autorun(() => remote.value);
  await settle();
  stop();
  // Stopping the autorun took the value out of the failed set, so nothing is sent here.
  retryFailed();
  expect(request).toHaveBeenCalledTimes(1);

  autorun(() => remote.value);
  await settle();
  request.mockResolvedValue('news');
  retryFailed();
  await settle();
  expect(remote.value).toBe('news');
  retryFailed();
  expect(request).toHaveBeenCalledTimes(3);
});
