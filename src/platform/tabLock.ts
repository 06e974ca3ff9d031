/** A page that is loaded anew may find that its former self has not let go yet. */
const MAX_ATTEMPTS = 5;
const RETRY_PAUSE = 100;

/**
 * Makes this tab the only one that holds `name`, until it is closed. Answers false when another tab holds it,
 * unless `isForced` takes it away; the tab that loses it so hears of it by `onLost`.
 */
export async function holdInTab(name: string, isForced: boolean, onLost: () => void): Promise<boolean> {
  // A browser without locks cannot tell its tabs apart.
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
    // A page that is refused every lock is on its own, too.
    navigator.locks.request(name, options, keep).catch(() => (isHeld ? onLost() : resolve(true)));
  });

/** The browser may prepare a page that the user has not opened yet, and gives it no locks. */
function whenShown(): Promise<unknown> {
  const page = globalThis.document as (Document & { prerendering?: boolean }) | undefined;
  if (!page?.prerendering) return Promise.resolve();
  return new Promise((resolve) => page.addEventListener('prerenderingchange', resolve, { once: true }));
}

export const reloadTab = (): void => location.reload();
