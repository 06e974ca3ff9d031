/** The device's language, often with a region ("ru" or "ru_RU"); `undefined` if the device doesn't tell. */
export function deviceLocale(): string | undefined {
  return globalThis.navigator?.languages?.[0]?.replaceAll('-', '_');
}

/** Tells screen readers the language of the page, and keeps browsers from offering to translate it. */
export function setPageLanguage(code: string): void {
  if (globalThis.document) document.documentElement.lang = code;
}
