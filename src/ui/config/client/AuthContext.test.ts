import { expect, test, vi } from 'vitest';
import { settle } from '../../../../tests/support/settle';
import { AppError } from '../../../core/utils/AppError';
import { StoreError } from '../../../modules/persistence/StoreError';
import type { OverlayConfig } from '../../overlay/OverlayConfig';
import { AuthContext } from './AuthContext';

const user = { id: 7 };

function open(stored?: string) {
  const getUser = vi.fn(async () => user);
  const windows: OverlayConfig[] = [];
  const storageTokenApi = {
    get: async () => stored ?? Promise.reject(new AppError(500, 'Nothing is stored')),
    set: async (token: string | null) => {
      stored = token ?? undefined;
    },
  };
  const api = {
    auth: { login: async () => ({ token: 'new' }), logout: async () => undefined },
    password: {},
    user: { getUser, deleteNotificationToken: getUser },
  };
  const context = new AuthContext({
    api: api as never,
    storageTokenApi,
    storageEndedApi: { get: async () => '', set: async () => {} },
    displayModel: { isKeyboardOpen: false },
    isConnected: true,
    alert() {},
    showToast() {},
    showOverlay: (config) => windows.push(config),
    dismissOverlay: () => windows.pop()?.onClose?.(),
  });
  const signIn = async () => {
    context.model.onUsername('Anna');
    context.model.onPass('secret');
    await context.model.onLogin();
    await settle();
  };
  return { context, getUser, windows, signIn, storageTokenApi };
}

test('a user who has a session is not asked to sign in', async () => {
  const { context, windows } = open('old');
  expect(await context.auth()).toBe(user);
  expect([context.token, windows.length]).toEqual(['old', 0]);
});

test('a user whose session cannot be read at once is not asked to sign in again', async () => {
  const { context, windows, storageTokenApi } = open('old');
  await settle();
  vi.spyOn(storageTokenApi, 'get').mockRejectedValueOnce(new StoreError('busy'));
  expect(await context.auth()).toBe(user);
  expect(windows).toEqual([]);
});

test.each([
  [401, true],
  [403, true],
  [408, false],
  [429, false],
  [500, false],
  [502, false],
  [503, false],
])('an answer %i ends the session: %s', async (code, isRefused) => {
  const { context, getUser, windows } = open('old');
  getUser.mockRejectedValueOnce(new AppError(code, 'no'));
  const signedIn = context.auth();
  signedIn.catch(() => {});
  await settle();
  expect([windows.length, context.token]).toEqual(isRefused ? [1, null] : [0, 'old']);
  expect([context.model.isLogin, context.model.isSessionEnded]).toEqual([isRefused, isRefused]);
  if (!isRefused) await expect(signedIn).rejects.toMatchObject({ code });
});

test('the form stays open until somebody has signed in', async () => {
  const { context, getUser, windows, signIn } = open('old');
  getUser.mockRejectedValueOnce(new AppError(401, 'Unauthorized'));
  const signedIn = Promise.all([context.auth(), context.auth()]);
  await settle();
  expect([context.token, windows.length]).toEqual([null, 1]);

  getUser.mockRejectedValueOnce(new AppError(502, 'Failed to fetch'));
  await signIn();
  expect([context.token, windows.length]).toEqual([null, 1]);
  expect(context.model.usernameError).toBe('Internet connection is offline');

  await signIn();
  expect(await signedIn).toEqual([user, user]);
  expect([context.token, windows.length]).toEqual(['new', 0]);
  expect(context.model.pass).toBe('');
});

test('a user without a session is offered a new account, and closing the form counts as a refusal', async () => {
  const { context } = open('old');
  await context.logout();
  const refused = expect(context.auth()).rejects.toMatchObject({ code: 401 });
  await settle();
  expect(context.model.isLogin).toBe(false);
  context.dependencies.dismissOverlay();
  await refused;
});

test('the next user of the device finds neither the password nor the e-mail address of the last one', async () => {
  const { context } = open('old');
  const { model, passwordResetModel } = context;
  passwordResetModel.open({ username: 'Anna', email: 'anna@example.org' });
  await context.logout();
  expect([passwordResetModel.username, passwordResetModel.email]).toEqual(['', '']);
  const refused = expect(context.auth()).rejects.toMatchObject({ code: 401 });
  await settle();
  model.onPass('secret');
  context.dependencies.dismissOverlay();
  await refused;
  expect(model.pass).toBe('');
});

test('a form that is closed while the user is being loaded closes no other window', async () => {
  const { context, getUser, windows, signIn } = open();
  const refused = expect(context.auth()).rejects.toMatchObject({ code: 401 });
  await settle();
  let answer = () => {};
  getUser.mockReturnValueOnce(
    new Promise((resolve) => {
      answer = () => resolve(user);
    }),
  );
  await signIn();
  context.dependencies.dismissOverlay();
  await refused;

  context.onPasswordReset();
  answer();
  await settle();
  expect(windows).toHaveLength(1);
});
