/** Where the service lives on the web: whoever installs it sets `VITE_WEBSITE` for the build. */
export const website: string = import.meta.env?.VITE_WEBSITE ?? 'dravik.example';

/** The host, with its port, from which the app has come; its servers are there too. */
export const appHost: string = globalThis.location?.host || website;

/** The page of an app that works out score sheets written on paper: `VITE_COMPANION_APP` of the build, if any. */
export const companionApp: string | undefined = import.meta.env?.VITE_COMPANION_APP || undefined;
