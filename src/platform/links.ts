/** Opens an address in a page of its own, which learns nothing of this one. */
export function openLink(address: string): void {
  window.open(address, '_blank', 'noopener,noreferrer');
}

/** The address that has opened the app. */
export const launchLink = (): string => location.href;

interface LaunchQueue {
  setConsumer(consumer: (launch: { readonly targetURL?: string }) => void): void;
}

/** Tells the addresses that lead to the app while it is open. */
export function onLink(listener: (link: string) => void): void {
  const { launchQueue } = globalThis as { launchQueue?: LaunchQueue };
  launchQueue?.setConsumer(({ targetURL }) => {
    // The first one is what has opened the app.
    if (targetURL && targetURL !== launchLink()) listener(targetURL);
  });
}
