/** Where the service lives on the web: `VITE_WEBSITE` of the build, else where the app has come from. */
export const website: string =
  import.meta.env?.VITE_WEBSITE || globalThis.location?.hostname || 'dravik.example';

/** The host, with its port, from which the app has come; its servers are there too. */
export const appHost: string = globalThis.location?.host || website;

/** Takes events, records of errors and problem reports: `VITE_REPORTS_ADDRESS` of the build, if any. */
export const reportsAddress: string | undefined = import.meta.env?.VITE_REPORTS_ADDRESS || undefined;

/** The page of an app that works out score sheets written on paper: `VITE_COMPANION_APP` of the build, if any. */
export const companionApp: string | undefined = import.meta.env?.VITE_COMPANION_APP || undefined;
