/** Opens an address in a page of its own, which learns nothing of this one. */
export function openLink(address: string): void {
  window.open(address, '_blank', 'noopener,noreferrer');
}

/** The address that has opened the app, as it was when the app began. */
export const launchLink: string = globalThis.location?.href ?? '';

/** Takes the link out of the address, where each reload would follow it again. */
export const dropLink = (): void => history.replaceState(history.state, '', location.pathname);

/** Tells the links to places within the app that are followed while it is open. */
export function onLink(listener: (link: string) => void): void {
  // The page may also have come back to an entry of its own, which has a state.
  let isOwn = false;
  addEventListener('popstate', ({ state }) => {
    isOwn = state !== null;
  });
  addEventListener('hashchange', ({ newURL }) => !isOwn && newURL.includes('#') && listener(newURL));
}
