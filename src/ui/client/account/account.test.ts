import { expect, test, vi } from 'vitest';
import { AppError } from '../../../core/utils/AppError';
import { AuthModel } from './AuthModel';
import { PasswordResetModel } from './PasswordResetModel';

function openForm(fields: Partial<Pick<AuthModel, 'username' | 'pass' | 'email'>> = {}) {
  const auth = { login: vi.fn(async () => ({ token: 'session' })), signup: vi.fn(async () => undefined) };
  const storageTokenApi = {
    get: () => Promise.reject(new AppError(404, 'Nothing is stored')),
    set: vi.fn(async (_: string | null) => {}),
  };
  const form = new AuthModel({ auth, storageTokenApi });
  form.onUsername(fields.username ?? 'Anna');
  form.onPass(fields.pass ?? 'secret');
  form.onEmail(fields.email ?? 'anna@example.org');
  return { form, auth, storageTokenApi };
}

test('signing up creates one account and signs in, even if the form is sent twice', async () => {
  const { form, auth, storageTokenApi } = openForm({ username: ' Семён ' });
  await Promise.all([form.onSignup(), form.onSignup()]);
  expect(auth.signup).toHaveBeenCalledExactlyOnceWith({
    username: 'Семён',
    pass: 'secret',
    email: 'anna@example.org',
  });
  expect(auth.login).toHaveBeenCalledExactlyOnceWith({ username: 'Семён', pass: 'secret' });
  expect(storageTokenApi.set).toHaveBeenLastCalledWith('session');
  expect([form.token, form.isLoading]).toEqual(['session', false]);
});

test('nothing is sent if the browser stores no data', async () => {
  const { form, auth, storageTokenApi } = openForm();
  storageTokenApi.set.mockRejectedValue(new AppError(500, 'This browser cannot encrypt'));
  await form.onSignup();
  expect(auth.signup).not.toHaveBeenCalled();
  expect(form.usernameError).toMatch(/^This browser keeps no data/);
});

test('invalid fields are reported and not sent', async () => {
  const { form, auth } = openForm({ username: 'An na', pass: '', email: 'anna@' });
  expect([form.usernameError, form.passwordError, form.emailError]).toEqual([
    undefined,
    undefined,
    undefined,
  ]);
  await form.onSignup();
  expect([form.usernameError, form.passwordError, form.emailError]).toEqual([
    'Please do not use spaces',
    'Password is too short',
    'Email is not valid',
  ]);
  expect(auth.signup).not.toHaveBeenCalled();
  form.onFocus();
  expect(form.usernameError).toBeUndefined();
});

test.each<[number, string, string | undefined, string | undefined]>([
  [401, 'Unauthorized', 'Username or password is incorrect', undefined],
  [401, 'profanity', 'Username contains not allowed expressions', undefined],
  [404, '', 'Username or password is incorrect', undefined],
  [403, 'ER_DUP_ENTRY username', 'A user with the same username already exists', undefined],
  [403, 'ER_DUP_ENTRY email', undefined, 'A user with the same email already exists'],
  [403, 'Forbidden', 'Unknown error during sign up', undefined],
  [408, 'Timeout', 'Service unavailable', undefined],
  [502, 'Failed to fetch', 'Internet connection is offline', undefined],
  [429, '', 'Too many attempts, please try again later', undefined],
  [503, '', 'Service unavailable', undefined],
  [500, '', 'Unknown error, code 500', undefined],
])('refusal %i "%s"', async (code, message, usernameError, emailError) => {
  const { form, auth } = openForm();
  auth.login.mockRejectedValue(new AppError(code, message));
  await form.onLogin();
  expect([form.usernameError, form.emailError, form.token]).toEqual([usernameError, emailError, null]);
});

test.each([
  ['a', 'WEAK'],
  ['abcdefgh', 'WEAK'],
  ['пароль12', 'WEAK'],
  ['abcde1', 'MEDIUM'],
  ['aB1!aB1', 'MEDIUM'],
  ['aB1!aB1!', 'STRONG'],
])('the password %s is %s', (pass, level) => {
  expect(openForm({ pass }).form.passLevel).toBe(level);
});

test.each([
  [125, '02:05'],
  [3725, '62:05'],
])('a wait of %i seconds for the next link is shown as %s', async (timeToExpire, time) => {
  const form = new PasswordResetModel({
    askReset: async () => ({ isSent: false, timeToExpire }),
    close() {},
  });
  await form.send();
  expect(form.statusText).toContain(`in ${time} minutes`);
});
