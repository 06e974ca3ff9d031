/** The device's language and region, joined by an underscore: "ru_RU". Nothing when the device names none. */
export function deviceLocale(): string | undefined {
  return globalThis.navigator?.languages?.[0]?.replaceAll('-', '_');
}
