/** The languages of the game, by their codes. */
export type Language = 'en' | 'ru';

/** Texts by their keys, each in every language. */
export type Texts = Readonly<Record<string, Readonly<Record<Language, string>>>>;
