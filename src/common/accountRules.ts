/** What a user's name, address and password may look like; the form and the server check the same. */

/** The most characters of a user's name. */
export const MAX_NAME = 16;

/** An e-mail address is shorter. */
export const MAX_EMAIL = 255;

/** The fewest characters of a password. */
const MIN_PASSWORD = 1;

/** Nobody types a longer one, and no password manager proposes it. */
export const MAX_PASSWORD = 256;

/** "ё" has its place outside the row of the other letters. */
const NAME_PATTERN = /^(?![_.])(?!.*[_.]{2})[a-zA-Zа-яёА-ЯЁ0-9._]+$/;

/** Between two quotation marks stands no third: mail programs would find several addresses in it. */
const EMAIL_PATTERN =
  /^([^<>()[\]\\.,;:@"\s]+(\.[^<>()[\]\\.,;:@"\s]+)*|"[^"\n\r]+")@(\[\d{1,3}\.\d{1,3}\.\d{1,3}\.\d{1,3}\]|([a-zA-Z\d-]+\.)+[a-zA-Z]{2,})$/;

export const isNameValid = (name: string): boolean =>
  name.trim().length <= MAX_NAME && NAME_PATTERN.test(name.trim());

export const isEmailValid = (email: string): boolean =>
  email.length < MAX_EMAIL && EMAIL_PATTERN.test(email.trim());

export const isPasswordValid = (password: string): boolean =>
  password.length >= MIN_PASSWORD && password.length <= MAX_PASSWORD;
