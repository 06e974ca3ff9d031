export function clamp(value: number, low: number, high: number): number {
  return Math.min(Math.max(value, low), high);
}

/**
 * Rounds to `digits` decimals, halves away from zero. A number that lies just above a whole one, by less than
 * `digits` units of the last decimal, becomes that whole number.
 */
export function roundTo(value: number, digits: number): number {
  const scale = 10 ** digits;
  const size = Math.abs(value);
  const rounded = size % 1 < digits / scale ? Math.round(size) : Math.round(size * scale) / scale;
  return Math.sign(value) * rounded + 0;
}
