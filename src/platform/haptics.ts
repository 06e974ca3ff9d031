/** As short as a clock's tick. */
const TICK = 10;

/** A tick under the finger, where the device can. */
export function clockTick(): void {
  // Before the first touch of the page a browser refuses, with a warning.
  if (navigator.userActivation?.hasBeenActive) navigator.vibrate?.(TICK);
}
