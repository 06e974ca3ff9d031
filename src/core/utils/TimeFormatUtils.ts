import { LanguageTranslations } from '../../modules/locale/LanguageTranslations';
import * as TextUtils from '../../modules/locale/TextUtils';
import { wallNow } from '../../platform/clock';

const HOUR = 3_600_000;
const DAY = 24 * HOUR;

/** Writes a whole number of seconds as 1:01:01, or as 0:05 if it is less than an hour. */
export function HMS(seconds: number): string {
  const hours = Math.trunc(seconds / 3600);
  const minutes = Math.trunc(seconds / 60) % 60;
  const parts = hours === 0 ? [minutes, seconds % 60] : [hours, minutes, seconds % 60];
  return parts.map((part, i) => (i === 0 ? `${part}` : `${part}`.padStart(2, '0'))).join(':');
}

/** Writes a date in the current language. */
export function format(date: Date, options: Intl.DateTimeFormatOptions): string {
  return date.toLocaleString(LanguageTranslations.locale, options);
}

/** Says how long ago a date was, in days or hours. Less than an hour is "recently". */
export function timeAgo(date: Date): string {
  const elapsed = wallNow() - date.getTime();
  const days = Math.trunc(elapsed / DAY);
  const hours = Math.trunc((elapsed % DAY) / HOUR);
  if (days > 0) return TextUtils.interpolate(LanguageTranslations.LABEL_DAYS, { v: days });
  if (hours > 0) return TextUtils.interpolate(LanguageTranslations.LABEL_HOURS, { v: hours });
  return LanguageTranslations.LABEL_RECENTLY;
}
