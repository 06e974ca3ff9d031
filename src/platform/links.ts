/** Opens a URL in a new tab. The new page can't access this one or see where the link was. */
export function openLink(address: string): void {
  window.open(address, '_blank', 'noopener,noreferrer');
}

/** The URL with which the app was opened. */
export const launchLink: string = globalThis.location?.href ?? '';

/** Removes an invitation or a notification from the URL, so that a reload doesn't open it again. */
export const dropLink = (): void => history.replaceState(history.state, '', location.pathname);

/** Calls `listener` when the user follows a link to a place in the app while it is open. */
export function onLink(listener: (link: string) => void): void {
  // The URL can also change when the user goes back in the history. This isn't a link. Such history entries
  // have a state, because the app has added them (see `backButton.ts`).
  let isOwn = false;
  addEventListener('popstate', ({ state }) => {
    isOwn = state !== null;
  });
  addEventListener('hashchange', ({ newURL }) => !isOwn && newURL.includes('#') && listener(newURL));
}
