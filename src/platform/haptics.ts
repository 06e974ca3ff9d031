/** How long the device vibrates, in ms. */
const TICK = 10;

/** Vibrates for a moment if the device can. */
export function clockTick(): void {
  // Before the user has touched the page, browsers refuse and log a warning.
  if (navigator.userActivation?.hasBeenActive) navigator.vibrate?.(TICK);
}
