/** The code of a language that the app supports. */
export type Language = 'en' | 'ru';

/** Texts by key, each in all languages. */
export type Texts = Readonly<Record<string, Readonly<Record<Language, string>>>>;
