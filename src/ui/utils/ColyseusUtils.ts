import { Config } from '../../common/Config';
import { ENTRY_REFUSED, type EntryRefusal } from '../../common/refusals';
import type { Failure } from '../../core/utils/AppError';
import { LanguageTranslations } from '../../modules/locale/LanguageTranslations';
import * as TextUtils from '../../modules/locale/TextUtils';

/** Error codes of requests that have reached no server, or got no answer in time. */
const UNREACHED: readonly unknown[] = [0, 408, 502];
export const ROOM_NOT_FOUND = 4212;

/**
 * Whether another attempt may succeed. That is so if the user isn't signed in yet, or if the server wasn't
 * reached.
 */
export const isTemporary = ({ code }: Failure): boolean => code === 401 || UNREACHED.includes(code);

/** Explains to the user why they could not enter a room. */
export function toColyseusString({ code, message }: Failure): string {
  if (code === ROOM_NOT_FOUND) return LanguageTranslations.ERROR_COLYSEUS_4212;
  if (code === ENTRY_REFUSED) {
    const tells = (why: EntryRefusal) => message.includes(why);
    if (tells('sides')) return LanguageTranslations.ERROR_COLYSEUS_4216_SIDES;
    if (tells('started')) return LanguageTranslations.ERROR_COLYSEUS_4216_STARTED;
    if (tells('rating')) {
      const text = LanguageTranslations.ERROR_COLYSEUS_4216_RATING;
      return TextUtils.interpolate(text, { rating: Config.PRESTIGE_RATING });
    }
    if (tells('pincode')) return LanguageTranslations.ERROR_COLYSEUS_4216_PINCODE;
    if (tells('version')) return LanguageTranslations.TOAST_ROUND_START_FAILED_MIN_VERSION;
    if (tells('tables')) return LanguageTranslations.ERROR_COLYSEUS_4216_TABLES;
    if (tells('full')) return LanguageTranslations.ERROR_COLYSEUS_4216_FULL;
  }
  const answer = code === undefined ? message : `${code}:${message}`;
  const error = UNREACHED.includes(code) ? LanguageTranslations.ALERT_LOGIN_FAILURE_502_TEXT : answer;
  return TextUtils.interpolate(LanguageTranslations.ERROR_ROOM_ENTER_TEXT, { error });
}
