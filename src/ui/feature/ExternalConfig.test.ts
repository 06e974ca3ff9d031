import { when } from 'mobx';
import { afterEach, expect, test, vi } from 'vitest';
import { ExternalConfig } from './ExternalConfig';

afterEach(() => {
  vi.unstubAllGlobals();
  vi.useRealTimers();
});

test.each<[string, () => Promise<Response>, string]>([
  ['names the environment', async () => new Response('{"other":1,"env":"DEV"}'), 'DEV'],
  ['names none', async () => new Response('{"env":null}'), 'PROD'],
  ['names an unknown one', async () => new Response('{"env":"TEST"}'), 'PROD'],
  ['is a failure', async () => new Response('{"env":"DEV"}', { status: 404 }), 'PROD'],
  ['never comes', () => new Promise(() => {}), 'PROD'],
])('an answer that %s', async (_, answer, env) => {
  vi.useFakeTimers();
  const request = vi.fn(answer);
  vi.stubGlobal('fetch', request);
  const config = new ExternalConfig();
  expect([config.env, config.isDev]).toEqual([undefined, false]);
  const known = when(() => config.env !== undefined);
  await vi.advanceTimersByTimeAsync(10_000);
  await known;
  expect([config.env, config.isDev]).toEqual([env, env === 'DEV']);
  expect(request).toHaveBeenCalledOnce();
  expect(request.mock.calls[0]).toMatchObject(['https://dravik.example/config/v/1.0', { method: 'GET' }]);
});
