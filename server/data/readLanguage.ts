import type { Context } from 'hono';

/** In which language to write to who asks. */
export const readLanguage = (c: Context): 'en' | 'ru' =>
  c.req.header('accept-language')?.trim().toLowerCase().startsWith('ru') ? 'ru' : 'en';
