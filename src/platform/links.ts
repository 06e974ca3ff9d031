/** Opens an address in a page of its own, which learns nothing of this one. */
export function openLink(address: string): void {
  window.open(address, '_blank', 'noopener,noreferrer');
}

/** The address that has opened the app, as it was when the app began. */
export const launchLink: string = globalThis.location?.href ?? '';

/** Takes the link out of the address, where each reload would follow it again. */
export const dropLink = (state: unknown = history.state): void =>
  history.replaceState(state, '', location.pathname + location.search);

/** Tells the links to places within the app that are followed while it is open. */
export function onLink(listener: (link: string) => void): void {
  // An entry of the history with a state is the page's own, to which it has come back.
  const tell = ({ state }: PopStateEvent) => state === null && location.hash && listener(location.href);
  // First, as the link is then taken out of the address.
  addEventListener('popstate', tell, { capture: true });
}
