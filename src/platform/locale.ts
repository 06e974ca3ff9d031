/** The device's language and region, joined by an underscore: "ru_RU". Nothing when the device names none. */
export function deviceLocale(): string | undefined {
  return globalThis.navigator?.languages?.[0]?.replaceAll('-', '_');
}

/** In which language a screen reader reads the page, and the browser offers no translation of it. */
export function setPageLanguage(code: string): void {
  if (globalThis.document) document.documentElement.lang = code;
}
