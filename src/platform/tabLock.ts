/**
 * Maximum number of attempts to get a lock. After a reload, the previous page may still have it for a moment.
 */
const MAX_ATTEMPTS = 5;
/** Pause between two attempts to get a lock, in ms. */
const RETRY_PAUSE = 100;

/**
 * Gets the lock `name` for this tab, which keeps it until it is closed. Returns false if another tab has the
 * lock. With `isForced`, the lock is taken away from the other tab, whose `onLost` is called.
 */
export async function holdInTab(name: string, isForced: boolean, onLost: () => void): Promise<boolean> {
  // Without support for locks, there is no way to know of other tabs.
  if (!globalThis.navigator?.locks) return true;
  await whenShown();
  for (let attempt = 1; ; attempt++) {
    const isHeld = await hold(name, isForced ? { steal: true } : { ifAvailable: true }, onLost);
    if (isHeld || attempt === MAX_ATTEMPTS) return isHeld;
    await new Promise((resolve) => setTimeout(resolve, RETRY_PAUSE));
  }
}

const hold = (name: string, options: LockOptions, onLost: () => void): Promise<boolean> =>
  new Promise((resolve) => {
    let isHeld = false;
    const keep = (lock: Lock | null) => {
      isHeld = lock !== null;
      resolve(isHeld);
      return isHeld ? new Promise<never>(() => {}) : undefined;
    };
    // If the browser refuses locks altogether, the tab goes on as if it were the only one.
    navigator.locks.request(name, options, keep).catch(() => (isHeld ? onLost() : resolve(true)));
  });

/**
 * Waits until the user has opened the page. Browsers may load it in advance, but give it no locks until then.
 */
function whenShown(): Promise<unknown> {
  const page = globalThis.document as (Document & { prerendering?: boolean }) | undefined;
  if (!page?.prerendering) return Promise.resolve();
  return new Promise((resolve) => page.addEventListener('prerenderingchange', resolve, { once: true }));
}

export const reloadTab = (): void => location.reload();
