import type { animate } from '../../platform/animation';

/** How a bubble comes in: from a little below its place. */
export const RISE: [frames: Parameters<typeof animate>[1], timing: Parameters<typeof animate>[2]] = [
  [{ opacity: 0, transform: 'translateY(40px)' }, {}],
  { duration: 200, easing: 'linear' },
];
