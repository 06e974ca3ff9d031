/** How long the device vibrates, in ms. */
const TICK = 10;

/** Vibrates for a moment if the device can. */
export function clockTick(): void {
  // Until the user has touched the page, browsers refuse to vibrate, and log a warning.
  if (navigator.userActivation?.hasBeenActive) navigator.vibrate?.(TICK);
}
