/** Milliseconds on a clock that never goes back. For every interval within one run. */
export const monotonicNow = (): number => performance.now();

/** Milliseconds since 1970 by the device's clock. For dates, and for moments that are stored. */
export const wallNow = (): number => Date.now();

/** By the device's clock, as in "23:05:09". */
export const timeOfDay = (): string => new Date(wallNow()).toTimeString().slice(0, 8);
