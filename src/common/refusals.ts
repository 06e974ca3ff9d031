import { AppError } from '../core/utils/AppError';

/** The words by which the app knows why a server has refused something. Older apps wait for them as they stand. */

/** The session has ended, or there never was one. */
export const LOGIN_REQUIRED = 'LOGIN_REQUIRED';

/** Another user has the name or the address; the words for these follow. */
export const IS_TAKEN = 'ER_DUP_ENTRY';
export type TakenField = 'username' | 'email';

/** The code of all refusals at the door of a table. */
export const ENTRY_REFUSED = 4216;
/**
 * All seats are taken, the game is over, the user's rating is too low, the code is wrong, the app is of another version, or
 * the user has come back with a device while he sits there with another. No table is opened for who has opened as many as
 * one may, with others at each, and none at all while people sit at all that a server can hold.
 */
export type EntryRefusal =
  'sides' | 'started' | 'rating' | 'pincode' | 'version' | 'elsewhere' | 'tables' | 'full';

export const isRefusedFor = ({ code, message }: Pick<AppError, 'code' | 'message'>, why: EntryRefusal) =>
  code === ENTRY_REFUSED && message.includes(why);

export const refuseEntry = (why: EntryRefusal): AppError =>
  new AppError(ENTRY_REFUSED, `${ENTRY_REFUSED}.${why}`);
