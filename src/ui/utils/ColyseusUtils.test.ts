/*
 * Checks which text toColyseusString gives for known codes, for refusal reasons both listed and
 * unlisted, and for a failure without a code.
 */
import { expect, test } from 'vitest';
import { LanguageTranslations } from '../../modules/locale/LanguageTranslations';
import { interpolate } from '../../modules/locale/TextUtils';
import { toColyseusString } from './ColyseusUtils';

// The first 4216 row names two reasons. 'started' is looked for before 'rating', so it decides the
// text.
test.each([
  [4212, 'gone', LanguageTranslations.ERROR_COLYSEUS_4212],
  [4216, 'started, rating too low', LanguageTranslations.ERROR_COLYSEUS_4216_STARTED],
  [4216, 'rating', interpolate(LanguageTranslations.ERROR_COLYSEUS_4216_RATING, { rating: 2000 })],
  [4216, 'tables', LanguageTranslations.ERROR_COLYSEUS_4216_TABLES],
  [4216, 'other', '4216:other'],
  [undefined, 'no such host', 'no such host'],
  [408, 'Timeout', LanguageTranslations.ALERT_LOGIN_FAILURE_502_TEXT],
])('%s "%s" reads: %s', (code, message, text) => {
  expect(toColyseusString({ code, message })).toBe(text);
});
