// Rules for user names, e-mail addresses and passwords. The app's forms and the server both check them.

/** Maximum length of a user name. */
export const MAX_NAME = 16;

/** E-mail addresses must have fewer characters than this. */
export const MAX_EMAIL = 255;

const MIN_PASSWORD = 1;

/** Maximum length of a password. It is far longer than what people type or password managers suggest. */
export const MAX_PASSWORD = 256;

/**
 * Allows Latin and Cyrillic letters, digits, dots and underscores. A dot or underscore can't come first or
 * follow another one. "ё" is listed on its own because it isn't between "а" and "я".
 */
const NAME_PATTERN = /^(?![_.])(?!.*[_.]{2})[a-zA-Zа-яёА-ЯЁ0-9._]+$/;

/**
 * The part before the "@" may be in quotation marks. It can't contain any itself, because mail programs might
 * read the address as several.
 */
const EMAIL_PATTERN =
  /^([^<>()[\]\\.,;:@"\s]+(\.[^<>()[\]\\.,;:@"\s]+)*|"[^"\n\r]+")@(\[\d{1,3}\.\d{1,3}\.\d{1,3}\.\d{1,3}\]|([a-zA-Z\d-]+\.)+[a-zA-Z]{2,})$/;

export const isNameValid = (name: string): boolean =>
  name.trim().length <= MAX_NAME && NAME_PATTERN.test(name.trim());

export const isEmailValid = (email: string): boolean =>
  email.length < MAX_EMAIL && EMAIL_PATTERN.test(email.trim());

export const isPasswordValid = (password: string): boolean =>
  password.length >= MIN_PASSWORD && password.length <= MAX_PASSWORD;
