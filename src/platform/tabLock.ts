/** How long a reloaded page may take to let go of what it held. */
const RELEASE_TIME = 500;

/**
 * Makes this tab the only one that holds `name`, until it is closed. Answers false when another tab holds it,
 * unless `isForced` takes it away; the tab that loses it so hears of it by `onLost`.
 */
export function holdInTab(name: string, isForced: boolean, onLost: () => void): Promise<boolean> {
  const locks = globalThis.navigator?.locks;
  // A browser without locks cannot tell its tabs apart.
  if (!locks) return Promise.resolve(true);

  return new Promise((resolve) => {
    let isHeld = false;
    const options = isForced ? { steal: true } : { signal: AbortSignal.timeout(RELEASE_TIME) };
    const hold = () => {
      isHeld = true;
      resolve(true);
      return new Promise<never>(() => {});
    };
    locks.request(name, options, hold).catch((error) => {
      if (isHeld) onLost();
      else resolve(error.name !== 'TimeoutError');
    });
  });
}

export const reloadTab = (): void => location.reload();
