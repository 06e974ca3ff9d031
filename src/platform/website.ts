/** Where the service lives on the web: whoever installs it sets `VITE_WEBSITE` for the build. */
export const website: string = import.meta.env?.VITE_WEBSITE ?? 'dravik.example';
