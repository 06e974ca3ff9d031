/** Opens a URL in a new tab. The new page can't access this one or see where the link was. */
export function openLink(address: string): void {
  window.open(address, '_blank', 'noopener,noreferrer');
}

/** The URL with which the app was opened. */
export const launchLink: string = globalThis.location?.href ?? '';

/** Removes the link from the URL. Otherwise each reload would follow it again. */
export const dropLink = (): void => history.replaceState(history.state, '', location.pathname);

/** Calls `listener` when the user follows a link to a place in the app while it is open. */
export function onLink(listener: (link: string) => void): void {
  // Going back to an entry that the app has added to the history can also change the URL, but isn't a link.
  // Only such entries have a state.
  let isOwn = false;
  addEventListener('popstate', ({ state }) => {
    isOwn = state !== null;
  });
  addEventListener('hashchange', ({ newURL }) => !isOwn && newURL.includes('#') && listener(newURL));
}
