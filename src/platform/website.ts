/**
 * The host name of the service's website: `VITE_WEBSITE` of the build, or the host that has served the app.
 */
export const website: string =
  import.meta.env?.VITE_WEBSITE || globalThis.location?.hostname || 'dravik.example';

/**
 * The host that has served the app, with its port. Unless the build sets another one, the app also sends its
 * requests there.
 */
export const appHost: string = globalThis.location?.host || website;

/** The URL to which events, errors and problem reports are sent, if the build sets `VITE_REPORTS_ADDRESS`. */
export const reportsAddress: string | undefined = import.meta.env?.VITE_REPORTS_ADDRESS || undefined;

/**
 * The URL of another app, which calculates the scores of games recorded on paper. `undefined` unless the
 * build sets `VITE_COMPANION_APP`.
 */
export const companionApp: string | undefined = import.meta.env?.VITE_COMPANION_APP || undefined;
