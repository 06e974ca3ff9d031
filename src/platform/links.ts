/** Opens an address in a page of its own, which learns nothing of this one. */
export function openLink(address: string): void {
  window.open(address, '_blank', 'noopener,noreferrer');
}

/** As it was when the app began. */
export const launchLink: string = globalThis.location?.href ?? '';

/** The address that has opened the app. It loses its link, which each reload would follow again. */
export function takeLaunchLink(): string {
  const link = location.href;
  if (location.hash) dropLink();
  return link;
}

/** Makes the entry of the browser's history one that leads nowhere else. */
export const dropLink = (state: unknown = history.state): void =>
  history.replaceState(state, '', location.pathname + location.search);

/** Tells the links to places within the app that are followed while it is open. */
export function onLink(listener: (link: string) => void): void {
  addEventListener('hashchange', ({ newURL }) => newURL.includes('#') && listener(newURL));
}
