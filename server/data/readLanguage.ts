import type { Context } from 'hono';

/**
 * Returns the language for texts in the answer to a request: Russian if the request names it first, otherwise
 * English.
 */
export const readLanguage = (c: Context): 'en' | 'ru' =>
  c.req.header('accept-language')?.trim().toLowerCase().startsWith('ru') ? 'ru' : 'en';
