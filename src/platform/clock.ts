/** A time in ms that never goes back, even if the device's clock is changed. Use it to measure intervals. */
export const monotonicNow = (): number => performance.now();

/** The device's time, in ms since 1970. Use it for dates and for times that are stored. */
export const wallNow = (): number => Date.now();

/** The device's time as text, for example "23:05:09". */
export const timeOfDay = (): string => new Date(wallNow()).toTimeString().slice(0, 8);
