import { AppError } from '../core/utils/AppError';

// Texts and codes by which the app recognises why the server has refused something. Don't change them,
// because older versions of the app may still be in use.

/** The session has ended, or the user isn't signed in. */
export const LOGIN_REQUIRED = 'LOGIN_REQUIRED';

/** Another account has the same name or e-mail address. The message also contains the `TakenField`. */
export const IS_TAKEN = 'ER_DUP_ENTRY';
export type TakenField = 'username' | 'email';

/** The error code if the server refuses to let a user into a room. The message contains an `EntryRefusal`. */
export const ENTRY_REFUSED = 4216;
export type EntryRefusal =
  /** All seats are taken. */
  | 'sides'
  /** The game is over. */
  | 'started'
  /** The user's rating is too low for the league of the table. */
  | 'rating'
  /** The PIN code is missing or wrong, or there were too many attempts. */
  | 'pincode'
  /** The app is older or newer than the server. */
  | 'version'
  /** The app tried to reconnect by itself, but the user is now playing at this table on another device. */
  | 'elsewhere'
  /** The user has opened as many tables as one person may, and other people are playing at all of them. */
  | 'tables'
  /** The server has as many tables as it can hold, and there are people at all of them. */
  | 'full';

export const isRefusedFor = ({ code, message }: Pick<AppError, 'code' | 'message'>, why: EntryRefusal) =>
  code === ENTRY_REFUSED && message.includes(why);

export const refuseEntry = (why: EntryRefusal): AppError =>
  new AppError(ENTRY_REFUSED, `${ENTRY_REFUSED}.${why}`);
